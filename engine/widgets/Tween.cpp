#include "engine/widgets/Tween.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/world/Track.h"

float Eased(Ease ease, float share) {
  // In the order of Ease.
  constexpr Track::Ease Curves[] = {Track::Ease::Linear, Track::Ease::In,   Track::Ease::Out,
                                    Track::Ease::Smooth, Track::Ease::Back, Track::Ease::Bounce};
  return ease == Ease::InOut ? SmoothStep(share) : Track::Eased(Curves[+ease], share);
}

void Tween::Fill(Layout& layout) {
  if (layout.Element()) playsWhenShown = true;
  SETTINGS(seconds, delay, ease, loop, realTime, playsWhenShown, finished)
}

void Tween::ReplayAllBelow(const Ref<SceneObject>& object) {
  for (const Ref<Tween>& tween : object->GetAllBelow<Tween>()) tween->Replay();
}

void Tween::PlayForward() { Play(1); }

void Tween::Rewind() {
  factor = waited = 0;
  direction = 1;
  Apply(0);
}

void Tween::Replay() {
  PlayForward();
  Rewind();
}

void Tween::OnShow() {
  if (playsWhenShown) Replay();
}

void Tween::OnAnimate() {
  if (!playing) return;
  float elapsed = realTime ? Clock::Current().realDelta : Clock::Current().delta;
  float waiting = Clamp(delay - waited, 0.0f, elapsed);
  waited += waiting;
  if (elapsed == waiting) return;

  float before = factor;
  playing = Advance(elapsed - waiting);
  if (factor != before) Apply(factor == 0 || factor == 1 ? factor : Eased(ease, factor));
  if (!playing) finished();
}

void Tween::BeginOnce(float duration) {
  seconds = duration;
  delay = 0;
  ease = Ease::Linear;
  loop = Loop::Once;
  playsWhenShown = false;
  finished = {};
  Replay();
  if (seconds <= 0) Apply(factor = 1);
}

void Tween::Play(float newDirection) {
  bool wouldReplay = std::exchange(playsWhenShown, false);
  SetEnabled(true);
  playsWhenShown = wouldReplay;
  direction = newDirection;
  playing = true;
}

// False when it has reached its end.
bool Tween::Advance(float elapsed) {
  constexpr float Rounding = 1e-5f;  // Ten steps of a tenth are the whole way.
  float next = factor + direction * (seconds > 0 ? elapsed / seconds : 1);
  switch (loop) {
    case Loop::Once:
      factor = next > 1 - Rounding ? 1 : next < Rounding ? 0 : next;
      return factor != (direction > 0 ? 1 : 0);
    case Loop::Repeat: factor = Repeat(next, 1); return true;
    case Loop::PingPong:
      factor = Repeat(next, 2);
      if (factor > 1) {
        factor = 2 - factor;
        direction = -direction;
      }
      return true;
  }
  return false;
}
