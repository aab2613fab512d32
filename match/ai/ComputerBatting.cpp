// The computer's swing is not timed or aimed: it draws whether it swings, whether it connects, and where the ball goes.
#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/ai/InGameAIManager.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "tables/TableManager.h"
#include "tables/match/BotTables.h"

namespace {

using Hitting::Outcome;

// Directions, as a launch counts them. Each field is a third of the fair ground.
constexpr int RightField = 45, MiddleField = 75, LeftField = 105, FieldWidth = 30;
constexpr int FoulToRight = 40, FoulToLeft = 135, FoulWidth = 5;

float BattersStat(StatusType stat) { return float(InGame().batter->batterData->GetStat(stat)); }
float Between(GMAi least, GMAi most) { return Common::Rand(Tuning(least), Tuning(most)); }
int Among(int first, int width) { return Common::Rand(first, first + width + 1); }
bool Toss() { return Common::RandRatio(50); }

// What seeing the same thing so many times in a row adds.
float Familiarity(int inARow, GMAi each, GMAi less) {
  return inARow >= 2 ? Tuning(each) * float(inARow) - Tuning(less) : 0;
}

// A newcomer to the league is spared hard contact.
bool AI_EasyCheck() {
  const UserData& user = *UserData::Instance();
  return IsRealTime() && user.CurrentTrophy < user.EasyBotTrophy;
}

bool KeepsItFair(BotDifficulty level) {
  const float contact = BattersStat(StatusType::Contact);
  const float degrees = Tuning(GMAi::AiHitProbConstant1) * contact +
                        Tuning(GMAi::AiHitProbConstant3) * (Tuning(GMAi::AiHitProbConstant2) - contact);
  return InGameRandom::CheckRate(Tuning(GMAi::AiHitProbConstant4_VeryEasy, level) * Hitting::Sine(degrees), 1);
}

HitSpot DrawGrade(BotDifficulty level) {
  const float power = BattersStat(StatusType::Power);
  const float gift = ThePitch().IsBadlyThrown() ? Tuning(GMAi::AiMissThrowBenefit) : 1;
  const auto chance = [&](GMAi most, GMAi halfway) {
    return gift * Tuning(most) * power / (Tuning(halfway, level) + power);
  };
  const float critical = chance(GMAi::AiBattingDecision4, GMAi::AiBattingDecision3_VeryEasy);
  const float perfect = chance(GMAi::AiBattingDecision2, GMAi::AiBattingDecision1_VeryEasy);
  const float roll = Common::Rand(0.0f, 1.0f);
  if (AI_EasyCheck()) return HitSpot::Good;
  return roll <= critical ? HitSpot::Critical : roll <= perfect + critical ? HitSpot::Perfect : HitSpot::Good;
}

// Of three outcomes, the chances of the outer two. Favouring one costs each of the others half as much.
struct Thirds {
  void FavourFirst(float by) { *this = {first + by, last - by / 2}; }
  void FavourLast(float by) { *this = {first - by / 2, last + by}; }
  template <class T>
  T Draw(T ifFirst, T ifMiddle, T ifLast) const {
    const float roll = Common::Rand(0.0f, 1.0f);
    return roll <= first ? ifFirst : roll <= last + first ? ifLast : ifMiddle;
  }

  float first, last;
};

// A high pitch is more often lifted, and a low one beaten down.
int OrdinaryHeight(BotDifficulty level) {
  const float sine = Hitting::Sine(Tuning(GMAi::AiHitHeightDegreeRev2) * BattersStat(StatusType::Contact));
  const float skill =
      Common::Floor(Tuning(GMAi::AiHitHeightDegreeRev1) * sine - Tuning(GMAi::AiHitHeightDegreeRev3), 2);
  const float lowest = Tuning(GMAi::AiHitYAngle_Min) + skill * Tuning(GMAi::AiHitYAngleMinConstant);
  const float highest = Tuning(GMAi::AiHitYAngle_Max) + skill * Tuning(GMAi::AiHitYAngleMaxConstant);
  const float third = (highest - lowest) / 3;

  const auto row = Tables().botBattingAngleYTable.GetData(level);
  Thirds highOrLow{row->HighAngleYrate, row->LowAngleYrate};
  const int cell = InGame().pitcher->GetArrivePitchingZoneId();
  if (cell >= 1 && cell <= 3) highOrLow.FavourFirst(Tuning(GMAi::AiHitHighYAngleSelectRateUp));
  if (cell >= 7 && cell <= 9) highOrLow.FavourLast(Tuning(GMAi::AiHitLowYAngleSelectRateUp));
  const float from = highOrLow.Draw(highest - third, highest - 2 * third, lowest);
  return Trunc(Common::Rand(from, from + third));
}

int DrawHeight(HitSpot grade, BotDifficulty level) {
  if (grade != HitSpot::Good) return Trunc(Between(GMAi::AiHitYPerfectAngleMin, GMAi::AiHitYPerfectAngleMax));
  if (ThePitch().IsBadlyThrown()) return Trunc(Between(GMAi::AiMissThrowHitYAngle_Min, GMAi::AiMissThrowHitYAngle_Max));
  return OrdinaryHeight(level);
}

SwingTiming DrawTiming(BotDifficulty level) {
  const int speed = InGame().pitcher->BallSpeed;
  const auto row = Tables().botBattingAngleXTable.GetData(speed, level);
  Thirds earlyOrLate{row->HitTimingFastRate, row->HitTimingLateRate};
  if (float(speed) >= Tuning(GMAi::AiHitXAngle_PitchingBallSpeed_Fest))
    earlyOrLate.FavourFirst(Tuning(GMAi::AiHitFastXAngleSelectRateUp));
  if (float(speed) < Tuning(GMAi::AiHitXAngle_PitchingBallSpeed_Late))
    earlyOrLate.FavourLast(Tuning(GMAi::AiHitLateXAngleSelectRateUp));
  return earlyOrLate.Draw(SwingTiming::Fast, SwingTiming::Good, SwingTiming::Slow);
}

// A right-hander pulls an early swing there, and a left-hander pushes a late one.
bool GoesLeft(SwingTiming timing) { return (timing == SwingTiming::Fast) == InGame().batter->RightHand; }

Outcome FairBall(BotDifficulty level) {
  Outcome hit{.hitSpot = DrawGrade(level)};
  hit.launch.angleY = DrawHeight(hit.hitSpot, level);
  hit.timing = DrawTiming(level);
  const int field = hit.timing == SwingTiming::Good ? MiddleField : GoesLeft(hit.timing) ? LeftField : RightField;
  hit.launch.angleX = Among(field, FieldWidth);
  return hit;
}

Outcome FoulBall(BotDifficulty level) {
  Outcome hit{.hitSpot = HitSpot::Good};
  hit.launch.angleY = InGameRandom::CheckRate(Tuning(GMAi::AiFoulBall_RegularAngleProbability), 1)
                          ? DrawHeight(hit.hitSpot, level)
                          : Trunc(Between(GMAi::AiFoulBall_RiseAngleMin, GMAi::AiFoulBall_RiseAngleMax));
  hit.timing = Toss() ? SwingTiming::Fast : SwingTiming::Slow;
  hit.launch.angleX = Among(GoesLeft(hit.timing) ? FoulToLeft : FoulToRight, FoulWidth);
  return hit;
}

float DrawSpeed(HitSpot grade, BotDifficulty level) {
  if (grade == HitSpot::Critical) return Tuning(GMAi::AiBattingCriticalBallSpeed);
  if (grade == HitSpot::Perfect) return Tuning(GMAi::AiBattingPerfectBallSpeed);
  const float power = BattersStat(StatusType::Power);
  return Between(GMAi::AiBattedBallSpeedRan_Min, GMAi::AiBattedBallSpeedRan_Max) *
         Tuning(GMAi::AiBattedBallSpeed4_VeryEasy, level) * Tuning(GMAi::AiBattedBallSpeed1) * power /
         (Tuning(GMAi::AiBattedBallSpeed3) + Tuning(GMAi::AiBattedBallSpeed2) * power);
}

// Somewhere in that timing's band of the gauge.
int DrawGaugeReading(SwingTiming timing) {
  using namespace Hitting;
  if (timing == SwingTiming::Good) return Common::Rand(1 - OnTimeWithin, OnTimeWithin);
  if (timing == SwingTiming::Miss) {
    const int error = Common::Rand(NearestMiss, WidestMiss);
    return Toss() ? error : -error;
  }
  const int error = Common::Rand(OnTimeWithin + 1, NearestMiss);
  return timing == SwingTiming::Fast ? -error : error;
}

}  // namespace

bool InGameAIManager::AISwingSet() {
  repeatZone.Note(InGame().pitcher->GetArrivePitchingZoneId());
  repeatBall.Note(ThePitch().ballData->PitchingBallId);
  return InGameRandom::CheckRate(SwingChance(), 1);
}

float InGameAIManager::SwingChance() const {
  const BotDifficulty level = GetAiDifficulty(true);
  const float contact = BattersStat(StatusType::Contact);
  if (!InGame().strikeZone->CheckStrikeZone())
    return 1 - Tuning(GMAi::AiBallSwing2_VeryEasy, level) * contact / (Tuning(GMAi::AiBallSwing1) + contact);

  const int cell = InGame().pitcher->GetArriveStrikeZoneId();
  return Tables().botBattingStZoneSwingTable.GetZoneRate(Trunc(contact), cell) +
         Tuning(GMAi::AiStrikeSwing2_VeryEasy, level) * contact / (Tuning(GMAi::AiStrikeSwing1) + contact) +
         Familiarity(repeatZone.length, GMAi::AiRepeatZoneAddSwingProbabilty1, GMAi::AiRepeatZoneAddSwingProbabilty2) +
         Familiarity(repeatBall.length, GMAi::AiRepeatBallAddSwingProbabilty1, GMAi::AiRepeatBallAddSwingProbabilty2) +
         (ThePitch().IsBadlyThrown() ? Tuning(GMAi::AiMissThrowSwingtUp) : 0);
}

float InGameAIManager::ContactChance() const {
  const BotDifficulty level = GetAiDifficulty(true);
  const CurrentPitch& pitch = ThePitch();
  const float contact = BattersStat(StatusType::Contact);
  const float duel = Tuning(GMAi::AiSwingContact_VeryEasy, level) + contact / (InGame().pitcher->BallPower() + contact);
  const float place =
      1 + Familiarity(repeatZone.length, GMAi::AiRepeatZone_AddHitProbabilty1, GMAi::AiRepeatZone_AddHitProbabilty2);
  const float kind =
      1 + Familiarity(repeatBall.length, GMAi::AiRepeatBall_AddHitProbabilty1, GMAi::AiRepeatBall_AddHitProbabilty2);
  float release = 1;
  if (pitch.PitchTiming == PitchingTiming::Perfect)
    release = Tuning(GMAi::AiSwingContact_Disturb_ThrowPerfect_VeryEasy, level);
  if (pitch.PitchTiming == PitchingTiming::Critical)
    release = Tuning(GMAi::AiSwingContact_Disturb_ThrowCritical_VeryEasy, level);
  return (pitch.IsBadlyThrown() ? Tuning(GMAi::AiMissThrowSwingContactUp) : 0) + release * kind * place * duel;
}

Outcome InGameAIManager::AIHittingSet() const {
  const BotDifficulty level = GetAiDifficulty(true);
  Outcome outcome;
  if (InGameRandom::CheckRate(ContactChance(), 1)) {
    outcome = KeepsItFair(level) ? FairBall(level) : FoulBall(level);
    outcome.launch.speed = DrawSpeed(outcome.hitSpot, level);
  }
  outcome.timingInt = DrawGaugeReading(outcome.timing);
  return outcome;
}
