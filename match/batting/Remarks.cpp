// What the batter is told of his swing. It follows from what the swing was judged by, and from the ball that came of
// it.
#include <cmath>
#include <cstdlib>

#include "match/Match.h"
#include "match/batting/Hitting.h"
#include "model/cards/UserBatterData.h"
#include "tables/SysMessageType.h"

namespace Hitting {
namespace {

using Remark = SysMessageType;

// Metres in the air. Less is a weak ball off the best of swings, and more a good one off any.
constexpr float WeakWithin = 38, GoodFrom = 90;
constexpr int FarthestFlying = 45;        // Degrees.
constexpr float TollOfGoodPitch = 0.04f;  // The share of the ball's speed.

float CarryOf(const Launch& launch) {
  constexpr float Gravity = 9.81f;
  return launch.speed * launch.speed * Sine(2 * float(launch.angleY)) / Gravity;
}

bool FliesFoul(const Launch& launch) { return std::abs(launch.angleX - 90) > 45; }

Remark AlongTheBat(const Attempt& swing, float towardFirst) {
  const bool standsByFirst = swing.batter.hitterPos == HitterPosition::Right;
  return (towardFirst > 0) == standsByFirst ? Remark::Ingame_Jammed : Remark::Ingame_OffTheEnd;
}

bool IsSideways(Vec2 offAim) { return std::fabs(offAim.x) > std::fabs(offAim.y); }

Remark OfMissedAim(Vec2 offAim) {
  if (IsSideways(offAim)) return Remark::Ingame_BesideTheBall;
  return offAim.y > 0 ? Remark::Ingame_UnderTheBall : Remark::Ingame_OverTheBall;
}

Remark OfWellTimed(const Attempt& swing, const Launch& launch) {
  // Such a pitch costs the ball much of its speed.
  if (!swing.isStrike) return swing.offZone.x != 0 ? AlongTheBat(swing, swing.offZone.x) : Remark::Ingame_OutOfTheZone;
  if (CarryOf(launch) >= WeakWithin) return Remark::None;
  if (TollOfPitch(swing) >= TollOfGoodPitch * launch.speed) return Remark::Ingame_GoodPitch;
  if (IsAimed(swing.type) && IsSideways(swing.offAim)) return AlongTheBat(swing, swing.offAim.x);
  return launch.angleY < FarthestFlying ? Remark::Ingame_OverTheBall : Remark::Ingame_UnderTheBall;
}

}  // namespace

SysMessageType RemarkOn(const Attempt& swing, const Outcome& outcome) {
  if (outcome.timingInt <= -NearestMiss) return Remark::Ingame_TooEarly;
  if (outcome.timingInt >= NearestMiss) return Remark::Ingame_TooLate;
  if (!Connects(outcome.timing)) return OfMissedAim(swing.offAim);
  if (CarryOf(outcome.launch) >= GoodFrom && !FliesFoul(outcome.launch)) return Remark::None;
  // Without an aim the timing has its grade already, and a perfect one may lie just beside the middle.
  const bool isWellTimed =
      outcome.timing == SwingTiming::Good || (!IsAimed(swing.type) && outcome.hitSpot != HitSpot::Good);
  if (isWellTimed) return OfWellTimed(swing, outcome.launch);
  return outcome.timing == SwingTiming::Fast ? Remark::Ingame_Early : Remark::Ingame_Late;
}

}  // namespace Hitting
