// The things that live on the graphics card, each freed with its owner. Pixels there have premultiplied alpha and
// their bottom row first.
//
// Where the processor does the card's work, upright pictures have a way of their own that costs a fifth. It is open to
// a shader that only multiplies, on a surface without depth, from blue-first colours to blue-first colours.
#pragma once

#include <GLES3/gl3.h>

#include <string>
#include <utility>

#include "engine/base/Geometry.h"
#include "engine/paint/Image.h"

namespace Gl {

template <auto Generate, auto Delete>
class Name {
 public:
  Name() { Generate(1, &id); }
  Name(Name&& other) noexcept : id(std::exchange(other.id, 0)) {}
  ~Name() { Delete(1, &id); }
  operator GLuint() const { return id; }

 private:
  GLuint id = 0;
};

using Buffer = Name<glGenBuffers, glDeleteBuffers>;
using VertexArray = Name<glGenVertexArrays, glDeleteVertexArrays>;
using Framebuffer = Name<glGenFramebuffers, glDeleteFramebuffers>;
using Renderbuffer = Name<glGenRenderbuffers, glDeleteRenderbuffers>;

// The processor does the work of a graphics card.
bool IsSoftware();

// Has its errors logged, and colours written as they are, also into a window that it has made an sRGB one.
void SetUpDriver();

// An image as textures hold it.
Image Premultiplied(const Image& image);

bool IsOpaque(const Image& image);

// Says where an input of the vertex shader lies in the vertices of the bound buffer.
void Attribute(int location, int count, GLenum type, bool normalised, size_t stride, size_t offset);

class Texture {
 public:
  // What is drawn with samples comes into one that `resolves` them.
  Texture(int width, int height, bool resolves = false);
  // With mip-maps.
  explicit Texture(const Image& premultiplied);

  void Write(int x, int y, const Image& premultiplied) const;
  // One that does not show smaller than it is needs none of its mip-maps.
  void Bind(bool repeats, bool shrinks = true) const;

  Name<glGenTextures, glDeleteTextures> name;
  bool hasMipMaps = false;
  bool isOpaque = false;           // For sure.
  Rect fullPart;                   // A box around the middle in which all is opaque.
  Rect drawnPart{{0, 0}, {1, 1}};  // Outside it all is clear.
};

// Something to draw on.
struct Destination {
  void Bind() const;

  int width, height;
  int samples = 0;
  GLuint framebuffer = 0;  // The window's, if not said.
  bool hasDepth = false;   // And a stencil.
};

// A destination with depth, whose picture can be used.
class Surface : public Destination {
 public:
  Surface(int width, int height, int samples);

  // After drawing: brings the result into the texture.
  void Finish() const;
  Image ReadOpaque() const;

  Texture texture;

 private:
  Framebuffer finished, multisampled;
  Renderbuffer depth, colorSamples;
};

class Program {
 public:
  // Throws with the compiler's words. `defines` stands in front of both sources.
  Program(const std::string& defines, const char* vertexSource, const char* fragmentSource);
  Program(const Program&) = delete;
  ~Program() { glDeleteProgram(id); }

  void Use() const { glUseProgram(id); }
  void Set(const char* uniform, const Mat4* values, size_t count = 1) const;
  void Set(const char* uniform, const Color* values, size_t count = 1) const;
  void Set(const char* uniform, Vec3 value, float w = 0) const;
  void SetSampler(const char* uniform, int unit) const { glUniform1i(glGetUniformLocation(id, uniform), unit); }

 private:
  GLuint id;
};

}  // namespace Gl
