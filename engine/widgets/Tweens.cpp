#include "engine/widgets/Tweens.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

COMPONENT("tween-alpha", TweenAlpha, Tween, SETTINGS(from, to))
COMPONENT("tween-scale", TweenScale, Tween, SETTINGS(from, to))
COMPONENT("tween-color", TweenColor, Tween, SETTINGS(from, to))
COMPONENT("tween-rotation", TweenRotation, Tween, SETTINGS(from, to))
COMPONENT("tween-position", TweenPosition, Tween,
  if (layout.Element()) from = to = object->position;
  SETTINGS(from, to))

float TweenAlpha::Read(const SceneObject& object) {
  if (Ref<Panel> panel = object.Get<Panel>()) return panel->alpha;
  Ref<Widget> widget = object.Get<Widget>();
  return widget ? widget->alpha : 1;
}

void TweenAlpha::Write(SceneObject& object, float alpha) {
  Ref<Panel> panel = object.Get<Panel>();
  if (!panel && !object.Get<Widget>()) object.Add<Widget>()->depth = Widget::DepthAbove(object);
  (panel ? panel->alpha : object.Get<Widget>()->alpha) = Clamp01(alpha);
}

Color TweenColor::Read(const SceneObject& object) { return object.Get<Widget>()->color; }

void TweenColor::Write(SceneObject& object, Color color) { object.Get<Widget>()->color = color; }
