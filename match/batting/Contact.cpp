// Whether a swing meets the ball, and how well.
#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/batting/Hitting.h"
#include "match/control/InGameRandom.h"
#include "model/cards/UserBatterData.h"

namespace Hitting {
namespace {

using enum SkillEffectType;

constexpr float BallRadius = 0.05f;
constexpr float FullCondition = 100;
constexpr float TimingAcrossWindow = 160;

// The depths between which a swing connects.
struct Window {
  float nearest = Tuning(GMType::HittingCheckMinZ), farthest = Tuning(GMType::HittingCheckMaxZ);

  float Width() const { return farthest - nearest; }
  float Centre() const { return farthest - Width() * 0.5f; }
  bool IsNearCentre(float z, float band) const { return z >= Centre() - band * 0.5f && z <= Centre() + band * 0.5f; }
};

// The best of contacts is critical only by luck.
HitSpot RollCritical(const Attempt& swing) {
  const UserBatterData& batter = swing.batter;
  const float condition = Common::Floor(Pow(Sine(Tuning(GMHit::ConditionCriticalProbability1) * FullCondition),
                                            Tuning(GMHit::ConditionCriticalProbability2)),
                                        3);
  const float skills = batter.GetSkillStat(SkEfBatter_Bf_CriticalHitProbabilityUp_Ratio) -
                       batter.GetSkillStat(SkEfPitcher_Df_CriticalHitProbabilityDown_Ratio);
  const float own = batter.Tuning(GMHit::CriticalProbability_Normal) * condition + skills * 0.01f;
  const float item = 1 + float(swing.items.criticalRate) * 0.01f;
  return InGameRandom::CheckRate(item * own, 1) ? HitSpot::Critical : HitSpot::Perfect;
}

HitSpot GradeByTiming(const Attempt& swing, const Window& window) {
  if (window.IsNearCentre(swing.ballZ, Tuning(GMHit::BattingDecisionTimmingHitCriticalRange)))
    return RollCritical(swing);
  const bool perfect = window.IsNearCentre(swing.ballZ, Tuning(GMHit::BattingDecisionTimmingHitPerfectRange));
  return perfect ? HitSpot::Perfect : HitSpot::Good;
}

HitSpot GradeByAim(const Attempt& swing) {
  const float distance = swing.offAim.Length();
  if (distance >= swing.aimRadius + BallRadius) return HitSpot::Miss;

  const UserBatterData& batter = swing.batter;
  const float perfectSkills = batter.GetSkillStat(SkEfBatter_Bf_HitPerfectDiameterUp_Ratio) -
                              batter.GetSkillStat(SkEfPitcher_Df_HitPerfectCriticalDiameteDown_Ratio);
  const float criticalSkills = perfectSkills - batter.GetSkillStat(SkEfPitcher_Df_HitCriticalDiameterDown_Ratio);
  const auto disc = [&](GMHit percent, float skills) {
    return swing.aimRadius * Tuning(percent) / 100 * (1 + 0.01f * skills);
  };
  const float item = 1 + 0.01f * float(swing.items.criticalDiameter);
  const HitSpot grade = distance < item * disc(GMHit::BattingDecisionCritical, criticalSkills) ? RollCritical(swing)
                        : distance < disc(GMHit::BattingDecisionPerfect, perfectSkills)        ? HitSpot::Perfect
                                                                                               : HitSpot::Good;
  return swing.isStrike ? grade : HitSpot::Good;
}

}  // namespace

Outcome Judge(const Attempt& swing) {
  const Window window;
  if (swing.caught || swing.ballZ < window.nearest) return {.timingInt = Common::Rand(NearestMiss, WidestMiss)};
  if (swing.ballZ > window.farthest) return {.timingInt = -Common::Rand(NearestMiss, WidestMiss)};

  Outcome outcome{.hitSpot = IsAimed(swing.type) ? GradeByAim(swing) : GradeByTiming(swing, window)};
  const int late = -Trunc((swing.ballZ - window.Centre()) * TimingAcrossWindow / window.Width());
  outcome.timingInt = Clamp(late, -LatestContact, LatestContact);
  if (outcome.hitSpot == HitSpot::Miss) return outcome;

  outcome.timing = late < -OnTimeWithin  ? SwingTiming::Fast
                   : late > OnTimeWithin ? SwingTiming::Slow
                                         : SwingTiming::Good;
  outcome.launch = LaunchOf(swing, outcome);
  return outcome;
}

AimRadii AimRadiiOf(const UserBatterData& batter, int contactBonus) {
  const float sine = Sine(float(contactBonus + batter.GetStat(StatusType::Contact)) * Tuning(GMHit::HitAimDiameter1));
  const float diameter = Common::Floor(Tuning(GMHit::HitAimDiameter2) * sine - Tuning(GMHit::HitAimDiameter3), 3) +
                         Tuning(GMHit::HitAimDiameterBasic);
  const float skills = 1 + batter.GetSkillStat(SkEfBatter_Bf_HitAimDiameterUp_Ratio) * 0.01f -
                       batter.GetSkillStat(SkEfPitcher_Df_HitAimDiameterDown_Ratio) * 0.01f;
  return {diameter * skills * 0.5f, diameter * 0.5f};
}

Vec2 PowerZoneSizeOf(const UserBatterData& batter) {
  const float sine = Sine(batter.Tuning(GMHit::PowZoneLength2_Normal) * float(batter.GetStat(StatusType::Contact)));
  const float own = Common::Floor(
      batter.Tuning(GMHit::PowZoneLength1_Normal) * sine - batter.Tuning(GMHit::PowZoneLengthC_Normal), 4);
  return {Tuning(GMHit::PowZoneWidth) + own, Tuning(GMHit::PowZoneHeight) + own};
}

float Sine(float degrees) { return Sin(degrees * DegreesToRadians); }

}  // namespace Hitting
