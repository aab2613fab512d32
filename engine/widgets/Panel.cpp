/*
 * Draws a panel in two passes. Collect walks down the tree and notes each visible widget with a
 * pen of its own, which has gathered placement and alpha from the root on; then the notes are
 * sorted by depth and drawn. A panel further down ends the walk there, as it draws its own part.
 * The clip region is worked out once per drawing, from this panel and those above it.
 */
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Layers.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Pen.h"
#include "engine/widgets/TouchArea.h"
#include "engine/widgets/Widget.h"

namespace {

struct Stroke {
  Widget* widget;
  Pen pen;
};

Ref<Panel> PanelAbove(const SceneObject& object) {
  return object.Parent().Get() ? object.Parent()->GetAbove<Panel>() : nullptr;
}

// The pen of an object, from that of its parent.
Pen Entering(const SceneObject& object, Pen pen) {
  pen.world = pen.world * object.LocalMatrix();
  for (const Ref<Component>& component : object.Components()) {
    // Children get their pens from this one, so alphas multiply down the tree: 0.5 below 0.5 shows
    // at 0.25.
    if (auto* widget = dynamic_cast<Widget*>(component.Get())) pen.tint.a *= widget->alpha;
    if (auto* panel = dynamic_cast<Panel*>(component.Get())) pen.tint.a *= panel->alpha;
    if (auto* area = dynamic_cast<TouchArea*>(component.Get())) area->Dress(pen);
  }
  return pen;
}

Pen PenOf(const SceneObject& object, const Pen& first) {
  // Goes up to the root first and enters each object on the way back, so that what lies above the
  // panel places and fades it too.
  return Entering(object, object.Parent().Get() ? PenOf(*object.Parent(), first) : first);
}

bool IsClippedAway(const Widget& widget, const Pen& pen) {
  if (!pen.style.clip) return false;
  Rect bounds = widget.Bounds();
  // Empty bounds say nothing about where a widget draws, so it is kept.
  return !bounds.IsEmpty() && RectThrough(pen.world, bounds).Overlap(*pen.style.clip).IsEmpty();
}

void Collect(const SceneObject& object, const Pen& pen, std::vector<Stroke>& strokes) {
  // Alphas only multiply on the way down, so the whole branch can be left out.
  if (pen.tint.a <= 0) return;
  for (const Ref<Component>& component : object.Components()) {
    auto* widget = dynamic_cast<Widget*>(component.Get());
    if (widget && widget->IsLive() && !IsClippedAway(*widget, pen)) strokes.push_back({widget, pen});
  }
  for (const Ref<SceneObject>& child : object.Children()) {
    if (child->IsShown() && !child->Get<Panel>()) Collect(*child, Entering(*child, pen), strokes);
  }
}

}  // namespace

// The default order is set first, so that a depth given in the layout can replace it.
COMPONENT("panel", Panel, Drawable,
  if (layout.Element() && !layout.Element()->Find("sortingOrder")) LieOverPanelAbove();
  layout.Set("depth", sortingOrder);
  SETTINGS(alpha, clip, clipCentre, clipOffset)
  stretch.Fill(layout);)

Vec2 Panel::ViewSize() const { return View().Size(); }

Rect Panel::View() const {
  // Only the size is taken from the stretched rectangle; the place comes from the centre and the
  // offset.
  if (Clips()) return Rect::Around(clipCentre + clipOffset, stretch.Applied(*object, {{}, clip}).Size());
  Ref<Canvas> canvas = Canvas::Of(*object);
  return canvas ? RectIn(*object, *canvas->object, canvas->Bounds()) : Rect::Around({}, Canvas::DesignSize);
}

std::optional<Rect> Panel::WorldClip() const {
  Ref<Panel> above = PanelAbove(*object);
  std::optional<Rect> outer = above ? above->WorldClip() : std::nullopt;
  if (!Clips()) return outer;
  Rect own = RectThrough(object->WorldMatrix(), View());
  // A panel can only narrow what those above it leave visible. If the panel is turned, its region
  // counts as the upright rectangle around it.
  return outer ? own.Overlap(*outer) : own;
}

void Panel::ScrollTo(Vec3 position) {
  // The exchange sets the new position and gives back the old one.
  Vec3 shift = position - std::exchange(object->position, position), scale = object->scale;
  // The shift is in the parent's units, the offset in the object's own. At a scale of 0.5, moving
  // by 50 takes 100 off the offset, and the region stays in place. A scale of 0 would divide by
  // zero.
  if (Clips() && scale.x != 0 && scale.y != 0) clipOffset -= Vec2{shift.x / scale.x, shift.y / scale.y};
}

void Panel::Draw(DrawList& list, const Camera& camera) {
  Ref<Canvas> canvas = Canvas::Of(*object);
  if (!canvas || !canvas->IsDrawnBy(camera)) return;
  Pen first{.list = list,
            .style = {.behindSolids = canvas->space == Canvas::Space::World, .clip = WorldClip()},
            .pixelsPerUnit = canvas->ScaleFactor()};
  std::vector<Stroke> strokes;
  Collect(*object, PenOf(*object, first), strokes);

  // Pointers are sorted because a Pen holds a reference and cannot be assigned. They stay valid as
  // `strokes` no longer grows.
  std::vector<Stroke*> inOrder;
  for (Stroke& stroke : strokes) inOrder.push_back(&stroke);
  // The sort must be stable: widgets of equal depth keep the order of the tree.
  std::ranges::stable_sort(inOrder, {}, [](const Stroke* stroke) { return stroke->widget->depth; });
  for (Stroke* stroke : inOrder) {
    // Set only now, so that a widget's own colour does not pass to its children as the tint does.
    stroke->pen.color = stroke->widget->color;
    stroke->pen.style.grey |= stroke->widget->grey;
    if (stroke->pen.color.a > 0) stroke->widget->Draw(stroke->pen);
  }
}

void Panel::OnShow() {
  // A screen may be made as a root and only then be put on a canvas.
  if (object->layer == Layers::Default) object->layer = Layers::UI;
  Drawable::OnShow();
}

void Panel::LieOverPanelAbove() {
  if (Ref<Panel> above = PanelAbove(*object)) sortingOrder = above->sortingOrder + 1;
}
