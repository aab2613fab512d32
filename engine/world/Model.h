// Meshes and bones, built from the shapes of a .model file. README.md has the format.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/base/Ref.h"
#include "engine/render/Mesh.h"

struct XmlNode;

// How finely shapes are built.
ENUM(Detail, int8_t, Light, Middle, Rich)

class Model {
 public:
  // At rest every bone has the model's axes.
  struct Bone {
    std::string name;
    int parent = -1;  // Parents come first.
    Vec3 rest;        // In the model's space, like the vertices.
    int twin = -1;    // Its mirror image, if it has one.
  };

  // All shapes of one material.
  struct Piece {
    std::string material;
    Mesh mesh;
  };

  static constexpr AssetKind Kind = AssetKind::Model;
  // These throw, naming file and line, for a model that makes no sense. A file is built once for the process.
  static Ref<Model> Load(const Asset& asset);
  static Ref<Model> Named(std::string_view name);
  static Ref<Model> Build(const XmlNode& element);

  int FindBone(std::string_view wanted) const;  // -1 if there is none.
  Mesh& MeshOf(const std::string& material);    // A new piece if there is none.

  std::string name;
  std::vector<Bone> bones;
  std::vector<Piece> pieces;
  // The points of each <path>, with their heights in y: for rules that must agree with what is drawn.
  std::map<std::string, std::vector<Vec3>, std::less<>> paths;
};
