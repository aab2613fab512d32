#include "match/character/BetweenSteps.h"

#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr float LongestStep = 1;  // Metres. Who has come further was put there.
constexpr float TurnsPerSecond = 18;
constexpr float DegreesAtEase = 400;  // A second.

}  // namespace

void BetweenSteps::OnShow() {
  before = object->position;
  shownFacing = object->rotation;
  StepBack();
}

void BetweenSteps::TurnAtOnce() { shownFacing = object->rotation; }

void BetweenSteps::OnFixedStep() {
  before = object->position;
  asideBefore = aside;
}

Vec3 BetweenSteps::LastStep() const {
  const Vec3 step = (displaced ? stepped : object->position) - before;
  return step.Length() > LongestStep ? Vec3() : step;
}

void BetweenSteps::OnLateFrame() {
  const Clock& clock = Clock::Current();
  stepped = object->position;
  facing = object->rotation;
  const bool wasPut = Distance(before, stepped) > LongestStep || Distance(shownPosition, stepped) > 3 * LongestStep;
  if (wasPut) {
    before = stepped;
    StepBack();
  }
  const float fraction = clock.StepFraction();
  object->position = shownPosition = Mix(before, stepped, fraction) + Mix(asideBefore, aside, fraction);
  object->rotation = shownFacing = wasPut ? facing : TurnedBy(clock.delta);
  displaced = true;
}

Quat BetweenSteps::TurnedBy(float seconds) const {
  constexpr float Same = 0.99999f;
  const float cosine = std::fabs(shownFacing.x * facing.x + shownFacing.y * facing.y + shownFacing.z * facing.z +
                                 shownFacing.w * facing.w);  // Of half the turn.
  if (cosine > Same) return facing;
  const float share = Clamp01(TurnsPerSecond * seconds);
  const float degrees = 2 * Atan2(std::sqrt(1 - cosine * cosine), cosine) * RadiansToDegrees;
  return Slerp(shownFacing, facing, isAtEase ? std::min(share, DegreesAtEase * seconds / degrees) : share);
}

void BetweenSteps::PutBack() {
  if (!displaced) return;
  displaced = false;
  if (object->position != shownPosition) return;  // Somebody has placed it anew since the picture.
  object->position = stepped;
  object->rotation = facing;
}
