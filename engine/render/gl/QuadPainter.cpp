#include "engine/render/gl/QuadPainter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/paint/Font.h"
#include "engine/paint/Picture.h"

namespace Gl {
namespace {

constexpr size_t MostQuads = 16384;  // What 16-bit indices reach.
constexpr Rect Everywhere{{-1e9f, -1e9f}, {1e9f, 1e9f}};

constexpr char QuadVertexShader[] = R"(
  uniform mat4 worldToClip;
  layout(location = 0) in vec3 position;
  layout(location = 1) in vec2 vertexUv;
  layout(location = 2) in vec4 vertexColor;
  layout(location = 3) in float vertexGrey;
  layout(location = 4) in vec4 vertexClip;
  out vec2 uv, place;
  out vec4 color;
  flat out float grey;
  flat out vec4 clip;
  #ifdef MASKED
  out vec2 maskUv;
  #endif

  void main() {
    gl_Position = worldToClip * vec4(position, 1);
    uv = vertexUv;
    place = position.xy;
    color = vertexColor;
    grey = vertexGrey;
    clip = vertexClip;
    #ifdef MASKED
    maskUv = vec2[](vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0))[gl_VertexID % 4];
    #endif
  })";

constexpr char QuadFragmentShader[] = R"(
  uniform sampler2D picture;
  in vec2 uv, place;
  in vec4 color;
  flat in float grey;
  flat in vec4 clip;
  out vec4 pixel;
  #ifdef MASKED
  uniform sampler2D mask;
  in vec2 maskUv;
  #endif

  void main() {
    pixel = texture(picture, uv) * color;
    #ifdef STYLED
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11))), grey);
    vec2 inside = step(clip.xy, place) * step(place, clip.zw);
    pixel *= inside.x * inside.y;
    #endif
    #ifdef MASKED
    pixel *= texture(mask, maskUv).a;
    #endif
  })";

// With premultiplied alpha, a colour that covers nothing is added: glows need no call of their own.
std::array<uint8_t, 4> Packed(Color color, bool additive) {
  float alpha = Clamp01(color.a);
  auto part = [alpha](float value) { return static_cast<uint8_t>(Clamp01(value) * alpha * 255 + 0.5f); };
  return {part(color.r), part(color.g), part(color.b), part(additive ? 0 : 1)};
}

bool IsUnseen(const Quad& quad, const QuadStyle& style) {
  if (std::ranges::all_of(quad.colors, [](Color color) { return color.a <= 0; })) return true;
  if (!style.clip) return false;
  Rect bounds{quad.corners[0].XY(), quad.corners[0].XY()};
  for (Vec3 corner : quad.corners) bounds = bounds.Including(corner.XY());
  return bounds.Overlap(*style.clip).IsEmpty();
}

bool Repeats(const Quad& quad) {
  constexpr Rect Once{{-0.001f, -0.001f}, {1.001f, 1.001f}};
  return !std::ranges::all_of(quad.uvs, [&](Vec2 uv) { return Once.Contains(uv); });
}

// How many of the picture's pixels fall on one of the screen, along the side where they are fewer.
float Shrink(const Quad& quad, const Picture& picture, const View& view) {
  Vec2 size{static_cast<float>(picture.width), static_cast<float>(picture.height)};
  Vec2 origin = view.ToPixels(quad.corners[0]);
  auto toward = [&](int corner) {
    float shown = Distance(view.ToPixels(quad.corners[corner]), origin);
    return Distance(quad.uvs[corner] * size, quad.uvs[0] * size) / std::max(shown, 0.01f);
  };
  return std::min(toward(1), toward(3));
}

// Small letters are rasterised at twice their size, which keeps them sharp at any fraction of a pixel. Large ones come
// in steps, so that a growing text does not fill the sheet.
int RasterSize(float pixels) {
  constexpr int LargestDoubled = 40, Step = 8, Largest = 256;
  if (pixels <= LargestDoubled) return std::max(RoundHalfAway(pixels * 2), 4);
  return std::min(CeilToInt(pixels * 1.25f / Step), Largest / Step) * Step;
}

}  // namespace

QuadPainter::QuadPainter(Textures& textures, int& drawCalls)
    : textures(textures),
      drawCalls(drawCalls),
      plainProgram("", QuadVertexShader, QuadFragmentShader),
      styledProgram("#define STYLED\n", QuadVertexShader, QuadFragmentShader),
      maskedProgram("#define STYLED\n#define MASKED\n", QuadVertexShader, QuadFragmentShader) {
  textures.beforeAfresh = [this] { Flush(); };
  maskedProgram.Use();
  maskedProgram.SetSampler("mask", 1);

  std::vector<uint16_t> indices;
  for (size_t first = 0; first < MostQuads * 4; first += 4) {
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
  }
  glBindVertexArray(array);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint16_t), indices.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  Attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
  Attribute(1, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
  Attribute(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, color));
  Attribute(3, 1, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, grey));
  Attribute(4, 4, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, clip));
}

void QuadPainter::Add(const DrawList::Flat& flat, const View& view) {
  worldToClip = view.worldToClip;
  if (const Quad* quad = std::get_if<Quad>(&flat.shape)) return AddQuad(*quad, flat.picture, flat.style, view);
  AddLetter(std::get<Letter>(flat.shape), flat.style, view);
}

void QuadPainter::AddQuad(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style, const View& view) {
  if (IsUnseen(quad, style)) return;
  if (!picture) return Gather(quad, textures.White(), style, false);
  if (Repeats(quad)) return Gather(quad, {&textures.Whole(*picture)}, style, true);
  Gather(quad, textures.Place(*picture, Shrink(quad, *picture, view)), style, false);
}

void QuadPainter::AddLetter(const Letter& letter, const QuadStyle& style, const View& view) {
  Vec2 pen = view.ToPixels(letter.origin), up = view.ToPixels(letter.origin + letter.up) - pen;
  if (!(up.Length() >= 1)) return;
  int size = RasterSize(up.Length());
  float outline = RoundHalfAway(Clamp01(letter.outline) * size * 2) / 2.0f;
  Glyph glyph = textures.Place(*letter.font, letter.codePoint, size, outline);
  if (glyph.box.IsEmpty()) return;

  // Upright text stands on a whole pixel.
  Vec3 origin = letter.origin;
  if (std::fabs(up.x) < 0.01f) origin += letter.up * ((std::floor(pen.y + 0.51f) - pen.y) / up.y);

  Quad quad;
  float ascent = letter.top == letter.bottom ? 1 : letter.font->Metrics(1).ascent;
  for (int i = 0; i < 4; ++i) {
    Vec2 ems = glyph.box.min + glyph.box.Size() * quad.uvs[i];
    quad.corners[i] = origin + letter.right * ems.x + letter.up * ems.y;
    quad.colors[i] = Lerp(letter.bottom, letter.top, ems.y / ascent);
  }
  if (!IsUnseen(quad, style)) Gather(quad, glyph.region, style, false);
}

void QuadPainter::Gather(const Quad& quad, const Region& region, const QuadStyle& style, bool repeats) {
  State needed{region.texture, style.mask ? &textures.Whole(*style.mask) : nullptr, repeats, style.behindSolids};
  if (needed != state || vertices.size() == MostQuads * 4) Flush();
  state = needed;
  isStyled = isStyled || style.grey || style.clip;
  for (int i = 0; i < 4; ++i) {
    vertices.push_back({quad.corners[i], region.uvs.min + region.uvs.Size() * quad.uvs[i],
                        Packed(quad.colors[i], style.additive), style.grey ? 1.0f : 0.0f,
                        style.clip.value_or(Everywhere)});
  }
}

void QuadPainter::Flush() {
  if (vertices.empty()) return;
  const Program& program = state.mask ? maskedProgram : isStyled ? styledProgram : plainProgram;
  program.Use();
  program.Set("worldToClip", &worldToClip);
  if (state.mask) {
    glActiveTexture(GL_TEXTURE1);
    state.mask->Bind(false);
    glActiveTexture(GL_TEXTURE0);
  }
  state.texture->Bind(state.repeats);
  glEnable(GL_BLEND);
  glDisable(GL_CULL_FACE);
  state.behindSolids ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glDepthMask(false);

  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STREAM_DRAW);
  glDrawElements(GL_TRIANGLES, vertices.size() / 4 * 6, GL_UNSIGNED_SHORT, nullptr);
  ++drawCalls;
  vertices.clear();
  isStyled = false;
}

}  // namespace Gl
