#include "match/character/BetweenSteps.h"

#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr float LongestStep = 1;  // Metres. Who has come further was put there.
constexpr float TurnsPerSecond = 18;
constexpr float DegreesAtEase = 400;  // A second.

float DegreesBetween(Quat from, Quat to) {
  constexpr float Same = 0.99999f;
  const float cosine = std::fabs(from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w);  // Of half the turn.
  return cosine > Same ? 0 : 2 * Atan2(std::sqrt(1 - cosine * cosine), cosine) * RadiansToDegrees;
}

}  // namespace

void BetweenSteps::OnShow() {
  before = object->position;
  shownFacing = object->rotation;
  seeming.reset();
  StepBack();
}

void BetweenSteps::SeemToFace(Vec3 place) {
  const Vec3 way = place - object->position;
  seeming = shownFacing = Quat::Looking({way.x, 0, way.z});
}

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
    seeming.reset();
    StepBack();
  }
  const float fraction = clock.StepFraction();
  object->position = shownPosition = Mix(before, stepped, fraction) + Mix(asideBefore, aside, fraction);
  object->rotation = shownFacing = wasPut ? facing : Turned(SeemingFacing(), clock.delta);
  displaced = true;
}

Quat BetweenSteps::SeemingFacing() {
  constexpr float Nearly = 8;  // Degrees: a step of his turns him by less.
  if (seeming && DegreesBetween(*seeming, facing) < Nearly) seeming.reset();
  return seeming.value_or(facing);
}

Quat BetweenSteps::Turned(Quat wanted, float seconds) const {
  const float degrees = DegreesBetween(shownFacing, wanted);
  if (degrees == 0) return wanted;
  const float share = Clamp01(TurnsPerSecond * seconds);
  return Slerp(shownFacing, wanted, isAtEase ? std::min(share, DegreesAtEase * seconds / degrees) : share);
}

void BetweenSteps::PutBack() {
  if (!displaced) return;
  displaced = false;
  if (object->position != shownPosition) return;  // Somebody has placed it anew since the picture.
  object->position = stepped;
  object->rotation = facing;
}
