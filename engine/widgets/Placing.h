// How widgets find their place: pivots, and the rectangles that they anchor and stretch to.
#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

class Layout;
class SceneObject;

ENUM(Pivot, int8_t, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
ENUM(Axes, int8_t, None, Horizontal, Vertical, Both)
ENUM(Within, int8_t,
     Parent,  // the nearest widget or clipping panel above, else the screen
     Screen, Safe)

// From (0, 0) for the lower left corner to (1, 1) for the upper right.
Vec2 ShareOf(Pivot pivot);
Vec2 PointOf(const Rect& rect, Pivot pivot);
// A rectangle of that size whose pivot is the origin.
Rect RectAbout(Pivot pivot, Vec2 size);
// 1 along the axes, 0 across them.
Vec2 MaskOf(Axes axes);

// The upright rectangle around one that is placed, or that is given in another object's space.
Rect RectThrough(const Mat4& placement, const Rect& rect);
Rect RectIn(const SceneObject& space, const SceneObject& from, const Rect& rect);
// The rectangle that an object is within, in the space of the object's parent. None without a canvas.
std::optional<Rect> Surroundings(const SceneObject& object, Within within);

// Makes a widget or a panel as wide or as high as its surroundings.
struct Stretch {
  // The own rectangle of an object, stretched; in the object's space.
  Rect Applied(const SceneObject& object, Rect own) const;
  void Fill(Layout& layout);

  Axes axes = Axes::None;
  Within within = Within::Parent;
  Vec2 margin;  // Left free on either side.
};
