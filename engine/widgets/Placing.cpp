/*
 * Works out where things lie relative to each other in the tree. Surroundings looks upwards for
 * the nearest rectangle to hold on to and falls back on the canvas, RectIn carries it from one
 * object's space to another's, and Stretch::Applied fits an object's rectangle to it along the
 * chosen axes.
 */
#include "engine/widgets/Placing.h"

#include <algorithm>

#include "engine/scene/Layout.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace {

// By the shortest way through the tree, so that whatever scales both of them, even to nothing, does not count.
Mat4 Between(const SceneObject& space, const SceneObject& from) {
  if (&space == &from) return {};
  // `from` climbs until `space` lies within it, then the way leads down to `space`. For two
  // siblings this gives the inverse of one local matrix times the other, and their parent's never
  // comes in. Without a common ancestor it goes through the world.
  if (space.IsWithin(from)) return space.LocalMatrix().Inverse() * Between(*space.Parent(), from);
  return (from.Parent().Get() ? Between(space, *from.Parent()) : space.WorldMatrix().Inverse()) * from.LocalMatrix();
}

std::optional<Rect> RoomOf(const SceneObject& object) {
  if (Ref<Widget> widget = object.Get<Widget>()) {
    // A widget without a size offers no room; a clipping panel on the same object may still do so.
    if (Rect bounds = widget->Bounds(); bounds.Size() != Vec2()) return bounds;
  }
  if (Ref<Panel> panel = object.Get<Panel>(); panel && panel->Clips()) return panel->View();
  return {};
}

}  // namespace

// Relies on the order of Pivot, three to a row from the top. Right is 5: column 2 gives x = 1, row
// 1 gives y = 0.5.
Vec2 ShareOf(Pivot pivot) { return {static_cast<float>(+pivot % 3) / 2, 1 - static_cast<float>(+pivot / 3) / 2}; }

Vec2 PointOf(const Rect& rect, Pivot pivot) { return rect.min + rect.Size() * ShareOf(pivot); }

Rect RectAbout(Pivot pivot, Vec2 size) {
  Vec2 min = -size * ShareOf(pivot);
  return {min, min + size};
}

Vec2 MaskOf(Axes axes) {
  return {axes == Axes::Horizontal || axes == Axes::Both ? 1.0f : 0.0f,
          axes == Axes::Vertical || axes == Axes::Both ? 1.0f : 0.0f};
}

Rect RectThrough(const Mat4& placement, const Rect& rect) {
  // All four corners are needed, since after a turn any of them may be the outermost.
  auto corner = [&](float x, float y) { return placement.Point({x, y}).XY(); };
  Vec2 first = corner(rect.min.x, rect.min.y);
  return Rect{first, first}
      .Including(corner(rect.min.x, rect.max.y))
      .Including(corner(rect.max.x, rect.max.y))
      .Including(corner(rect.max.x, rect.min.y));
}

Rect RectIn(const SceneObject& space, const SceneObject& from, const Rect& rect) {
  return &space == &from ? rect : RectThrough(Between(space, from), rect);
}

std::optional<Rect> Surroundings(const SceneObject& object, Within within) {
  const SceneObject* parent = object.Parent().Get();
  if (!parent) return {};
  // Begins at the parent, so that an object never holds on to itself. Screen and Safe skip the
  // search.
  for (const SceneObject* above = parent; above && within == Within::Parent; above = above->Parent().Get()) {
    if (std::optional<Rect> room = RoomOf(*above)) return RectIn(*parent, *above, *room);
  }
  Ref<Canvas> canvas = Canvas::Of(object);
  if (!canvas) return {};
  return RectIn(*parent, *canvas->object, within == Within::Safe ? canvas->SafeArea() : canvas->Bounds());
}

Rect Stretch::Applied(const SceneObject& object, Rect own) const {
  std::optional<Rect> room = axes == Axes::None ? std::nullopt : Surroundings(object, within);
  if (!room) return own;
  // For the screen the object's own placement is taken out again; for Parent the room stays as the
  // parent measures it.
  if (within != Within::Parent) room = RectIn(object, *object.Parent(), *room);

  Vec2 wanted = room->Size() - margin * 2;
  // At least 1 each way: margins of 60 in a room of 100 would leave -20 and turn the rectangle
  // inside out.
  Rect inner = Rect::Around(room->Centre(), {std::max(wanted.x, 1.0f), std::max(wanted.y, 1.0f)});
  Vec2 stretched = MaskOf(axes), kept = Vec2{1, 1} - stretched;
  // Along a stretched axis the edges come from the room, along the other from the object's own
  // rectangle.
  return {inner.min * stretched + own.min * kept, inner.max * stretched + own.max * kept};
}

void Stretch::Fill(Layout& layout) {
  layout.Set("stretch", axes);
  SETTINGS(within, margin)
}
