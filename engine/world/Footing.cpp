#include "engine/world/Footing.h"

#include <algorithm>
#include <utility>

#include "engine/base/Numbers.h"

namespace {

// Metres.
constexpr float TouchingHeight = 0.025f;
constexpr float LowestHipsOnFoot = 0.45f;  // Lower, he dives or slides, and his feet go along.
constexpr float LongestMoveOnFoot = 1;     // Between two pictures. Who has come further was put there.
// A foot steps at the first lag if its place has come to rest, at the second if the other foot stands, else at the
// last.
constexpr float UntidyLag = 0.06f, LongLag = 0.24f, LongestLag = 0.42f;
constexpr float StepHeight = 0.08f;

constexpr float SecondsOfAStep = 0.14f, SecondsUnseen = 0.15f;
constexpr float CatchUpInTheAir = 2;  // Metres a second.

Vec3 Level(Vec3 v) { return {v.x, 0, v.z}; }

void MoveAnkle(const Skeleton& skeleton, Skeleton::Pose& pose, const Skeleton::Limb& leg, Vec3 by) {
  const Skeleton::Joint ankle = skeleton.Placement(pose, leg.end);
  const Vec3 knee = skeleton.Placement(pose, leg.upper).rotation * leg.hinge;
  skeleton.Reach(pose, leg, ankle.position + by, knee);
  skeleton.Turn(pose, leg.end, ankle.rotation);
}

}  // namespace

void Footing::Apply(const Skeleton& skeleton, Skeleton::Pose& pose, const Mat4& world, double now) {
  const auto seconds = static_cast<float>(now - std::exchange(lastTime, now));
  const Vec3 place = world.Column(3);
  const bool startsAnew =
      Distance(std::exchange(lastPlace, place), place) > LongestMoveOnFoot || seconds > SecondsUnseen;
  const bool isOnFoot = pose[0].position.y > LowestHipsOnFoot;

  for (size_t side = 0; side < feet.size(); ++side) {
    const Skeleton::Limb& leg = *skeleton.LimbEndingIn(skeleton.Find(Ankles[side]));
    const auto [ankle, turn] = skeleton.Placement(pose, leg.end);
    const Vec3 heel = ankle + turn * Heel, toe = ankle + turn * Toe;
    const Sole sole{world.Point(heel), world.Point(toe), isOnFoot && std::min(heel.y, toe.y) < TouchingHeight};

    Foot& foot = feet[side];
    if (startsAnew) {
      foot = {sole};
    } else if (seconds > 0) {
      foot.Follow(sole, seconds, feet[1 - side].IsStepping());
    }
    if (const Vec3 shift = foot.Shift(); shift != Vec3())
      MoveAnkle(skeleton, pose, leg, world.Inverse().Direction(shift));
  }
}

void Footing::Foot::Follow(const Sole& next, float seconds, bool otherSteps) {
  const Sole last = std::exchange(sole, next);
  if (IsStepping()) return StepOn(seconds);
  if (!last.isDown || !sole.isDown) {
    lag = lag.Normalized() * MoveTowards(lag.Length(), 0, CatchUpInTheAir * seconds);
    return;
  }

  // It rolls and turns on its lowest point.
  const Vec3 slip = Level(sole.heel.y < sole.toe.y ? sole.heel - last.heel : sole.toe - last.toe);
  const bool rests = slip.Length() < 1e-4f;
  if ((lag - slip).Length() > (otherSteps ? LongestLag : rests ? UntidyLag : LongLag)) {
    step = 0;
    StepOn(seconds);
  } else {
    lag -= slip;
  }
}

void Footing::Foot::StepOn(float seconds) {
  step += seconds / SecondsOfAStep;
  if (!IsStepping()) lag = {};
}

Vec3 Footing::Foot::Shift() const {
  if (!IsStepping()) return lag;
  return lag * (1 - SmoothStep(step)) + Vec3::Up * (StepHeight * Sin(step * Pi));
}
