#include "engine/widgets/Overlay.h"

#include <algorithm>

#include "engine/paint/Font.h"
#include "engine/paint/Picture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Pen.h"

namespace {

constexpr float Opaque = 0.5f;
constexpr float LettersLost = 0.5f;  // So much may be hidden, as by the edge of a mark beside the text.
constexpr float LeastLeft = 0.1f;    // Of all letters: less than that is meant to be hidden.
constexpr float EmPixels = 16;       // Letters are looked at as if they were so large.

std::vector<DrawList::Flat> DrawnBy(const Survey::Standing& one, Widget& widget) {
  DrawList list;
  widget.Draw({.list = list,
               .world = one.object->WorldMatrix(),
               .tint = Color::White.WithAlpha(one.alpha),
               .color = widget.color,
               .style = {.clip = one.clip}});
  return std::move(list.flats);
}

float AlphaAt(const Ref<Picture>& picture, Vec2 share) {
  if (!picture) return 1;
  const Image& pixels = picture->Pixels();
  auto indexOf = [](float along, int size) { return std::clamp(static_cast<int>(along * size), 0, size - 1); };
  return pixels.At(indexOf(share.x, pixels.width), indexOf(1 - share.y, pixels.height))[3] / 255.f;
}

// How much of what is behind a flat it hides at a place: of each of its two triangles, if that lies there.
float OpacityAt(const DrawList::Flat& flat, Vec2 place) {
  const Quad* quad = std::get_if<Quad>(&flat.shape);
  if (!quad || flat.style.additive || (flat.style.clip && !flat.style.clip->Contains(place))) return 0;
  auto spread = [](Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; };
  for (const auto& [b, c] : {std::pair{1, 2}, {2, 3}}) {
    const Vec2 first = quad->corners[0].XY(), toB = quad->corners[b].XY() - first, toC = quad->corners[c].XY() - first;
    const float whole = spread(toB, toC);
    const float alongB = spread(place - first, toC) / whole, alongC = spread(toB, place - first) / whole;
    if (whole == 0 || alongB < 0 || alongC < 0 || alongB + alongC > 1) continue;
    auto at = [&](const std::array<Vec2, 4>& of) {
      return of[0] + (of[b] - of[0]) * alongB + (of[c] - of[0]) * alongC;
    };
    return quad->colors[0].a * AlphaAt(flat.picture, at(quad->uvs)) * AlphaAt(flat.style.mask, at(Quad().uvs));
  }
  return 0;
}

}  // namespace

const Survey::Painting* Overlay::HiderOf(const Survey::Text& text, const std::vector<const Survey::Painting*>& above) {
  std::vector<std::pair<const Survey::Painting*, std::vector<DrawList::Flat>>> layers;
  for (const Survey::Painting* painting : above) layers.emplace_back(painting, DrawnBy(*painting, *painting->widget));
  const Survey::Painting* hider = nullptr;
  auto isHidden = [&](Vec2 place) {
    float seen = 1;
    for (const auto& [painting, flats] : layers) {
      for (const DrawList::Flat& flat : flats) seen *= 1 - OpacityAt(flat, place);
      if (seen > 1 - Opaque) continue;
      hider = painting;
      return true;
    }
    return false;
  };

  // A shadow and an outline are letters of their own, drawn before the others.
  const int times = 1 + (text.label->shadow != Vec2()) + (text.label->outline > 0);
  float lost = 0, left = 0;
  for (const DrawList::Flat& flat : DrawnBy(text, *text.label)) {
    const Letter* letter = std::get_if<Letter>(&flat.shape);
    if (!letter) continue;
    const Font::Glyph glyph = letter->font->Render(letter->codePoint, EmPixels, letter->outline * EmPixels);
    int ink = 0, hidden = 0;
    for (int pixel = 0; pixel < std::ssize(glyph.coverage); ++pixel) {
      if (glyph.coverage[pixel] < 128) continue;
      const float x = glyph.left + pixel % glyph.width + 0.5f, y = glyph.top - pixel / glyph.width - 0.5f;
      const Vec2 place = (letter->origin + letter->right * (x / EmPixels) + letter->up * (y / EmPixels)).XY();
      if (text.clip && !text.clip->Contains(place)) continue;
      ++ink;
      hidden += isHidden(place);
    }
    const float share = static_cast<float>(hidden) / std::max(ink, 1);
    lost += share;
    left += ink > 0 ? 1 - share : 0;
  }
  return lost > LettersLost * times && left > (lost + left) * LeastLeft ? hider : nullptr;
}
