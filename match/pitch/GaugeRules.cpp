/*
 * Works out how a release is graded and how the cursor moves. GaugeBands::Of combines the table's
 * ranges with skills and the item, and ReleaseAt grades a place against them. A sweep is driven by
 * Advance and then TurnAtTheEnd, until IsOver. Advance gives the place that ReleaseAt takes.
 */
#include "match/pitch/GaugeRules.h"

#include <cstdlib>

#include "core/common/Maths.h"
#include "match/Match.h"
#include "model/cards/UserPitcherData.h"
#include "tables/cards/SkillEnums.h"

GaugeBands GaugeBands::Of(const CurrentPitch& pitch, const UserPitcherData& card, int itemPercent) {
  using enum SkillEffectType;
  const QuintaroTable::PitchingBall& ball = *pitch.ballData;
  const auto skill = [&card](SkillEffectType effect) { return card.GetSkillStat(effect); };

  const float pressure = 1 - 0.01f * skill(SkEfBatter_Df_PitchBallCriticalRangeDown_Ratio);
  const float criticalSteps = Common::Floor(skill(SkEfPitcher_Bf_PitchBallCriticalRangeUp_Num) * pressure, 3);
  // This skill widens the perfect range for breaking balls alone.
  const float ofBreakingBall = pitch.IsFastball() ? 0 : skill(SkEfPitcher_Bf_PitchBallPerfectRangeUp_BrkBall_Ratio);
  const float perfectPercent = ofBreakingBall + skill(SkEfPitcher_Bf_PitchBallPerfectRangeUp_Ratio) -
                               skill(SkEfBatter_Df_PitchBallPerfectRangeDown_Ratio);
  return {.basicStep = Trunc(Tuning(GMPitching::PitchingBallTimingBar_BasicStep)),
          .badRange = CeilToInt((1 - card.GetBadStepFromID(ball.PitchingBallId)) * ball.TimingBarBadRange),
          .perfectRange = Trunc((1 + 0.01f * perfectPercent) * ball.TimingBarPerfectRange),
          .criticalRange = Trunc((1 + 0.01f * itemPercent) * (criticalSteps + ball.TimingBarCriticalRange))};
}

GaugeRelease GaugeBands::ReleaseAt(float place) const {
  const int step = Trunc(place * basicStep);
  // With 100 steps, a bad range of 10, perfect 10 and critical 5, it is (100 - 20 - 10 - 10) / 2 =
  // 30, so steps 20 to 80 are plain.
  const int halfOfPlain = (basicStep - 2 * perfectRange - 2 * criticalRange - badRange) / 2;
  // Outside the plain band the rate is held at 0 or 1, so a perfect or critical release counts
  // fully for its side of the gauge.
  const float rate = Clamp01(float(step - perfectRange - criticalRange - badRange / 2) / float(2 * halfOfPlain));

  // In the same example step 82 is 2 beyond and perfect, 85 to 90 are critical, 91 to 95 perfect
  // again, and from 96 on it is a miss.
  const int beyondPlain = std::abs(step - basicStep / 2) - halfOfPlain;
  const int intoCritical = beyondPlain - perfectRange / 2;
  if (beyondPlain <= 0) return {PitchingTiming::Pitching, step, rate};
  if (intoCritical >= 0 && intoCritical <= criticalRange) return {PitchingTiming::Critical, step, rate};
  return {beyondPlain <= perfectRange + criticalRange ? PitchingTiming::Perfect : PitchingTiming::Miss, step, rate};
}

GaugeSweep GaugeSweep::Of(const CurrentPitch& pitch, const UserPitcherData& card) {
  const float slowerPercent =
      pitch.IsFastball() ? 0 : card.GetSkillStat(SkillEffectType::SkEfPitcher_Bf_PichingGageTimeUp_BrkBall_Ratio);
  return {.count = Trunc(Tuning(GMPitching::PitchingBallTimingBar_MaxContactNumber)),
          .maxTime = (1 + 0.01f * slowerPercent) * Tuning(GMPitching::PitchingBallTimingBar_BasicTime),
          .timeReduction = Tuning(GMPitching::PitchingBallTimingBar_TimeReduction)};
}

float GaugeSweep::Advance(float seconds) {
  moveTime += seconds;
  const float covered = moveTime / maxTime;
  return std::min(back ? 1 - covered : covered, 1.0f);
}

void GaugeSweep::TurnAtTheEnd() {
  if (moveTime < maxTime) return;
  // A first pass of 1.0 with a reduction of 0.1 is followed by passes of 0.9 and 0.8. Time beyond
  // the end is dropped.
  maxTime -= timeReduction;
  moveTime = 0;
  back = !back;
  --count;
}
