/*
 * Measures widgets in a scene tree and works out what they inherit from it. BoundsBelow walks down
 * and converts each rectangle to the caller's space before merging it, while AlphaAt and
 * DepthAbove climb through the parents. Nothing is cached, so each call walks the tree anew.
 */
#include "engine/widgets/Widget.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Panel.h"

namespace {

void Include(std::optional<Rect>& whole, const Rect& part) {
  // The first part is taken as it stands, so that the origin does not get into the result.
  whole = whole ? whole->Including(part.min).Including(part.max) : part;
}

void IncludeBelow(std::optional<Rect>& whole, const SceneObject& object, const SceneObject& space) {
  for (const Ref<Component>& component : object.Components()) {
    auto* widget = dynamic_cast<Widget*>(component.Get());
    Rect bounds = widget && widget->IsEnabled() ? widget->Bounds() : Rect();
    if (bounds.Size() != Vec2()) Include(whole, RectIn(space, object, bounds));
  }
  for (const Ref<SceneObject>& child : object.Children()) {
    if (!child->IsActive()) continue;
    // A clipping panel counts by its view alone, however far its contents reach. This is asked of
    // children, so the object that the walk starts from is still measured by its contents.
    if (Ref<Panel> panel = child->Get<Panel>(); panel && panel->Clips()) {
      Include(whole, RectIn(space, *child, panel->View()));
    } else {
      IncludeBelow(whole, *child, space);
    }
  }
}

}  // namespace

COMPONENT("widget", Widget, Component,
  if (layout.Element()) depth = DepthAbove(*object);
  SETTINGS(size, pivot, color, alpha, depth, grey)
  stretch.Fill(layout);)

std::optional<Rect> Widget::BoundsBelow(const SceneObject& object, const SceneObject& space) {
  std::optional<Rect> whole;
  IncludeBelow(whole, object, space);
  return whole;
}

float Widget::AlphaAt(const SceneObject& object) {
  // The factors multiply on the way down: 0.5 on a panel and 0.5 on a widget below it leave 0.25.
  float left = object.Parent().Get() ? AlphaAt(*object.Parent()) : 1;
  if (Ref<Panel> panel = object.Get<Panel>()) left *= panel->alpha;
  if (Ref<Widget> widget = object.Get<Widget>()) left *= widget->alpha;
  return left;
}

int Widget::DepthAbove(const SceneObject& object) {
  const Ref<SceneObject>& parent = object.Parent();
  // An object with a panel of its own starts again at 0, even if there are widgets further up.
  if (!parent.Get() || object.Get<Panel>()) return 0;
  Ref<Widget> widget = parent->Get<Widget>();
  return widget ? widget->depth : DepthAbove(*parent);
}

std::array<Vec3, 4> Widget::WorldCorners() const {
  auto [min, max] = Bounds();
  Mat4 world = object->WorldMatrix();
  return {world.Point({min.x, min.y}), world.Point({min.x, max.y}), world.Point({max.x, max.y}),
          world.Point({max.x, min.y})};
}
