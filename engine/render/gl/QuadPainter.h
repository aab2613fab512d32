// Draws quads and letters. It gathers them into one call until the texture, the mask or the depth test changes. For a
// software renderer it takes large ones out again that are only a colour or only a picture, which costs a fraction.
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

  void Add(const DrawList::Flat& flat, const View& view, bool behindSolids);
  // Draws what has been gathered. Call it before anything else is drawn, and before the view changes.
  void Flush();

 private:
  struct Vertex {
    Vec3 position;
    Vec2 uv;
    std::array<uint8_t, 4> color;
    float grey;
    Rect clip;
    Vec2 maskUv;
  };

  struct Piece {
    // What is left of an upright one inside that part of the world.
    Piece Within(Rect part) const;

    Quad quad;
    Region region;
    QuadStyle style;
    float shrink = 1;  // How many of the picture's pixels fall on one of the screen.
    bool repeats = false;
    std::array<Vec2, 4> maskUvs = Quad().uvs;
  };

  // What makes the colour of a quad's pixels. Any can be drawn as one of a later kind.
  enum class Kind : uint8_t { Color, Picture, Both, Styled };
  struct Work {
    Kind kind;
    bool blends = true;
    bool isTurned = false;  // A large one that is not upright.
    auto operator<=>(const Work&) const = default;
  };

  struct State {
    const Texture* texture = nullptr;
    const Texture* mask = nullptr;
    bool repeats = false;
    bool shrinks = false, maskShrinks = false;
    bool behindSolids = false;
    bool operator==(const State&) const = default;
  };

  void AddQuad(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style, const View& view);
  void AddLetter(const Letter& letter, const QuadStyle& style, const View& view);
  void Gather(Piece piece, const View& view);
  bool GatherAroundMask(const Piece& piece, const View& view);

  Work WorkOf(const Piece& piece, const View& view) const;
  const Program& ProgramFor(Kind kind) const;

  Textures& textures;
  int& drawCalls;
  Program colorProgram, pictureProgram, bothProgram, styledProgram, maskedProgram;
  VertexArray array;
  Buffer vertexBuffer, indexBuffer;
  std::vector<Vertex> vertices;
  std::vector<Work> works;  // Of each four.
  State state;
  bool areBehindSolids = false;
  Mat4 worldToClip;
};

}  // namespace Gl
