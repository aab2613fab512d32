/*
 * Works out where an object can be touched, at what depth, and what a tap from the layout does.
 * Area and depth come from the object's own widget if it has one, else from the widgets below it.
 */
#include "engine/widgets/TouchArea.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Pen.h"
#include "engine/widgets/Sprite.h"

namespace {

constexpr Color NotInteractable{0.7f, 0.7f, 0.7f, 0.4f};

}  // namespace

COMPONENT("touch", TouchArea, Component,
  FillBackground(layout);
  layout.Set("click", layoutEvent);
  SETTINGS(closes, interactable, takesEnter, keepsDrags, slack, reach, area, areaAt)
  if (layout.Element()) BindToLayout();)

Rect TouchArea::Bounds() const {
  // An area set by hand wins over the widgets.
  if (area != Vec2()) return Rect::Around(areaAt, area);
  if (Ref<Widget> widget = object->Get<Widget>(); widget && !widget->Bounds().IsEmpty()) return widget->Bounds();
  return Widget::BoundsBelow(*object, *object).value_or(Rect());
}

int TouchArea::Depth() const {
  if (Ref<Widget> widget = object->Get<Widget>()) return widget->depth;
  // The lowest, so that buttons among them still win.
  std::vector<Ref<Widget>> below = object->GetAllBelow<Widget>();
  auto lowest = std::ranges::min_element(below, {}, [](const Ref<Widget>& widget) { return widget->depth; });
  return lowest == below.end() ? Widget::DepthAbove(*object) : (*lowest)->depth;
}

Vec2 TouchArea::PointAt(Vec2 pixel) const { return Canvas::PointIn(*object, pixel); }

void TouchArea::Dress(Pen& pen) const {
  // Inside an area that is already greyed nothing more is done, or the tint would multiply twice,
  // 0.7 to 0.49.
  if (interactable || pen.disabled) return;
  pen.style.grey = pen.disabled = true;
  pen.tint = pen.tint * NotInteractable;
}

void TouchArea::Release() {
  click = {};
  layoutEvent = {};
  for (auto* event : {&pressed, &released, &dragged, &dragEnded, &doubleTapped}) event->Clear();
}

void TouchArea::Close() {
  // Goes upwards from the parent and destroys the nearest match: for "true" the first Screen, else
  // the first object of that name. If there is none, its own object goes.
  for (SceneObject* above = object->Parent().Get(); above; above = above->Parent().Get()) {
    if (closes == "true" ? bool(above->Get<Screen>()) : above->name == closes) return above->Destroy();
  }
  if (!object->Get<Screen>()) Fail(object->Path() + " has nothing to close");
  object->Destroy();
}

void TouchArea::BindToLayout() {
  if (closes == "false") closes.clear();
  // With nothing to do from the layout, a click set in code is left alone.
  if (!layoutEvent && closes.empty()) return;
  click = {this, [this] {
             // The event goes first, since closing destroys an object at or above this one.
             layoutEvent();
             if (!closes.empty()) Close();
           }};
}

// By one finger.
void TouchArea::LetGo() {
  --fingers;
  letGoAt = Clock::Current().realTime;
}

void FillBackground(Layout& layout) {
  const XmlNode* element = layout.Element();
  SceneObject& object = *layout.component.object;
  // An object that already has a widget keeps it, and needs no sprite to give it bounds.
  if (!element || object.Get<Widget>()) return;
  if (element->Find("size") || element->Find("image") || element->Find("stretch")) object.Add<Sprite>()->Fill(layout);
}
