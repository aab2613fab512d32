/*
 * Draws two triangles whose corners the vertex shader picks by gl_VertexID, so no vertex buffer is
 * needed.
 */
#include "engine/render/gl/Enlarger.h"

namespace Gl {
namespace {

constexpr char EnlargerVertexShader[] = R"(
  out vec2 uv;

  void main() {
    uv = vec2[](vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(0, 0), vec2(1, 1), vec2(1, 0))[gl_VertexID];
    gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);
  })";

constexpr char EnlargerFragmentShader[] = R"(
  uniform sampler2D picture;
  in vec2 uv;
  out vec4 pixel;

  void main() { pixel = texture(picture, uv); })";

}  // namespace

Enlarger::Enlarger() : program("", EnlargerVertexShader, EnlargerFragmentShader) {}

void Enlarger::Draw(const Texture& picture, bool blends) const {
  program.Use();
  picture.Bind(false);
  // Culling or a depth test left on by earlier drawing could drop the triangles. Blending uses
  // whatever blend function is set at the time.
  for (GLenum feature : {GL_BLEND, GL_CULL_FACE, GL_DEPTH_TEST}) glDisable(feature);
  if (blends) glEnable(GL_BLEND);
  glBindVertexArray(withoutInputs);
  glDrawArrays(GL_TRIANGLES, 0, 6);
}

}  // namespace Gl
