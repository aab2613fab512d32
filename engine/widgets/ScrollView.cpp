#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <climits>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Widget.h"

namespace {

// Rates: the share 1/e is left after one over that many seconds.
constexpr float Friction = 3.5f;
constexpr float FrictionPastEnd = 30;
constexpr float Rebound = 12;
constexpr float SpeedMemory = 30;

constexpr float GivePastEnd = 0.4f;  // How much of a drag it follows there.
constexpr float RestingSpeed = 20;
constexpr float WheelSpeed = 500;  // For one notch.
constexpr float Hair = 0.5f;

constexpr float Vec2::*BothAxes[] = {&Vec2::x, &Vec2::y};

}  // namespace

// It takes a panel's attributes in the place of a touch area's.
COMPONENT("scroll", ScrollView, Component,
  if (layout.Element()) GetPanel()->Fill(layout);
  SETTINGS(moves, padding, bounded, interactable))

Vec2 ScrollView::DragAmount() const {
  Rect range = Range(Contents());
  Vec2 centre = Bounds().Centre();
  return {InverseLerp(range.min.x, range.max.x, centre.x), InverseLerp(range.max.y, range.min.y, centre.y)};
}

void ScrollView::SetDragAmount(Vec2 amount) {
  StopMoving();
  Rect range = Range(Contents());
  Vec2 centre{Lerp(range.min.x, range.max.x, amount.x), Lerp(range.max.y, range.min.y, amount.y)};
  MoveBy((Bounds().Centre() - centre) * MaskOf(moves));
}

void ScrollView::StopMoving() {
  velocity = {};
  if (Ref<Spring> spring = object->Get<Spring>()) spring->SetEnabled(false);
}

int ScrollView::Depth() const { return INT_MIN; }

bool ScrollView::Grab() {
  if (held) return false;
  held = true;
  moving |= IsSpringing();
  StopMoving();
  return true;
}

void ScrollView::Drag(Vec2 pixels) {
  if (!held) return;
  Rect contents = Contents();
  Vec2 shift = (PointAt(pixels) - PointAt({})) * FreeAxes(contents), overshoot = Overshoot(contents);
  if (shift == Vec2()) return;
  moving = true;
  if (!dragging) {
    dragging = true;
    dragStarted();
  }
  for (auto axis : BothAxes) {
    if (overshoot.*axis * shift.*axis < 0) shift.*axis *= GivePastEnd;
  }
  draggedThisFrame += shift;
  MoveBy(shift);
}

void ScrollView::LetGo() {
  dragging = false;
  draggedThisFrame = {};
  if (held) {
    held = false;
    dragFinished();
  }
}

bool ScrollView::Turn(float turns) {
  Vec2 way = (MovesVertically() ? Vec2{0, -1} : Vec2{1, 0}) * FreeAxes(Contents());
  if (held || way == Vec2()) return false;
  Vec2 faster = velocity + way * (turns * WheelSpeed);
  StopMoving();
  velocity = faster;
  moving = true;
  dragStarted();
  dragFinished();
  return true;
}

void ScrollView::OnFrame() {
  FollowWindow();
  if (!moving) return;
  float seconds = Clock::Current().realDelta;
  if (held) {
    velocity = Mix(std::exchange(draggedThisFrame, {}) / seconds, velocity, Exp(-SpeedMemory * seconds));
  } else if (IsSpringing()) {
    velocity = {};
  } else if (!Glide(seconds)) {
    moving = false;
    stopped();
  }
}

// When the window changes, a stretched view keeps what stands at its top left, or stays at its right end.
void ScrollView::FollowWindow() {
  Vec2 grown = Bounds().Size() - viewSize;
  if (grown.Length() < Hair) return;
  float half = std::exchange(viewSize, viewSize + grown).x / 2;
  if (!bounded || half == 0) return;
  Rect contents = Contents();
  float first = contents.min.x + half, last = contents.max.x - half;
  bool isAtEnd = first < last && InverseLerp(first, last, Bounds().Centre().x) > 0.9f;
  MoveBy(Vec2{isAtEnd ? grown.x : -grown.x, grown.y} / 2 * MaskOf(moves));
  moving = true;  // It may show too much at the other end.
}

void ScrollView::OnHide() {
  velocity = draggedThisFrame = {};
  held = dragging = false;
}

void ScrollView::Release() {
  for (auto* event : {&dragStarted, &dragFinished, &stopped}) event->Clear();
  TouchArea::Release();
}

Rect ScrollView::Contents() const {
  std::optional<Rect> widgets = Widget::BoundsBelow(*object, *object);
  if (widgets) return {widgets->min - padding, widgets->max + padding};
  return Rect::Around(GetPanel()->clipCentre, Bounds().Size());
}

// Where the middle of the view may rest. Contents that fit lie at the top left.
Rect ScrollView::Range(const Rect& contents) const {
  Vec2 half = Bounds().Size() / 2;
  Rect range{contents.min + half, contents.max - half};
  range.max.x = std::max(range.max.x, range.min.x);
  range.min.y = std::min(range.min.y, range.max.y);
  return range;
}

// 1 along the axes on which it can be dragged: those on which something is out of view.
Vec2 ScrollView::FreeAxes(const Rect& contents) const {
  Vec2 free = MaskOf(moves);
  Rect view = Bounds();
  for (auto axis : BothAxes) {
    bool allInView = contents.min.*axis > view.min.*axis - Hair && contents.max.*axis < view.max.*axis + Hair;
    if (bounded && allInView) free.*axis = 0;
  }
  return free;
}

// The shift that would bring it back to an end.
Vec2 ScrollView::Overshoot(const Rect& contents) const {
  if (!bounded) return {};
  Rect range = Range(contents);
  Vec2 centre = Bounds().Centre();
  Vec2 allowed{Clamp(centre.x, range.min.x, range.max.x), Clamp(centre.y, range.min.y, range.max.y)};
  return (centre - allowed) * FreeAxes(contents);
}

bool ScrollView::IsSpringing() const {
  Ref<Spring> spring = object->Get<Spring>();
  return spring && spring->IsEnabled();
}

void ScrollView::MoveBy(Vec2 shift) { GetPanel()->ScrollTo(object->position + ToVec3(shift * object->scale.XY())); }

// False if it has not moved: those who follow it have then seen its last place.
bool ScrollView::Glide(float seconds) {
  Vec2 overshoot = Overshoot(Contents());
  if (velocity.Length() < RestingSpeed) velocity = {};
  if (velocity == Vec2() && overshoot.Length() < Hair / 10) return false;

  for (auto axis : BothAxes) velocity.*axis *= Exp(-(overshoot.*axis == 0 ? Friction : FrictionPastEnd) * seconds);
  float back = overshoot.Length() < Hair ? 1 : 1 - Exp(-Rebound * seconds);
  MoveBy(velocity * seconds + overshoot * back);
  return true;
}
