/*
 * Makes, fills and reads textures, surfaces and shader programs, and settles how a software
 * renderer is treated differently from a card. IsSoftware decides the order of the colour
 * channels, on which Premultiplied and the uploads must agree. A surface with samples is drawn
 * into renderbuffers and needs Finish before its texture or ReadOpaque shows the result; one
 * without is drawn straight into its texture. Most calls here leave bound what they work on, and
 * all need a current OpenGL context.
 */
#include "engine/render/gl/Objects.h"

#include <GLES2/gl2ext.h>
#include <GLES3/gl32.h>

#include <cstdlib>
#include <cstring>

#include "engine/base/Failure.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace Gl {
namespace {

bool HasExtension(const char* name) {
  return Contains(reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS)), name);
}

void LogError(GLenum, GLenum type, GLuint, GLenum, GLsizei, const GLchar* message, const void*) {
  if (type == GL_DEBUG_TYPE_ERROR) Log::Error(std::string("OpenGL: ") + message);
}

GLenum ColorFormat() { return IsSoftware() ? GL_BGRA_EXT : GL_RGBA; }
// The blue-first format has no sized form here: its extension wants the same name as internal
// format and as format.
GLenum SizedIfPossible(GLenum format) { return format == GL_RGBA ? GL_RGBA8 : format; }

// Grows a box from the middle, first along the middle row, then by whole rows between the sides
// found. It need not be the largest box. If the middle is not opaque, the width can come out as
// zero or less, so callers have to check the size.
Rect FullPart(const Image& image) {
  auto isFull = [&](int x, int y) { return image.At(x, y)[3] == 255; };
  const int middle = image.height / 2;
  int left = image.width / 2, right = left, bottom = middle, top = middle;
  while (left > 0 && isFull(left - 1, middle)) --left;
  while (right < image.width && isFull(right, middle)) ++right;
  auto isRowFull = [&](int y) {
    for (int x = left; x < right; ++x) {
      if (!isFull(x, y)) return false;
    }
    return true;
  };
  while (bottom > 0 && isRowFull(bottom - 1)) --bottom;
  while (top < image.height && isRowFull(top)) ++top;
  // Less the pixels that filtering mixes with what lies outside.
  auto share = [](int edge, int step, int length) {
    // Of 10 pixels with 2 to 7 opaque, the edges 2 and 8 become 0.3 and 0.7. An edge on the border
    // of the image stays, as nothing lies beyond it.
    return (edge == 0 || edge == length ? edge : edge + step) / static_cast<float>(length);
  };
  return {{share(left, 1, image.width), share(bottom, 1, image.height)},
          {share(right, -1, image.width), share(top, -1, image.height)}};
}

// Works on the framebuffer that is bound, so the caller binds it first. With 0 samples the storage
// is an ordinary one.
void Attach(GLenum attachment, const Renderbuffer& buffer, GLenum format, const Surface& surface) {
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, surface.samples, format, surface.width, surface.height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

void AttachShader(GLuint program, GLenum kind, const std::string& defines, const char* source) {
  // The version has to be the very first line of a shader, so the defines come after it.
  const char* pieces[] = {"#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n", defines.c_str(),
                          source};
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, std::size(pieces), pieces, nullptr);
  glCompileShader(shader);
  GLint compiled = 0;
  char why[1024] = "";
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  glGetShaderInfoLog(shader, sizeof why, nullptr, why);
  glAttachShader(program, shader);
  // Only marks the shader: it lives on until the program that it is attached to is gone.
  glDeleteShader(shader);
  if (!compiled) Fail(std::string("A shader does not compile: ") + why);
}

}  // namespace

// Asks once and keeps the answer, so the first call already needs a context.
bool IsSoftware() {
  static const bool is = [] {
    const std::string device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return Contains(device, "llvmpipe") || Contains(device, "softpipe");
  }();
  return is;
}

void SetUpDriver() {
  if (HasExtension("GL_KHR_debug")) {
    glEnable(GL_DEBUG_OUTPUT);
    glDebugMessageCallback(LogError, nullptr);
  }
  if (HasExtension("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
}

Image Premultiplied(const Image& image) {
  const int red = IsSoftware() ? 2 : 0;
  Image result = Image::Blank(image.width, image.height);
  for (int y = 0; y < image.height; ++y) {
    const uint8_t* from = image.At(0, y);
    uint8_t* to = result.At(0, image.height - 1 - y);
    for (int x = 0; x < image.width; ++x, from += 4, to += 4) {
      // With red at 2, parts 0, 1, 2 go to places 2, 1, 0; with red at 0 they stay. Adding 127
      // rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
      for (int part = 0; part < 3; ++part) to[std::abs(red - part)] = (from[part] * from[3] + 127) / 255;
      to[3] = from[3];
    }
  }
  return result;
}

bool IsOpaque(const Image& image) {
  for (size_t alpha = 3; alpha < image.rgba.size(); alpha += 4) {
    if (image.rgba[alpha] < 255) return false;
  }
  return true;
}

// The vertex array that is bound records this together with the buffer now bound to
// GL_ARRAY_BUFFER, so both must be bound before.
void Attribute(int location, int count, GLenum type, bool normalised, size_t stride, size_t offset) {
  glEnableVertexAttribArray(location);
  glVertexAttribPointer(location, count, type, normalised, stride, reinterpret_cast<void*>(offset));
}

Texture::Texture(int width, int height, bool resolves) {
  glBindTexture(GL_TEXTURE_2D, name);
  // Samples are kept as GL_RGBA8, and they can be resolved only into a texture of the same format,
  // even in software.
  const GLenum format = resolves ? GL_RGBA : ColorFormat();
  glTexImage2D(GL_TEXTURE_2D, 0, SizedIfPossible(format), width, height, 0, format, GL_UNSIGNED_BYTE, nullptr);
}

Texture::Texture(const Image& image) {
  glBindTexture(GL_TEXTURE_2D, name);
  glTexImage2D(GL_TEXTURE_2D, 0, SizedIfPossible(ColorFormat()), image.width, image.height, 0, ColorFormat(),
               GL_UNSIGNED_BYTE, image.rgba.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  // Keeps ground sharp that is seen at a low angle.
  static const bool canBeSharper = !IsSoftware() && HasExtension("GL_EXT_texture_filter_anisotropic");
  if (canBeSharper) glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT, 8);
  hasMipMaps = true;
  fullPart = FullPart(image);
  isOpaque = IsOpaque(image);
}

void Texture::Write(int x, int y, const Image& image) const {
  glBindTexture(GL_TEXTURE_2D, name);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, image.width, image.height, ColorFormat(), GL_UNSIGNED_BYTE,
                  image.rgba.data());
}

void Texture::Bind(bool repeats, bool shrinks) const {
  glBindTexture(GL_TEXTURE_2D, name);
  for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, axis, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  }
  // Blending two levels costs a software renderer twice as much.
  const GLenum shrinking = IsSoftware() ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR;
  // Without mip-maps a filter that asks for them would make the texture incomplete, and it would
  // read as black.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipMaps && shrinks ? shrinking : GL_LINEAR);
}

void Destination::Bind() const {
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glViewport(0, 0, width, height);
}

Surface::Surface(int width, int height, int samples)
    : Destination{width, height, samples}, texture(width, height, samples > 0) {
  framebuffer = samples > 0 ? multisampled : finished;
  hasDepth = true;
  glBindFramebuffer(GL_FRAMEBUFFER, finished);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.name, 0);
  // Attach fills whatever is bound, so from here on depth and samples go to the framebuffer that
  // is drawn on, not always to the finished one.
  Bind();
  if (samples > 0) Attach(GL_COLOR_ATTACHMENT0, colorSamples, GL_RGBA8, *this);
  Attach(GL_DEPTH_STENCIL_ATTACHMENT, depth, GL_DEPTH24_STENCIL8, *this);
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
    Fail("The graphics card cannot draw on " + std::to_string(width) + " by " + std::to_string(height) + " pixels");
  }
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

// Leaves other framebuffers bound than before: who goes on drawing must call Bind again.
void Surface::Finish() const {
  if (samples == 0) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, multisampled);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, finished);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

// Rows are turned over, as OpenGL reads the bottom one first. Setting alpha to 255 on
// premultiplied colours amounts to laying the picture on black.
Image Surface::ReadOpaque() const {
  Image read = Image::Blank(width, height), upright = Image::Blank(width, height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, finished);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, read.rgba.data());
  for (int y = 0; y < height; ++y) std::memcpy(upright.At(0, y), read.At(0, height - 1 - y), width * 4);
  for (size_t alpha = 3; alpha < upright.rgba.size(); alpha += 4) upright.rgba[alpha] = 255;
  return upright;
}

Program::Program(const std::string& defines, const char* vertexSource, const char* fragmentSource)
    : id(glCreateProgram()) {
  AttachShader(id, GL_VERTEX_SHADER, defines, vertexSource);
  AttachShader(id, GL_FRAGMENT_SHADER, defines, fragmentSource);
  glLinkProgram(id);
  GLint linked = 0;
  char why[1024] = "";
  glGetProgramiv(id, GL_LINK_STATUS, &linked);
  glGetProgramInfoLog(id, sizeof why, nullptr, why);
  if (!linked) Fail(std::string("Shaders do not link: ") + why);
}

// Writes to the program in use, while the location comes from this one, so Use must come first. A
// name that the program lacks gives location -1, which OpenGL ignores; callers may set more than a
// shader reads.
void Program::Set(const char* uniform, const Mat4* values, size_t count) const {
  glUniformMatrix4fv(glGetUniformLocation(id, uniform), count, false, values->m.data());
}

void Program::Set(const char* uniform, const Color* values, size_t count) const {
  glUniform4fv(glGetUniformLocation(id, uniform), count, &values->r);
}

void Program::Set(const char* uniform, Vec3 value, float w) const {
  glUniform4f(glGetUniformLocation(id, uniform), value.x, value.y, value.z, w);
}

}  // namespace Gl
