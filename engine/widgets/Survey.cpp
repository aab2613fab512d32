/*
 * Walks the tree below each canvas, parents first, and lists what can be seen there. Visit hands
 * its Standing down by value, so a child inherits the alpha, clip, band and motion from above
 * while its siblings stay unaffected. Note then adds an entry for each live label, other widget or
 * touch area, with its rectangle in world coordinates.
 */
#include "engine/widgets/Survey.h"

#include "engine/render/DepthBand.h"
#include "engine/scene/Hierarchy.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Tween.h"
#include "engine/world/Animator.h"

namespace {

// What loops has arrived: it never gets anywhere else.
bool IsUnderWay(Component& component) {
  if (auto* tween = dynamic_cast<Tween*>(&component)) return tween->IsPlaying() && tween->loop == Tween::Loop::Once;
  if (auto* animator = dynamic_cast<Animator*>(&component)) return animator->speed > 0 && !animator->HasEnded();
  return dynamic_cast<Spring*>(&component) != nullptr;
}

float AlphaOf(const Component& component) {
  if (auto* widget = dynamic_cast<const Widget*>(&component)) return widget->alpha;
  auto* panel = dynamic_cast<const Panel*>(&component);
  return panel ? panel->alpha : 1;
}

}  // namespace

bool Survey::Standing::FillsScreen() const {
  const Vec2 filled = Seen().Overlap(screen).Size(), whole = screen.Size();
  return filled.x >= whole.x * 0.99f && filled.y >= whole.y * 0.99f;
}

Survey Survey::Take() {
  Survey survey;
  int rank = 0;
  for (const Ref<Canvas>& canvas : Canvas::All()) {
    // A canvas that is skipped takes no rank, so the ranks have no holes.
    if (Widget::AlphaAt(*canvas->object) <= 0) continue;
    const Mat4 world = canvas->object->WorldMatrix();
    const Rect screen = RectThrough(world, canvas->Bounds());
    survey.Visit(*canvas->object, {.canvas = canvas.Get(), .canvasRank = rank++, .screen = screen}, world);
  }
  return survey;
}

void Survey::Visit(const SceneObject& object, Standing here, const Mat4& world) {
  if (object.scale.x == 0 || object.scale.y == 0) return;
  here.object = &object;
  here.turn = visited++;
  for (const Ref<Component>& component : object.Components()) {
    here.alpha *= AlphaOf(*component);
    // Alphas multiply on the way down, so nothing below could be seen either.
    if (here.alpha <= 0) return;
    if (auto* scroll = dynamic_cast<ScrollView*>(component.Get())) {
      // Adds to what the views above allow: a horizontal one inside a vertical one gives 1 on both
      // axes.
      here.scrolls = {here.scrolls.x + scroll->MovesHorizontally() > 0 ? 1.f : 0.f,
                      here.scrolls.y + scroll->MovesVertically() > 0 ? 1.f : 0.f};
    } else if (auto* panel = dynamic_cast<Panel*>(component.Get())) {
      here.panel = panel;
      if (panel->Clips()) here.clip = panel->WorldClip();
    }
    if (!component->IsLive()) continue;
    // A canvas inside this one is left to its own turn in Take, or its contents would be listed
    // twice.
    if (auto* canvas = dynamic_cast<Canvas*>(component.Get()); canvas && canvas != here.canvas) return;
    if (dynamic_cast<DepthBand*>(component.Get())) here.band = *DepthBand::BaseOf(object);
    here.moving |= IsUnderWay(*component);
    here.waiting |= Hierarchy::AwaitsStart(*component);
  }
  // Waits for the end of the loop, since the panel may come after the widgets in the list of
  // components. Without a live panel on it or above it, an object is not noted.
  if (here.panel && here.panel->IsLive()) Note(here, world);
  for (const Ref<SceneObject>& child : object.Children()) {
    if (child->IsShown()) Visit(*child, here, world * child->LocalMatrix());
  }
}

void Survey::Note(const Standing& standing, const Mat4& world) {
  auto placed = [&](const Rect& own) {
    Standing with = standing;
    with.rect = RectThrough(world, own);
    return with;
  };
  for (const Ref<Component>& component : standing.object->Components()) {
    if (!component->IsLive()) continue;
    // Labels go first, because they are widgets too. They count with the bounds of their print.
    if (auto* label = dynamic_cast<Label*>(component.Get())) {
      if (!label->text.empty() && label->color.a > 0) texts.push_back({placed(label->PrintedBounds()), label});
    } else if (auto* widget = dynamic_cast<Widget*>(component.Get())) {
      if (widget->color.a > 0) paintings.push_back({placed(widget->Bounds()), widget});
    } else if (auto* area = dynamic_cast<TouchArea*>(component.Get())) {
      areas.push_back({placed(area->Bounds()), area});
    }
  }
}
