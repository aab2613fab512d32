/*
 * Press claims the shared `held` and starts the stepping; LetGo, on release or hiding, gives it up
 * and stops.
 */
#include "core/widgets/effects/StepWhileHeld.h"

#include "core/AudioManager.h"
#include "engine/widgets/TouchArea.h"

namespace {

constexpr float FirstWait = 0.5f, ShortestWait = 0.03f;

}  // namespace

SCREEN(StepWhileHeld, Screen, SETTINGS(step))

void StepWhileHeld::OnCreate() {
  const Ref<TouchArea> area = TouchArea::Of(object);
  area->pressed.Add({this, &StepWhileHeld::Press});
  area->released.Add({this, [this](const Gesture&) { LetGo(); }});
}

void StepWhileHeld::Press(const Gesture&) {
  if (*held) return;
  *held = object->Get<StepWhileHeld>();
  Restart(stepping, Co_Step());
}

void StepWhileHeld::LetGo() {
  // A button that does not hold must not free the one that does.
  if (held->Get() != this) return;
  *held = {};
  stepping.Stop();
}

Sequence StepWhileHeld::Co_Step() {
  // Steps at once, then after 0.5, 0.4 and 0.32 seconds, each wait a fifth shorter, until it
  // settles at about 0.027.
  for (float wait = FirstWait;; wait -= wait > ShortestWait ? wait / 5 : 0) {
    AudioManager::Instance()->PlayUIConfirmClk();
    step();
    co_await Seconds(wait);
  }
}
