/*
 * Keeps a share and shows it as the fill of a sprite and the place of a thumb. Both setters and
 * the late frame end in ShowValue. The thumb and ValueAt use the same groove, the line from the
 * bar's empty end to its full one, so a touched place and the thumb agree.
 */
#include "engine/widgets/ProgressBar.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/TouchArea.h"

namespace {

struct Groove {
  Vec2 start, end;
};

Groove GrooveOf(const Sprite& sprite) {
  Rect bounds = sprite.Bounds();
  switch (sprite.way) {
    case FillWay::Left: return {PointOf(bounds, Pivot::Right), PointOf(bounds, Pivot::Left)};
    case FillWay::Up: return {PointOf(bounds, Pivot::Bottom), PointOf(bounds, Pivot::Top)};
    case FillWay::Down: return {PointOf(bounds, Pivot::Top), PointOf(bounds, Pivot::Bottom)};
    default: return {PointOf(bounds, Pivot::Left), PointOf(bounds, Pivot::Right)};
  }
}

}  // namespace

COMPONENT("progress", ProgressBar, Component,
  FillBackground(layout);
  SETTINGS(value, steps)
  if (layout.Element()) { WIDGETS(foreground) OPTIONAL(thumb) })

void ProgressBar::SetValue(float share) {
  float before = Value();
  SetValueQuietly(share);
  // Compared after rounding: with 4 steps, going from 0.25 to 0.3 lands on 0.25 again and tells
  // nobody.
  if (value != before) changed(value);
}

void ProgressBar::SetValueQuietly(float share) {
  value = Clamp01(share);
  if (steps > 0)
    value = static_cast<float>(RoundHalfAway(value * static_cast<float>(steps))) / static_cast<float>(steps);
  ShowValue();
}

float ProgressBar::ValueAt(Vec2 pixel) const {
  auto [start, end] = GrooveOf(*foreground);
  // The pixel is projected onto the groove, so its distance to the side does not count. On a
  // groove 200 long, 50 from the start gives 0.25.
  return Dot(Canvas::PointIn(*foreground->object, pixel) - start, end - start) / Dot(end - start, end - start);
}

// A thumb also follows the bar's size.
void ProgressBar::OnLateFrame() {
  // Also catches a value that was written without a setter; `changed` is not told of it.
  if (thumb || Value() != shownValue) ShowValue();
}

void ProgressBar::ShowValue() {
  if (!foreground) return;
  foreground->amount = shownValue = Value();
  if (!thumb) return;
  auto [start, end] = GrooveOf(*foreground);
  Vec2 point = Mix(start, end, shownValue);
  // A rectangle without size carries the point into the space of the thumb's parent. The thumb
  // keeps its z.
  thumb->position = ToVec3(RectIn(*thumb->Parent(), *foreground->object, {point, point}).min, thumb->position.z);
}
