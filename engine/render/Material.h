// How a mesh is coloured: a shading and named values. Copy one before changing it for a single model.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/Assets.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Picture;

ENUM(Shading, int8_t, Lit, Unlit,
     Shadow)  // The mesh pressed flat onto the ground at "_Height", along the light.
ENUM(Blending, int8_t, Opaque, Cutout, Alpha, Additive)

class Material {
 public:
  static constexpr AssetKind Kind = AssetKind::Material;
  static Ref<Material> Load(const Asset& asset);
  // A copy of its own. An unknown name gives a plain lit one.
  static Ref<Material> Named(std::string_view name);

  Material();
  Material(const Material&);
  ~Material();

  float FloatOr(std::string_view key, float otherwise) const;
  Color ColorOr(std::string_view key, Color otherwise) const;
  Ref<Picture> MainTexture() const;  // Absent if it has none.
  bool IsSeeThrough() const { return blending == Blending::Alpha || blending == Blending::Additive; }

  std::string name;
  Shading shading = Shading::Lit;
  Blending blending = Blending::Opaque;
  bool twoSided = false;
  // For the ground: triangles cover each other in their order, so lines can lie in the plane of the grass without
  // flickering. Of two such materials the one with the lower queue lies on top.
  bool painted = false;
  bool grain = false;  // Its picture only roughens it, and is left out at the lowest quality.
  // Solids are drawn first, then shadows, then what is see-through; among each, lower queues first. Quads count as
  // 3000.
  int queue = 2000;

  // The renderer reads "_Color", "_Color1" to "_Color4", "_MainTex" and "_Height"; any other name is just kept.
  std::map<std::string, float, std::less<>> floats;
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, Ref<Picture>, std::less<>> textures;
  Vec2 textureOffset;
  Vec2 textureScale{1, 1};
};
