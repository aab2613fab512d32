/*
 * Turns stats, skills and the release into plain numbers, without changing the pitch or the card.
 * Pitcher uses the first group to decide where a pitch goes, and multiplies the factors of the
 * others into its speed and break. The tuning table supplies the constants, so the functions fix
 * just the form of each curve.
 */
#include "match/pitch/PitchQuality.h"

#include <cmath>

#include "core/common/Maths.h"
#include "match/Match.h"
#include "model/cards/UserPitcherData.h"
#include "tables/cards/SkillEnums.h"

namespace {

constexpr float PitchersCondition = 100;  // Always.
constexpr int BreakingBalls = 2;          // The group.

// A stat's worth: it rises along a sine, at so many degrees a point.
float SineOfStat(float stat, GMPitching degreesPerPoint) {
  // At half a degree a point, a stat of 60 gives sin 30 = 0.5 and one of 120 gives 0.87: further
  // points bring less, and beyond 90 degrees the value would fall again.
  return Sin(stat * Tuning(degreesPerPoint) * DegreesToRadians);
}

// The far half of the gauge adds speed; the near half takes it off, and adds break.
bool IsOnFarHalf(const CurrentPitch& pitch) { return pitch.timingRate > 0.5f; }

float ByGrade(const CurrentPitch& pitch, Rarity rarity, GMPitching perfect, GMPitching critical) {
  // A neutral factor lets callers multiply without asking for the grade.
  if (!pitch.IsWellThrown()) return 1;
  return Tuning(pitch.PitchTiming == PitchingTiming::Perfect ? perfect : critical, rarity);
}

float SignatureBonus(const CurrentPitch& pitch, Rarity rarity) {
  // The bonus is an amount added to a factor, so 0 means none. Rarities other than AllStar and
  // Legend get none even when the pitch has the flag.
  if (!pitch.IsSpecialBonus) return 0;
  if (rarity == Rarity::AllStar) return Tuning(GMPitching::PitchingBallTimingBar_SignatureBallEffect_Allstar);
  return rarity == Rarity::Legend ? Tuning(GMPitching::PitchingBallTimingBar_SignatureBallEffect_Legend) : 0;
}

}  // namespace

// Where it goes.

float PitchQuality::AimLength(const QuintaroTable::PitchingBall& ball, const UserPitcherData& card) {
  using enum GMPitching;
  const float control = Common::Floor(SineOfStat(card.GetStat(StatusType::Control), PitchingAimRev1), 3);
  const float condition = Common::Floor(std::sqrt(SineOfStat(PitchersCondition, ConditionPitchingAim1)), 3);
  // The two skills work against each other: 10 percent down and 4 percent up make 0.94.
  const float skills = 1 - 0.01f * card.GetSkillStat(SkillEffectType::SkEfBatter_Bf_PitchBallAimDiameterDown_Ratio) +
                       0.01f * card.GetSkillStat(SkillEffectType::SkEfBatter_Df_PitchBallAimDiameterUp_Ratio);
  // Control is subtracted, so a higher sine shortens the ellipse. A condition of 1 leaves the
  // length as it is, and a lower one stretches it.
  return (Tuning(PitchingAimRev2) - control + 1) * ball.AimLongAxisLength * (2 - condition) * skills;
}

// Pitcher compares the result with a draw up to 100; a draw above it sends the pitch astray.
float PitchQuality::SpotChance(const UserPitcherData& card) {
  using enum GMPitching;
  const float condition = Pow(SineOfStat(PitchersCondition, ConditionPitchingAim1), Tuning(ConditionPitchingAim1));
  const float control =
      Tuning(PitchingAimSpotMatch2) * SineOfStat(card.GetStat(StatusType::Control), PitchingAimSpotMatch1);
  return Common::Floor(condition, 3) *
         Common::Floor(Tuning(PitchingAimSpotMatch4) * Pow(control, Tuning(PitchingAimSpotMatch3)), 3);
}

// A result of 0.9 brings a pitch aimed 0.5 beside the centre to 0.45.
float PitchQuality::SpotKept() {
  using enum GMPitching;
  return Common::Floor(
      Pow(SineOfStat(PitchersCondition, ConditionPitchingAimSpotMove1), Tuning(ConditionPitchingAimSpotMove2)), 3);
}

// By the release.

float PitchQuality::SpeedByGauge(const CurrentPitch& pitch) {
  const float atNearEnd = Tuning(pitch.IsFastball() ? GMPitching::PitchingBallTimingBar_Fast_BasicStep_BallVCon
                                                    : GMPitching::PitchingBallTimingBar_Breaking_BasicStep_BallVCon);
  // The far end gives full speed. If the near end gives 0.9, a stop in the middle gives 0.95.
  return Mix(atNearEnd, 1.0f, pitch.timingRate);
}

float PitchQuality::SpeedByGrade(const CurrentPitch& pitch, Rarity rarity) {
  using enum GMPitching;
  const auto of = [&](GMPitching perfect, GMPitching critical) { return ByGrade(pitch, rarity, perfect, critical); };
  // A rate of exactly 0.5 belongs to the near half.
  if (IsOnFarHalf(pitch)) {
    const float up =
        pitch.IsFastball()
            ? of(PitchingBallTimingBar_Fast_PerfectV_Normal, PitchingBallTimingBar_Fast_CriticalV_Normal)
            : of(PitchingBallTimingBar_Breaking_PerfectV_Normal, PitchingBallTimingBar_Breaking_CriticalV_Normal);
    return up + SignatureBonus(pitch, rarity);
  }
  const float down =
      pitch.IsFastball()
          ? of(PitchingBallTimingBar_Fast_PerfectVDown_Normal, PitchingBallTimingBar_Fast_CriticalVDown_Normal)
          : of(PitchingBallTimingBar_Breaking_PerfectVDown_Normal, PitchingBallTimingBar_Breaking_CriticalVDown_Normal);
  // On this half the factor is meant to slow the ball, so the bonus is taken off: 0.9 with a bonus
  // of 0.05 becomes 0.85.
  return down - SignatureBonus(pitch, rarity);
}

float PitchQuality::BreakByGrade(const CurrentPitch& pitch, Rarity rarity) {
  // The far half returns before the bonus, which there goes to the speed alone.
  if (IsOnFarHalf(pitch)) return 1;
  // Pitches of another group get no factor for the grade, but still the bonus.
  const float factor = pitch.ballData->PitchingBallGroupType != BreakingBalls
                           ? 1
                           : ByGrade(pitch, rarity, GMPitching::PitchingBallTimingBar_Break_PerfectD_Normal,
                                     GMPitching::PitchingBallTimingBar_Break_CriticalD_Normal);
  return factor + SignatureBonus(pitch, rarity);
}

float PitchQuality::PowerByGrade(const CurrentPitch& pitch, Rarity rarity) {
  using enum GMPitching;
  // Unlike the break, the power doesn't ask for the half of the gauge. A pitch that is neither a
  // fastball nor of the breaking group keeps 1 plus the bonus.
  float factor = 1;
  if (pitch.IsFastball()) {
    factor = ByGrade(pitch, rarity, PitchingBallTimingBar_Fast_PerfectPow_Normal,
                     PitchingBallTimingBar_Fast_CriticalBallPow_Normal);
  } else if (pitch.ballData->PitchingBallGroupType == BreakingBalls) {
    factor = ByGrade(pitch, rarity, PitchingBallTimingBar_Break_PerfectBallPow_Normal,
                     PitchingBallTimingBar_Break_CriticalBallPow_Normal);
  }
  return factor + SignatureBonus(pitch, rarity);
}

// By the card.

float PitchQuality::SpeedByStat(float velocity) {
  using enum GMPitching;
  // The rounding covers the sine part and its 1; the last constant comes off afterwards.
  return Common::Floor(Tuning(FastBallVelocityUp2) * SineOfStat(velocity, FastBallVelocityUp1) + 1, 3) -
         Tuning(FastBallVelocityUp3);
}

float PitchQuality::BreakByStat(const CurrentPitch& pitch, float stat) {
  using enum GMPitching;
  const auto along = [stat](GMPitching degreesPerPoint, GMPitching height, GMPitching less) {
    // Here the constant comes off before the rounding, and the 1 is added after it.
    return Common::Floor(Tuning(height) * SineOfStat(stat, degreesPerPoint) - Tuning(less), 4) + 1;
  };
  return pitch.IsFastball() ? along(FastBallAngleUp1, FastBallAngleUp2, FastBallAngleUp3)
                            : along(BreakingBallAngleUp1, BreakingBallAngleUp2, BreakingBallAngleUp3);
}

int PitchQuality::SpeedBySkills(const CurrentPitch& pitch, const UserPitcherData& card) {
  using enum SkillEffectType;
  // A perfect or critical release on the near half is meant to be slow, so no speed skill applies,
  // the batter's included.
  const bool isTakenOff = pitch.IsWellThrown() && pitch.timingRate < 0.5f;
  if (pitch.IsBadlyThrown() || isTakenOff) return 0;
  // Each skill is cut to a whole number before the sum, so 1.9 and 1.9 add 2, not 3.
  const auto skill = [&card](SkillEffectType effect) { return Trunc(card.GetSkillStat(effect)); };
  const bool isBlazing = pitch.IsWellThrown() && pitch.IsFastball() && IsOnFarHalf(pitch);
  // The batter's skill can outweigh the others: 2 + 1 - 4 slows the pitch by 1.
  return (isBlazing ? skill(SkEfPitcher_Bf_PerfectOverPitchBallVUP_Num) : 0) + skill(SkEfPitcher_Bf_PitchBallVUp_Num) +
         skill(SkEfPitcher_Bf_BatterSetBallVUP_Num) - skill(SkEfBatter_Df_PitchBallVDown_Num);
}
