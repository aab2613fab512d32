#include "engine/widgets/Sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Flaw.h"
#include "engine/widgets/Pen.h"

namespace {

constexpr Vec2 UsualStandIn{96, 96};
constexpr float LargestStandIn = 512;

// The part of a rectangle that a straight fill covers.
Rect Filled(Rect rect, FillWay way, float amount) {
  // At a quarter of 200 units 150 are missing, and Right takes them off the right side. The round
  // ways leave the rectangle whole.
  Vec2 missing = rect.Size() * (1 - amount);
  if (way == FillWay::Right) rect.max.x -= missing.x;
  if (way == FillWay::Left) rect.min.x += missing.x;
  if (way == FillWay::Up) rect.max.y -= missing.y;
  if (way == FillWay::Down) rect.min.y += missing.y;
  return rect;
}

// Where there is no room for its borders they shrink alike, so that round corners stay round.
void DrawSlices(const Pen& pen, const Rect& rect, const Ref<Picture>& picture) {
  const Picture::Border& border = picture->border;
  Vec2 low{static_cast<float>(border.left), static_cast<float>(border.bottom)};
  Vec2 high{static_cast<float>(border.right), static_cast<float>(border.top)};
  Vec2 needed = low + high, pixels = SizeOf(*picture);
  // One scale serves both axes. Borders of 20 and 20 in a width of 30 give 0.75, so each is drawn
  // 15 wide. The shares of the picture below stay unscaled, so the whole corner is still shown.
  float scale = std::min({1.0f, rect.Size().x / std::max(needed.x, 1.0f), rect.Size().y / std::max(needed.y, 1.0f)});

  Vec2 cuts[] = {rect.min, rect.min + low * scale, rect.max - high * scale, rect.max};
  Vec2 shares[] = {
      {0, 0}, {low.x / pixels.x, low.y / pixels.y}, {1 - high.x / pixels.x, 1 - high.y / pixels.y}, {1, 1}};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      auto cell = [&](const Vec2* at) { return Rect{{at[column].x, at[row].y}, {at[column + 1].x, at[row + 1].y}}; };
      if (!cell(cuts).IsEmpty()) pen.Box(cell(cuts), picture, cell(shares));
    }
  }
}

void DrawTiles(const Pen& pen, const Rect& rect, const Ref<Picture>& picture) {
  Vec2 tile = SizeOf(*picture);
  for (float y = rect.min.y; y < rect.max.y; y += tile.y) {
    for (float x = rect.min.x; x < rect.max.x; x += tile.x) {
      // The last tile of a row or column is cut, and its picture by the same share: tiles of 64 in
      // a width of 150 end with a piece of 22, which shows 0.34 of the picture.
      Rect piece = rect.Overlap({{x, y}, Vec2{x, y} + tile});
      pen.Box(piece, picture, {{}, {piece.Size().x / tile.x, piece.Size().y / tile.y}});
    }
  }
}

// In eighths, since each of those ends on one side of the rectangle.
void DrawPie(const Pen& pen, const Rect& rect, const Ref<Picture>& picture, float amount, float turn) {
  constexpr Vec2 Middle{0.5f, 0.5f};
  auto onEdge = [&](float share) {
    Vec2 way{Sin(share * 2 * Pi) * turn, Cos(share * 2 * Pi)};
    // Dividing by twice the longer side puts the point on the edge of the unit square: share 0
    // gives the middle of the top, 0.125 a corner.
    return Middle + way / (2 * std::max(std::fabs(way.x), std::fabs(way.y)));
  };
  for (float from = 0; from < amount; from += 0.125f) {
    pen.Wedge(rect, picture, {Middle, onEdge(from), onEdge(std::min(from + 0.125f, amount))});
  }
}

}  // namespace

COMPONENT("sprite", Sprite, Widget,
  SETTINGS(image, amount, way, flipX, flipY, tiled, additive)
  if (layout.Element() && size == Vec2()) UseNativeSize();)

Vec2 Sprite::NativeSize() const { return image.empty() ? Vec2() : SizeOf(*Found()); }

Ref<Picture> Sprite::ShownPicture() const { return image.empty() ? nullptr : Found(); }

bool Sprite::IsSliced() const { return !image.empty() && !Found()->border.IsEmpty(); }

Rect Sprite::Bounds() const { return BoundsAt(size == Vec2() ? NativeSize() : size); }

void Sprite::Draw(const Pen& given) {
  float share = Clamp01(amount);
  Rect bounds = Bounds();
  if (image.empty() || share == 0 || bounds.IsEmpty()) return;

  // A copy, so that the flip and the blending do not reach what is drawn next with the given pen.
  Pen pen = given;
  pen.style.additive = additive;
  if (flipX || flipY) pen.ScaleAbout(bounds.Centre(), {flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f});

  bool isRound = way == FillWay::Clockwise || way == FillWay::CounterClockwise;
  // A full round fill goes on to the usual ways, and so keeps its tiles or borders.
  if (isRound && share < 1) return DrawPie(pen, bounds, Found(), share, way == FillWay::Clockwise ? 1 : -1);
  Rect filled = Filled(bounds, way, share);
  if (tiled) return DrawTiles(pen, filled, Found());
  if (IsSliced()) return DrawSlices(pen, filled, Found());
  // The picture is cut like the box, so that it is uncovered and not squeezed.
  pen.Box(filled, Found(), Filled(Pen::WholePicture, way, share));
}

void Sprite::Release() { picture = {}; }

const Ref<Picture>& Sprite::Found() const {
  if (picture && pictureName == image) return picture;
  pictureName = image;
  picture = Picture::Named(image);
  if (picture) return picture;
  Flaws::ReportStandIn(*object, image);
  Vec2 wanted = size.x > 0 && size.y > 0 ? size : UsualStandIn;
  // Shrinks both sides alike: 1024 by 256 becomes 512 by 128.
  wanted *= std::min(1.0f, LargestStandIn / std::max(wanted.x, wanted.y));
  return picture = Picture::StandIn(image, CeilToInt(wanted.x), CeilToInt(wanted.y));
}
