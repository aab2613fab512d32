// What one camera is to draw in a frame, as plain data. The renderer turns it into few draw calls.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <span>
#include <variant>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/render/Material.h"

class Camera;
class Font;
class Picture;
struct Mesh;

// A flat piece with four corners in world space: lower left, upper left, upper right, lower right.
struct Quad {
  std::array<Vec3, 4> corners;
  std::array<Vec2, 4> uvs{Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}};  // (0, 0) is the picture's lower left.
  std::array<Color, 4> colors;
};

struct QuadStyle {
  bool additive = false;
  bool grey = false;
  bool behindSolids = false;  // Hidden by nearer meshes, as particles are; widgets are not.
  std::optional<Rect> clip;   // In the world's x and y, for a camera that looks along z.
  Ref<Picture> mask;          // Stretched over each quad, whose alpha it multiplies with its own.
};

// One letter. The renderer rasterises it at the size that it has on the screen.
struct Letter {
  const Font* font;
  char32_t codePoint;
  Vec3 origin;        // On the baseline, in world space.
  Vec3 right, up;     // One em long each.
  float outline = 0;  // In ems: the letter is drawn that much fatter.
  Color top, bottom;  // At the font's ascent and at the baseline.
};

class DrawList {
 public:
  // Quads and letters of one drawable are drawn in the order in which they come. Without a picture a quad is white.
  void Add(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style = {});
  void Add(const Letter& letter, const QuadStyle& style = {});

  // Mesh and material stay in place until the frame is drawn. With bones, each takes the mesh's space into the world.
  void Add(const Mesh& mesh, const Material& material, const Mat4& world, std::span<const Mat4> bones = {});

  // Another camera's view, drawn at this point over what is there: 3D between the panels of a screen.
  void AddView(const Camera& camera);

  // Says that a camera's target picture shows this many pixels large. Targets that nobody shows are not drawn.
  void Uses(const Ref<Picture>& target, Vec2 pixels);

  // The renderer's side.
  struct Flat {
    std::variant<Quad, Letter> shape;
    Ref<Picture> picture;
    QuadStyle style;
  };
  // Flats that one drawable added in a row.
  struct Run {
    size_t begin = 0, end = 0;
  };
  struct Solid {
    const Mesh* mesh;
    const Material* material;
    Mat4 world;
    std::vector<Mat4> bones;
  };
  enum class Pass : uint8_t { Opaque, Shadow, SeeThrough };
  struct Entry {
    std::variant<Run, Solid, const Camera*> what;
    int sortingOrder;
    Pass pass;
    int queue;
    float distance;
  };
  struct Use {
    Ref<Picture> target;
    Vec2 pixels;  // Zero when nobody said.
  };

  // Asks every drawable that the camera sees, and puts the entries in the order in which to draw them.
  static DrawList Of(const Camera& camera);

  // Leaves out what lies below a flat that covers all, as a curtain does. True if there is one.
  bool LeaveOutHidden(const std::function<bool(const Flat&)>& coversAll);

  std::vector<Entry> entries;
  std::vector<Flat> flats;
  std::vector<Use> uses;

 private:
  void Add(Flat flat);
  void Sort();
  bool Shows(const Ref<Picture>& target) const;

  // Of the drawable that is being asked.
  int sortingOrder = 0;
  float distance = 0;
  bool runIsOpen = false;
};
