// Not called by the game.
// A second scale tween for an object, which can also keep the table above it in order.
#pragma once

#include "engine/widgets/Tweens.h"

class WidgetTable;

class TweenScale2 : public Tween {
 public:
  // Starts the object's ordinary one.
  static Ref<TweenScale> Begin(const Ref<SceneObject>& go, float duration, Vec3 scale) {
    return TweenScale::Begin(go, duration, scale);
  }

  void SetStartToCurrentValue() { from = object->scale; }
  void SetEndToCurrentValue() { to = object->scale; }

  void Fill(Layout& layout) override;

  Vec3 from = Vec3::One, to = Vec3::One;
  bool updateTable = false;

 private:
  void Apply(float share) override;

  Ref<WidgetTable> table;
};
