#include "engine/render/gl/Enlarger.h"

namespace Gl {
namespace {

constexpr char EnlargerVertexShader[] = R"(
  out vec2 uv;

  void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);
  })";

constexpr char EnlargerFragmentShader[] = R"(
  uniform sampler2D picture;
  in vec2 uv;
  out vec4 pixel;

  void main() { pixel = texture(picture, uv); })";

}  // namespace

Enlarger::Enlarger() : program("", EnlargerVertexShader, EnlargerFragmentShader) {}

void Enlarger::Draw(const Texture& picture) const {
  program.Use();
  picture.Bind(false);
  for (GLenum feature : {GL_BLEND, GL_CULL_FACE, GL_DEPTH_TEST}) glDisable(feature);
  glBindVertexArray(withoutInputs);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

}  // namespace Gl
