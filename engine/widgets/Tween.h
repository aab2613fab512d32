// Changes something about its object over time. One from a layout plays anew each time it is shown or switched on.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

ENUM(Ease, int8_t, Linear, In, Out, InOut,
     Back,  // overshoots a little
     Bounce)

float Eased(Ease ease, float share);

class Tween : public Component {
 public:
  ENUM_IN_CLASS(Loop, int8_t, Once, Repeat, PingPong)

  static void ReplayAllBelow(const Ref<SceneObject>& object);

  // Both switch it on and go on from where it stands.
  void PlayForward();
  void Stop() { playing = false; }
  // Shows the beginning, and neither starts nor stops it.
  void Rewind();
  void Replay();
  bool IsPlaying() const { return playing && IsEnabled(); }

  void OnShow() override;
  void OnAnimate() override;
  void Release() override { finished = {}; }
  void Fill(Layout& layout) override;

  float seconds = 1;
  float delay = 0;
  Ease ease = Ease::Linear;
  Loop loop = Loop::Once;
  bool realTime = true;
  bool playsWhenShown = false;  // In a layout it does, unless told otherwise.
  Action<> finished;

 protected:
  // Shows the state at an eased factor.
  virtual void Apply(float share) = 0;
  // For Begin: forgets how it played before, and plays once.
  void BeginOnce(float duration);

 private:
  void Play(float newDirection);
  bool Advance(float elapsed);

  float factor = 0;
  float direction = 1;
  float waited = 0;
  bool playing = false;
};
