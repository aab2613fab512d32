// Draws quads and letters. It gathers them into one call until the texture, the mask or the depth test changes.
#pragma once

#include <array>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/gl/Textures.h"
#include "engine/render/gl/View.h"

namespace Gl {

class QuadPainter {
 public:
  QuadPainter(Textures& textures, int& drawCalls);

  void Add(const DrawList::Flat& flat, const View& view);
  // Draws what has been gathered. Call it before anything else is drawn, and before the view changes.
  void Flush();

 private:
  struct Vertex {
    Vec3 position;
    Vec2 uv;
    std::array<uint8_t, 4> color;
    float grey;
    Rect clip;
  };

  struct State {
    const Texture* texture = nullptr;
    const Texture* mask = nullptr;
    bool repeats = false;
    bool behindSolids = false;
    bool operator==(const State&) const = default;
  };

  void AddQuad(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style, const View& view);
  void AddLetter(const Letter& letter, const QuadStyle& style, const View& view);
  void Gather(const Quad& quad, const Region& region, const QuadStyle& style, bool repeats);

  Textures& textures;
  int& drawCalls;
  Program plainProgram, styledProgram, maskedProgram;
  VertexArray array;
  Buffer vertexBuffer, indexBuffer;
  std::vector<Vertex> vertices;
  State state;
  bool isStyled = false;  // Some of the vertices are grey or clipped, which costs each pixel of the call a little.
  Mat4 worldToClip;
};

}  // namespace Gl
