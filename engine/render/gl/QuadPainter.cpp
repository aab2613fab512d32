/*
 * Gathers quads and letters into one batch of vertices and draws it when a piece needs another
 * state, when the batch is full or when Flush is called. Add makes a piece of each shape; Gather
 * straightens it, cuts it to its clip and to the drawn part of its texture, and in software splits
 * it around the opaque part of its mask. A piece that remains leaves four vertices and one Work.
 * Flush draws them in the order they came, on a card in one call, in software in runs of equal
 * works.
 */
#include "engine/render/gl/QuadPainter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/paint/Font.h"
#include "engine/paint/Picture.h"

namespace Gl {
namespace {

constexpr size_t MostQuads = 16384;  // What 16-bit indices reach.
// A software renderer splits longer calls in the middle of a quad, and then takes none for upright.
constexpr int MostQuadsOfSoftware = 170;
// Stands in for a missing clip, so that such quads pass the test of the styled shader when they
// share a call with clipped ones.
constexpr Rect Everywhere{{-1e9f, -1e9f}, {1e9f, 1e9f}};

constexpr char QuadVertexShader[] = R"(
  uniform mat4 worldToClip;
  layout(location = 0) in vec3 position;
  layout(location = 1) in vec2 vertexUv;
  layout(location = 2) in vec4 vertexColor;
  layout(location = 3) in float vertexGrey;
  layout(location = 4) in vec4 vertexClip;
  layout(location = 5) in vec2 vertexMaskUv;
  out vec2 uv, place;
  centroid out vec4 color;  // Else it may share a register with others, which a software renderer is slow to take apart.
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
    maskUv = vertexMaskUv;
    #endif
  })";

// Colours arrive premultiplied, so clip and mask scale all four parts. COLOR reads no picture and
// PICTURE ignores the vertex colour; WorkOf chooses them only where that makes no difference.
constexpr char QuadFragmentShader[] = R"(
  uniform sampler2D picture;
  in vec2 uv, place;
  centroid in vec4 color;
  flat in float grey;
  flat in vec4 clip;
  out vec4 pixel;
  #ifdef MASKED
  uniform sampler2D mask;
  in vec2 maskUv;
  #endif

  void main() {
    #if defined(COLOR)
    pixel = color;
    #elif defined(PICTURE)
    pixel = texture(picture, uv);
    #else
    pixel = texture(picture, uv) * color;
    #endif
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
  // White at alpha 0.5 packs as 128, 128, 128, 128, and as 128, 128, 128, 0 if additive. Clamping
  // keeps the result within a byte.
  auto part = [alpha](float value) { return static_cast<uint8_t>(Clamp01(value) * alpha * 255 + 0.5f); };
  return {part(color.r), part(color.g), part(color.b), part(additive ? 0 : 1)};
}

bool IsUnseen(const Quad& quad, const QuadStyle& style) {
  if (std::ranges::all_of(quad.colors, [](Color color) { return color.a <= 0; })) return true;
  if (!style.clip) return false;
  // The box of a turned quad is larger than the quad, so some that miss the clip are still drawn,
  // but none that would show is dropped. It starts at a corner, lest it take in the origin.
  Rect bounds{quad.corners[0].XY(), quad.corners[0].XY()};
  for (Vec3 corner : quad.corners) bounds = bounds.Including(corner.XY());
  return bounds.Overlap(*style.clip).IsEmpty();
}

bool IsUpright(const Quad& quad) {
  // Corners 0 and 1 share one vertical side, 2 and 3 the other. Sides of no length do not count as
  // upright, which spares Within and InWorld a division by zero.
  const auto& [a, b, c, d] = quad.corners;
  return a.x == b.x && c.x == d.x && a.y == d.y && b.y == c.y && a.x != c.x && a.y != c.y && a.z == c.z;
}

// What was turned back and forth is only nearly upright.
void Straighten(Quad& quad) {
  constexpr float Nearly = 0.02f;
  auto& [a, b, c, d] = quad.corners;
  const bool isNearly = std::fabs(a.x - b.x) < Nearly && std::fabs(c.x - d.x) < Nearly &&
                        std::fabs(a.y - d.y) < Nearly && std::fabs(b.y - c.y) < Nearly && a.z == c.z;
  // Corners 0 and 2 stay and the others follow: (0, 0), (0.01, 5), (3, 5.01), (3.01, 0) gets (0,
  // 5.01) and (3, 0). After that the exact comparisons of IsUpright hold.
  if (isNearly) b.x = a.x, d.x = c.x, d.y = a.y, b.y = c.y;
}

// Where a box of the picture lies in the world, on an upright quad.
Rect InWorld(Rect box, const Quad& quad, const std::array<Vec2, 4>& uvs) {
  const Vec2 start = quad.corners[0].XY(), size = quad.corners[2].XY() - start, span = uvs[2] - uvs[0];
  // On a quad from x 10 to 30 with uvs from 0 to 1, a box from 0.25 to 0.75 lies from 15 to 25.
  // Mirrored uvs give the ends in reverse, which Including below puts right.
  auto place = [&](Vec2 uv) { return start + size * Vec2{(uv.x - uvs[0].x) / span.x, (uv.y - uvs[0].y) / span.y}; };
  return Rect{place(box.min), place(box.min)}.Including(place(box.max));
}

bool Repeats(const Quad& quad) {
  // The margin forgives rounding, so that a picture shown once is not taken for a repeating one.
  constexpr Rect Once{{-0.001f, -0.001f}, {1.001f, 1.001f}};
  return !std::ranges::all_of(quad.uvs, [&](Vec2 uv) { return Once.Contains(uv); });
}

// How many of the picture's pixels fall on one of the screen, along the side where they are fewer.
float Shrink(const Quad& quad, const Picture& picture, const View& view) {
  Vec2 size{static_cast<float>(picture.width), static_cast<float>(picture.height)};
  Vec2 origin = view.ToPixels(quad.corners[0]);
  auto toward = [&](int corner) {
    float shown = Distance(view.ToPixels(quad.corners[corner]), origin);
    // A side of 256 picture pixels shown on 128 of the screen gives 2. The lower limit keeps a
    // side without length from dividing by zero.
    return Distance(quad.uvs[corner] * size, quad.uvs[0] * size) / std::max(shown, 0.01f);
  };
  return std::min(toward(1), toward(3));
}

// Small letters are rasterised at twice their size, which keeps them sharp at any fraction of a pixel. Large ones come
// in steps, so that a growing text does not fill the sheet.
int RasterSize(float pixels) {
  constexpr int LargestDoubled = 40, Step = 8, Largest = 256;
  // 12 pixels are rasterised at 24, and 1 pixel at the least size of 4.
  if (pixels <= LargestDoubled) return std::max(RoundHalfAway(pixels * 2), 4);
  // 50 pixels give 62.5 / 8, rounded up to 8 steps, so 64; 300 would need 47 steps and stops at
  // 32, so 256.
  return std::min(CeilToInt(pixels * 1.25f / Step), Largest / Step) * Step;
}

}  // namespace

QuadPainter::QuadPainter(Textures& textures, int& drawCalls)
    : textures(textures),
      drawCalls(drawCalls),
      colorProgram("#define COLOR\n", QuadVertexShader, QuadFragmentShader),
      pictureProgram("#define PICTURE\n", QuadVertexShader, QuadFragmentShader),
      bothProgram("", QuadVertexShader, QuadFragmentShader),
      styledProgram("#define STYLED\n", QuadVertexShader, QuadFragmentShader),
      maskedProgram("#define STYLED\n#define MASKED\n", QuadVertexShader, QuadFragmentShader) {
  // Waiting pieces point to textures and to places in them, so Textures is given a way to have
  // them drawn. The painter must stay at its address as long as this can be called.
  textures.beforeAfresh = [this] { Flush(); };
  maskedProgram.Use();
  // A sampler is set on the program in use. Unit 1 is where Flush binds the mask; the picture
  // keeps unit 0, the default.
  maskedProgram.SetSampler("mask", 1);

  std::vector<uint16_t> indices;
  for (size_t first = 0; first < MostQuads * 4; first += 4) {
    // Quad n takes vertices 4n to 4n + 3 and six indices, on which the offsets in Flush rely.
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
  Attribute(5, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, maskUv));
}

void QuadPainter::Add(const DrawList::Flat& flat, const View& view, bool behindSolids) {
  // The matrix is not part of the state that Gather compares. Quads still waiting would be drawn
  // with the new one, so Flush has to come before the view changes.
  worldToClip = view.worldToClip;
  areBehindSolids = behindSolids;
  if (const Quad* quad = std::get_if<Quad>(&flat.shape)) return AddQuad(*quad, flat.picture, flat.style, view);
  AddLetter(std::get<Letter>(flat.shape), flat.style, view);
}

void QuadPainter::AddQuad(const Quad& quad, const Ref<Picture>& picture, const QuadStyle& style, const View& view) {
  if (IsUnseen(quad, style)) return;
  if (!picture) return Gather({quad, textures.White(), style}, view);
  const float shrink = Shrink(quad, *picture, view);
  // Repeating works at the edges of a texture, so such a picture needs one to itself rather than a
  // place among others.
  if (Repeats(quad)) return Gather({quad, {&textures.Whole(*picture)}, style, shrink, true}, view);
  Gather({quad, textures.Place(*picture, shrink), style, shrink}, view);
}

void QuadPainter::AddLetter(const Letter& letter, const QuadStyle& style, const View& view) {
  Vec2 pen = view.ToPixels(letter.origin), up = view.ToPixels(letter.origin + letter.up) - pen;
  // Written this way round, it turns away NaN as well as letters under a pixel high.
  if (!(up.Length() >= 1)) return;
  int size = RasterSize(up.Length());
  float outline = RoundHalfAway(Clamp01(letter.outline) * size * 2) / 2.0f;
  Glyph glyph = textures.Place(*letter.font, letter.codePoint, size, outline);
  if (glyph.box.IsEmpty()) return;

  // Upright text stands on a whole pixel.
  Vec3 origin = letter.origin;
  // With the pen at 10.3 and an em of 20 pixels, floor(10.81) is 10, so the letter moves by -0.3 /
  // 20 = -0.015 em. An upright letter has up.y well away from zero, as its length is at least 1.
  if (std::fabs(up.x) < 0.01f) origin += letter.up * ((std::floor(pen.y + 0.51f) - pen.y) / up.y);

  Quad quad;
  // With equal colours the blend is the same at any height, so the font need not be asked.
  float ascent = letter.top == letter.bottom ? 1 : letter.font->Metrics(1).ascent;
  for (int i = 0; i < 4; ++i) {
    // The uvs of a fresh quad are the corners of the unit square and so pick the corners of the
    // glyph's box, in ems from the pen.
    Vec2 ems = glyph.box.min + glyph.box.Size() * quad.uvs[i];
    quad.corners[i] = origin + letter.right * ems.x + letter.up * ems.y;
    quad.colors[i] = Lerp(letter.bottom, letter.top, ems.y / ascent);
  }
  if (!IsUnseen(quad, style)) Gather({quad, glyph.region, style}, view);
}

// Clamps the corners to the part and reads uvs, colours and mask uvs anew at the places where they
// end up. On a quad from x 0 to 10 with uvs from 0 to 1, a cut at 4 moves the uv to 0.4. Needs an
// upright quad, since it divides by its size.
QuadPainter::Piece QuadPainter::Piece::Within(Rect part) const {
  const Vec3 origin = quad.corners[0], size = quad.corners[2] - origin;
  Piece cut = *this;
  for (int i = 0; i < 4; ++i) {
    Vec3& corner = cut.quad.corners[i];
    corner.x = Clamp(corner.x, part.min.x, part.max.x);
    corner.y = Clamp(corner.y, part.min.y, part.max.y);
    const float x = (corner.x - origin.x) / size.x, y = (corner.y - origin.y) / size.y;
    auto at = [x, y](const auto& of) { return Lerp(Lerp(of[0], of[3], x), Lerp(of[1], of[2], x), y); };
    cut.quad.uvs[i] = at(quad.uvs);
    cut.quad.colors[i] = at(quad.colors);
    cut.maskUvs[i] = at(maskUvs);
  }
  return cut;
}

void QuadPainter::Gather(Piece piece, const View& view) {
  // The names refer into the piece, so after it is replaced below they show the cut one.
  auto& [quad, region, style, shrink, repeats, maskUvs] = piece;
  Straighten(quad);
  if (style.clip && IsUpright(quad)) {  // Cutting it off costs less than asking each of its pixels.
    // Taking the clip out before going round again ends the recursion, and the cut piece no longer
    // needs the styled shader.
    const Rect part = *std::exchange(style.clip, std::nullopt);
    return Gather(piece.Within(part), view);
  }
  const Rect drawn = region.texture->drawnPart;
  // The drawn part is told in shares of the whole picture, so the cut is made only where the quad
  // shows exactly that.
  if (drawn != Rect{{0, 0}, {1, 1}} && IsUpright(quad) && quad.uvs == Quad().uvs) {
    if (drawn.IsEmpty()) return;
    piece = piece.Within(InWorld(drawn, quad, quad.uvs));
  }
  if (style.mask && GatherAroundMask(piece, view)) return;

  constexpr float Noticeable = 1.4f;  // From there on, the next mip-map is the nearest.
  State needed{.texture = region.texture, .repeats = repeats, .behindSolids = areBehindSolids};
  // Stays false without mip-maps, so that a difference without effect does not break the batch.
  needed.shrinks = region.texture->hasMipMaps && shrink > Noticeable;
  if (style.mask) {
    needed.mask = &textures.Whole(*style.mask);
    needed.maskShrinks = Shrink({quad.corners, maskUvs}, *style.mask, view) > Noticeable;
  }
  // Comes before the new state is stored, because Flush draws what waits with the old one.
  if (needed != state || vertices.size() == MostQuads * 4) Flush();
  state = needed;
  works.push_back(WorkOf(piece, view));
  for (int i = 0; i < 4; ++i) {
    // The uvs so far are shares of the picture; here they become places in its texture. In a
    // region from 0.25 to 0.5, a uv of 0.5 gives 0.375.
    vertices.push_back({quad.corners[i], region.uvs.min + region.uvs.Size() * quad.uvs[i],
                        Packed(quad.colors[i], style.additive), style.grey ? 1.0f : 0.0f,
                        style.clip.value_or(Everywhere), maskUvs[i]});
  }
}

// Most masks only round corners off. A software renderer is told where it need not read them.
bool QuadPainter::GatherAroundMask(const Piece& piece, const View& view) {
  constexpr float Nothing = 0.01f;
  // What this piece reads of the mask, which after a cut may be less than the whole.
  const Rect read{piece.maskUvs[0], piece.maskUvs[2]};
  const Rect full = textures.Whole(*piece.style.mask).fullPart.Overlap(read);
  const Vec2 start = piece.quad.corners[0].XY(), end = piece.quad.corners[2].XY();
  const bool isUsual = IsUpright(piece.quad) && start.x < end.x && start.y < end.y;
  if (!IsSoftware() || !isUsual || full.Size().x < Nothing || full.Size().y < Nothing) return false;

  const auto [low, high] = InWorld(full, piece.quad, piece.maskUvs);
  // With a mask that is full from 0.1 to 0.9 on a quad of 100 by 100, the middle runs from 10 to
  // 90 and is drawn without the mask. Strips below and above take the full width, those at the
  // sides just the height of the middle.
  Piece middle = piece.Within({low, high});
  middle.style.mask = {};
  Gather(middle, view);
  // None of these reads the full part, so that it is not taken apart again.
  Gather(piece.Within({start, {end.x, low.y}}), view);
  Gather(piece.Within({{start.x, high.y}, end}), view);
  Gather(piece.Within({{start.x, low.y}, {low.x, high.y}}), view);
  Gather(piece.Within({{high.x, low.y}, {end.x, high.y}}), view);
  return true;
}

QuadPainter::Work QuadPainter::WorkOf(const Piece& piece, const View& view) const {
  const auto& [quad, region, style, shrink, repeats, maskUvs] = piece;
  // Gather has cut the clip off upright quads by now, so one that is left belongs to a turned
  // quad.
  if (style.grey || style.clip) return {Kind::Styled};
  constexpr float Large = 150 * 150;  // In pixels: what is worth a call of its own.
  const Vec2 origin = view.ToPixels(quad.corners[0]);
  const float width = Distance(view.ToPixels(quad.corners[3]), origin);
  if (!IsSoftware() || width * Distance(view.ToPixels(quad.corners[1]), origin) < Large) return {Kind::Both};
  const bool isTurned = !IsUpright(quad);
  const bool isSheer = style.additive || std::ranges::any_of(quad.colors, [](Color color) { return color.a < 1; });
  // Blending is skipped only where the colours, the texture and the lack of a mask show that
  // nothing shines through.
  const bool blends = isSheer || !region.isOpaque || style.mask;
  if (region.isWhite) return {Kind::Color, blends, isTurned};
  // The picture shader drops the vertex colour, so a single corner that is not white rules it out.
  const bool isTinted = isSheer || std::ranges::any_of(quad.colors, [](Color color) { return color != Color::White; });
  return {isTinted ? Kind::Both : Kind::Picture, blends, isTurned};
}

const Program& QuadPainter::ProgramFor(Kind kind) const {
  if (state.mask) return maskedProgram;
  switch (kind) {
    case Kind::Color: return colorProgram;
    case Kind::Picture: return pictureProgram;
    case Kind::Both: return bothProgram;
    case Kind::Styled: return styledProgram;
  }
}

void QuadPainter::Flush() {
  if (vertices.empty()) return;
  if (state.mask) {
    glActiveTexture(GL_TEXTURE1);
    state.mask->Bind(false, state.maskShrinks);
    // Back to unit 0, which the picture's Bind below relies on.
    glActiveTexture(GL_TEXTURE0);
  }
  state.texture->Bind(state.repeats, state.shrinks);
  glDisable(GL_CULL_FACE);
  if (state.behindSolids) {
    glEnable(GL_DEPTH_TEST);
  } else {
    glDisable(GL_DEPTH_TEST);
  }
  glDepthFunc(GL_LEQUAL);
  glDepthMask(false);

  glBindVertexArray(array);
  // The vertex array does not record this binding, and the upload that follows goes to whatever is
  // bound.
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STREAM_DRAW);
  for (auto first = works.begin(), end = first; first != works.end(); first = end) {
    const auto limit = IsSoftware() ? std::min(works.end(), first + MostQuadsOfSoftware) : works.end();
    end = IsSoftware() ? std::find_if(first, limit, [&](Work work) { return work != *first; }) : limit;
    // On a card one call may mix Both and Styled. The greater kind must be able to draw the
    // lesser, as Styled does with no grey and an endless clip.
    const Program& program = ProgramFor(std::max_element(first, end)->kind);
    program.Use();
    program.Set("worldToClip", &worldToClip);
    if (first->blends) {
      glEnable(GL_BLEND);
    } else {
      glDisable(GL_BLEND);
    }
    if (first->isTurned) glFlush();  // A tile is drawn in the short way only if that suits all that waits for it.
    // Six indices of two bytes each: a run that starts at the third quad begins at byte 24.
    const auto* offset = reinterpret_cast<const void*>((first - works.begin()) * 6 * sizeof(uint16_t));
    glDrawElements(GL_TRIANGLES, (end - first) * 6, GL_UNSIGNED_SHORT, offset);
    if (first->isTurned) glFlush();
  }
  // Counts the batch once, even if it was drawn in several runs.
  ++drawCalls;
  vertices.clear();
  works.clear();
}

}  // namespace Gl
