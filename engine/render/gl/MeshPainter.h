// Draws meshes, one call each, with a shader that does only what the material asks for.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/render/DrawList.h"
#include "engine/render/gl/MeshBounds.h"
#include "engine/render/gl/Textures.h"
#include "engine/render/gl/View.h"

namespace Gl {

class MeshPainter {
 public:
  MeshPainter(Textures& textures, int& drawCalls);

  void Draw(const DrawList::Solid& solid, const View& view);
  // What it covered at most, in pixels.
  Rect PartOf(const DrawList::Solid& solid, const View& view);
  void DropUnowned() { meshes.DropUnowned(); }

 private:
  struct Buffers {
    Buffers(const Mesh& mesh, bool lastFirst);

    MeshBounds bounds;
    bool lastFirst;  // Of its triangles.
    VertexArray array;
    Buffer vertices, indices;
  };

  const Program& ProgramFor(const DrawList::Solid& solid, const View& view);
  const Program& ProgramWith(const std::string& features);

  Textures& textures;
  int& drawCalls;
  Cache<std::optional<Buffers>> meshes;
  std::map<std::string, Program> programs;  // By their features.
};

}  // namespace Gl
