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

bool IsFadedOut(const Component& component) {
  if (auto* widget = dynamic_cast<const Widget*>(&component)) return widget->alpha <= 0;
  auto* panel = dynamic_cast<const Panel*>(&component);
  return panel && panel->alpha <= 0;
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
    if (Widget::AlphaAt(*canvas->object) <= 0) continue;
    const Rect screen = RectThrough(canvas->object->WorldMatrix(), canvas->Bounds());
    survey.Visit(*canvas->object, {.canvas = canvas.Get(), .canvasRank = rank++, .screen = screen});
  }
  return survey;
}

void Survey::Visit(const SceneObject& object, Standing here) {
  if (!object.IsShown() || object.scale.x == 0 || object.scale.y == 0) return;
  here.object = &object;
  here.turn = visited++;
  for (const Ref<Component>& component : object.Components()) {
    if (IsFadedOut(*component)) return;
    if (auto* scroll = dynamic_cast<ScrollView*>(component.Get())) {
      here.scrolls = {here.scrolls.x + scroll->MovesHorizontally() > 0 ? 1.f : 0.f,
                      here.scrolls.y + scroll->MovesVertically() > 0 ? 1.f : 0.f};
    } else if (auto* panel = dynamic_cast<Panel*>(component.Get())) {
      here.panel = panel;
      if (panel->Clips()) here.clip = panel->WorldClip();
    }
    if (!component->IsLive()) continue;
    if (auto* canvas = dynamic_cast<Canvas*>(component.Get()); canvas && canvas != here.canvas) return;
    if (dynamic_cast<DepthBand*>(component.Get())) here.band = *DepthBand::BaseOf(object);
    here.moving |= IsUnderWay(*component);
    here.waiting |= Hierarchy::AwaitsStart(*component);
  }
  if (here.panel && here.panel->IsLive()) Note(here);
  for (const Ref<SceneObject>& child : object.Children()) Visit(*child, here);
}

void Survey::Note(const Standing& standing) {
  auto placed = [&](const Rect& own) {
    Standing with = standing;
    with.rect = RectThrough(standing.object->WorldMatrix(), own);
    return with;
  };
  for (const Ref<Component>& component : standing.object->Components()) {
    if (!component->IsLive()) continue;
    if (auto* label = dynamic_cast<Label*>(component.Get())) {
      if (!label->text.empty() && label->color.a > 0) texts.push_back({placed(label->PrintedBounds()), label});
    } else if (auto* area = dynamic_cast<TouchArea*>(component.Get())) {
      areas.push_back({placed(area->Bounds()), area});
    }
  }
}
