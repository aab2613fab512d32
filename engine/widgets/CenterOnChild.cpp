/*
 * Turns a choice of child into a spring on the scroll view's object. Recenter reduces the drag's
 * velocity to a direction, Nearest ranks the children by it, and CenterOn springs to the place
 * that PositionFor works out. The scroll view is not stored but looked up when needed, and without
 * one nothing moves.
 */
#include "engine/widgets/CenterOnChild.h"

#include "engine/scene/Layout.h"

namespace {

constexpr float FlickSpeed = 300;  // Units a second.

Vec3 MiddleOf(const ScrollView& scroll) { return scroll.object->ToWorld(ToVec3(scroll.Bounds().Centre())); }

}  // namespace

COMPONENT("center", CenterOnChild, Component, SETTINGS(strength))

void CenterOnChild::Recenter() {
  Ref<ScrollView> scroll = Scroll();
  if (!scroll) return;
  Vec2 velocity = scroll->Velocity();
  // A slower drag passes a zero direction, so distance alone decides.
  CenterOn(Nearest(velocity.Length() > FlickSpeed ? velocity.Normalized() : Vec2()));
}

void CenterOnChild::CenterOn(const Ref<SceneObject>& target) {
  if (Ref<ScrollView> scroll = Scroll()) CenterOn(target, MiddleOf(*scroll));
}

void CenterOnChild::CenterOn(const Ref<SceneObject>& target, Vec3 centre) {
  Ref<ScrollView> scroll = Scroll();
  // Null without a scroll view or a target: then no spring starts, but centering is still told.
  centered = scroll ? target : nullptr;
  if (centered) Spring::Begin(scroll->object, PositionFor(*centered, centre), strength)->finished = finished;
  centering(centered);
}

void CenterOnChild::OnStart() {
  Ref<ScrollView> scroll = Scroll();
  if (!scroll) return;
  scroll->bounded = false;  // The first and the last child come to the middle too.
  scroll->dragFinished.Add({this, [this] {
                              if (IsLive()) Recenter();
                            }});
  // Its opener may have chosen a child already.
  if (centered) {
    CenterOn(centered);
  } else {
    Recenter();
  }
}

void CenterOnChild::Release() {
  centering = {};
  finished = {};
}

Vec3 CenterOnChild::PositionFor(const SceneObject& target, Vec3 centre) const {
  Ref<ScrollView> scroll = Scroll();
  const SceneObject& moved = *scroll->object;
  Vec2 offset = (moved.ToLocal(target.WorldPosition()) - moved.ToLocal(centre)).XY() * MaskOf(scroll->moves);
  // The offset is in the object's own units, its position in its parent's: a target 200 past the
  // centre at scale 2 moves it by -400.
  return moved.position - ToVec3(offset * moved.scale.XY());
}

// After a flick, those that are still to come count first.
Ref<SceneObject> CenterOnChild::Nearest(Vec2 flick) const {
  Ref<ScrollView> scroll = Scroll();
  Vec3 middle = MiddleOf(*scroll);
  Ref<SceneObject> nearest;
  std::pair<bool, float> least;
  for (const Ref<SceneObject>& child : object->Children()) {
    if (!child->IsActive()) continue;
    Vec2 way = (PositionFor(*child, middle) - scroll->object->position).XY();
    // False sorts before true, so a child at least 1 along the flick beats a nearer one behind.
    // For a flick of (-1, 0), ways of (-150, 0) and (50, 0) rank {false, 150} and {true, 50}: the
    // first wins.
    std::pair rank{Dot(way, flick) < 1, way.Length()};
    if (nearest && rank >= least) continue;
    nearest = child;
    least = rank;
  }
  return nearest;
}
