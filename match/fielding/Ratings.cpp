/*
 * Turns a card's stats, rarity and skills, with the tuning tables, into numbers for the field:
 * speed, delays and chances of an error. Most stats pass through a sine, so that their effect
 * follows a curve instead of a straight line. The chances share ErrorChance and end in a draw from
 * the match's random numbers, so the number and order of the calls affect later draws. Speed is
 * stored on the fielder, while the rest is returned to the caller.
 */
#include "match/fielding/Ratings.h"

#include "match/batting/SwingModel.h"
#include "match/fielding/Situation.h"
#include "model/cards/UserPlayerData.h"

namespace Fielding {
namespace {

constexpr float FullCondition = 100;  // Nobody tires in the field.

// The sine takes degrees. As the condition is fixed, the result depends on the two tuning values
// alone and is the same for every fielder.
float ConditionFactor(GMDefence rate, GMDefence exponent) {
  return Pow(Common::Sin(Tuning(rate) * FullCondition), Tuning(exponent));
}

bool WasHitCritically() { return TheSwing().hitSpot == HitSpot::Critical; }

// From 0 to 1. The better the stat, the less is left of the rate.
float ErrorChance(const UserPlayerData& card, GMDefence rate, StatusType stat) {
  // The second term is a remainder by rarity that no stat removes: a sine of 0.5 and a remainder
  // of 0.1 leave 0.6 of the rate.
  const float left = 1 - Common::Sin(Tuning(GMDefence::ErrorProbabilityDropRev) * float(card.GetStat(stat))) +
                     Tuning(GMDefence::ErrorProbabilityDrop_Normal, card.rarity);
  const float tiredness =
      1 - ConditionFactor(GMDefence::ConditionErrorProbability1, GMDefence::ConditionErrorProbability2);
  // Tiredness is added after the scaling, so a good stat does not lessen it.
  return Tuning(rate, card.rarity) * left + tiredness;
}

// Parts of a percent are cut off: 0.029 is drawn as 2 percent, and anything under 0.01 as 0.
bool DrawWholePercent(float chance) { return Game().GetRandomRatio(float(Trunc(chance * 100))); }

}  // namespace

void SetFielderSpeed(FieldPlayer& fielder) {
  using enum GMDefence;
  const UserPlayerData& card = *fielder.card;
  const float curve =
      Common::Sin(Tuning(DefenderSpeed1_Normal, card.rarity) * float(card.GetStat(StatusType::Agility)));
  const float metresASecond = Tuning(DefenderMoveBasicSpeed_Normal, card.rarity) +
                              curve * Tuning(DefenderSpeed2_Normal, card.rarity) -
                              Tuning(DefenderSpeed3_Normal, card.rarity);
  // Skill values are percentages: 5 makes the factor 1.05. It scales the whole speed, not just the
  // part that comes from agility.
  const float skill = 1 + 0.01f * card.GetSkillStat(SkillEffectType::SkEfBatter_Bf_DefRunSpeedUp_Ratio);
  fielder.speed =
      ConditionFactor(ConditionDefenderSpeed1, ConditionDefenderSpeed2) * (metresASecond * skill) * StepSeconds;
}

float OverheadDecrease(float diffAngle, int defenceStat) {
  using enum GMDefence;
  if (diffAngle <= 0) return 0;
  const float byGlove =
      Common::Sin(Tuning(OverHeadDefenderSpeedRev1) * float(defenceStat)) * Tuning(OverHeadDefenderSpeedRev2);
  // At 30 degrees half of OverHeadDefenderSpeedRatio enters, at 90 all of it. StepSeconds brings
  // the loss to the unit of the fielder's speed.
  return (Common::Sin(diffAngle) * Tuning(OverHeadDefenderSpeedRatio) + byGlove - Tuning(OverHeadDefenderSpeedRev3)) *
         StepSeconds;
}

int GetFielderWaitFrame(const FieldPlayer& fielder) {
  using enum GMDefence;
  const UserPlayerData& card = *fielder.card;
  // The two skills pull against each other: 10 up and 4 down give 1.06. They scale the card's
  // delay, but not the extra time after a critical hit.
  const float skills = 1 + 0.01f * card.GetSkillStat(SkillEffectType::SkEfBatter_Df_DefMoveDelaytimeUp_Ratio) -
                       0.01f * card.GetSkillStat(SkillEffectType::SkEfBatter_Bf_DefMoveDelaytimeDown_Ratio);
  float seconds =
      Tuning(IsOutfielder(fielder.part) ? OfDefenderMoveDelay_Normal : IfDefenderMoveDelay_Normal, card.rarity) *
      skills;
  if (WasHitCritically()) seconds += Tuning(DefenderMoveDelay_CriticalHit);
  return Common::RoundToInt(seconds * StepsPerSecond);
}

int GetMissCatchDelayFrame(const FieldPlayer& fielder) {
  using enum GMDefence;
  const UserPlayerData& card = *fielder.card;
  const float curve =
      Common::Sin(Tuning(CatchErrorDelayTimeDrop1_Normal, card.rarity) * float(card.GetStat(StatusType::Agility)));
  const float share = curve * Tuning(CatchErrorDelayTimeDrop2_Normal, card.rarity) +
                      Tuning(CatchErrorDelayTimeDrop3_Normal, card.rarity);
  // The seconds are cut to a whole number before they become steps: 1.8 gives the steps of one
  // second, and less than 1 gives no delay.
  return Trunc(Tuning(CatchErrorDelayTime_Normal, card.rarity) * share) * StepsPerSecond;
}

bool GetHitBallCatchMiss(const FieldPlayer& fielder, CatchDifficulty difficulty) {
  using enum GMDefence;
  // Indexed by CatchDifficulty, so the order here must stay that of the enum.
  static constexpr GMDefence Rates[] = {Hball_NorCatchErrorProbability_Normal, Hball_DynaCatchErrorProbability_Normal,
                                        Hball_JumpCatchErrorProbability_Normal, Hball_SlidCatchErrorProbability_Normal,
                                        Hball_DivCatchErrorProbability_Normal};
  const float chance = ErrorChance(*fielder.card, Rates[static_cast<size_t>(difficulty)], StatusType::Defence);
  // The addition for a critical hit comes before the cut to whole percents and is the same for
  // every card.
  return DrawWholePercent(chance + (WasHitCritically() ? Tuning(ErrorProbabilityUp_CritcalHit) : 0));
}

bool GetThrowBallCatchMiss(const FieldPlayer& receiver) {
  return DrawWholePercent(
      ErrorChance(*receiver.card, GMDefence::ThrowBallCatchErrorProbability_Normal, StatusType::Defence));
}

bool GetThrowerMiss(const FieldPlayer& thrower) {
  if (!thrower.card->NoneMatchPosion(thrower.part)) return false;
  // All or nothing: from a half on, every such throw is wild.
  const float chance = ErrorChance(*thrower.card, GMDefence::ThrowBallErrorProbability_Normal, StatusType::Throwing);
  // Rounding comes before the factor of 100: 0.4 becomes 0 percent and 0.6 becomes 100.
  return Game().GetRandomRatio(float(Common::RoundToInt(chance) * 100));
}

}  // namespace Fielding
