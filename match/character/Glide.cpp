#include "match/character/Glide.h"

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr int BeforeAllSteps = -1000;
constexpr float LongestGlide = 1;  // Metres. Nobody runs that far in a step: he has been put there.
constexpr float TurnSeconds = 0.05f;

}  // namespace

Glide::Glide() { frameOrder = BeforeAllSteps; }

void Glide::Snap() {
  Settle();
  smooth = false;
}

void Glide::Settle() {
  if (!std::exchange(displaced, false)) return;
  // What somebody else has written since then stays.
  if (object->position == drawn.position) object->position = stepped.position;
  if (object->rotation == drawn.rotation) object->rotation = stepped.rotation;
}

void Glide::OnFixedStep() {
  Snap();
  stepBefore = object->position;
}

void Glide::OnFrame() {
  Settle();
  stepped = {object->position, object->rotation};
  if (!smooth || Distance(stepBefore, stepped.position) > LongestGlide) {
    drawn = stepped;
    return;
  }
  const Clock& clock = App::Current().clock;
  object->position = drawn.position = Lerp(stepBefore, stepped.position, clock.StepFraction());
  if (drawn.rotation != stepped.rotation) {
    drawn.rotation = Slerp(drawn.rotation, stepped.rotation, clock.delta / (clock.delta + TurnSeconds));
  }
  object->rotation = drawn.rotation;
  displaced = true;
}
