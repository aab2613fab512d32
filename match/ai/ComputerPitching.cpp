// The computer's pitch: its kind, its place, how well it is released, and its speed.
#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/ai/InGameAIManager.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/pitch/Pitcher.h"
#include "model/cards/UserPitcherData.h"
#include "tables/TableManager.h"
#include "tables/match/BotTables.h"

namespace {

// The chances of a release better than a plain one.
struct ReleaseChances {
  float critical, perfect;
};

bool KeepsHisGrip(const Pitcher& pitcher, BotDifficulty level) {
  const float control = pitcher.Control();
  const float chance =
      Tuning(GMAi::AiPitchingSuccessRate2) * control / (Tuning(GMAi::AiPitchingSuccessRate1_VeryEasy, level) + control);
  return InGameRandom::CheckRate(std::min(chance, Tuning(GMAi::AiPitchingSuccessRate3)), 1);
}

int ChooseKind(const UserPitcherData& card, int last) {
  if (last > 0 && InGameRandom::CheckRate(Tuning(GMAi::AiPitchingReselectBallKind), 1)) return last;
  std::vector<int> others;
  for (int order = 0; order < card.GetPitchingBallTypeCount(); ++order) {
    const int kind = card.GetBallTypeIDFromOrder(order, false);
    if (kind != last && Game().AllowsPitch(*Tables().pitchingBallTable[kind])) others.push_back(kind);
  }
  return others.empty() ? last : others[Common::Rand(0, int(others.size()))];
}

bool GoesForStrike(const Pitcher& pitcher, BotDifficulty level) {
  // The better his control, the more he dares to make the batter chase.
  const float daring = Tuning(GMAi::AiPitchingStrikeRate1) * pitcher.Control() - Tuning(GMAi::AiPitchingStrikeRate2);
  return InGameRandom::CheckRate(1 - daring / (Tuning(GMAi::AiPitchingStrikeRate3_VeryEasy, level) + daring), 1);
}

ReleaseChances ChancesByStuff(float stuff, BotDifficulty level) {
  const auto chance = [&](GMAi halfway, GMAi most, GMAi less) {
    return Common::Floor(Tuning(most) * stuff / (Tuning(halfway, level) + stuff), 4) - Tuning(less);
  };
  return {chance(GMAi::AiPitchingCriticalDecision1_VeryEasy, GMAi::AiPitchingCriticalDecision2,
                 GMAi::AiPitchingCriticalDecision3),
          chance(GMAi::AiPitchingPerfectDecision1_VeryEasy, GMAi::AiPitchingPerfectDecision2,
                 GMAi::AiPitchingPerfectDecision3)};
}

ReleaseChances AimAtCell(Pitcher& pitcher, BotDifficulty level) {
  const bool strike = GoesForStrike(pitcher, level);
  const float cellRoll = Common::Rand(0.0f, 1.0f);
  const int stuff = Trunc(pitcher.BallPower());
  const ReleaseChances usual = ChancesByStuff(pitcher.BallPower(), level);
  if (strike) {
    pitcher.GetArrivePosFromTypeInStrike(Tables().botPitchingStZoneStrikeTable.GetRandomZoneId(stuff, cellRoll));
    return usual;
  }
  const int cell = Tables().botPitchingStZoneBallTable.GetRandomZoneId(stuff, cellRoll);
  pitcher.GetArrivePosFromTypeToBall(cell);
  // A plain release always finds the zone, so one that is meant for the middle of an edge is never plain.
  const float perfect = Tuning(GMAi::AiPitchingBallSpotOddNumberZone);
  return {cell % 2 == 1 ? 1 - perfect : usual.critical, perfect};
}

void Release(Pitcher& pitcher, ReleaseChances chances, float roll) {
  PitchingTiming& grade = ThePitch().PitchTiming;
  if (roll <= chances.critical) {
    grade = PitchingTiming::Critical;
    pitcher.SetPitching_Critical();
  } else if (roll <= chances.critical + chances.perfect) {
    grade = PitchingTiming::Perfect;
    pitcher.SetPitching_Perfect();
  } else {
    grade = PitchingTiming::Pitching;
  }
}

// Where it stops the gauge: toward speed for a fastball, and toward break for the others.
float StopGauge(float stuff, BotDifficulty level) {
  if (ThePitch().IsFastball()) {
    const float lean =
        Tuning(GMAi::AiPitchingGaugeFestballPARatio_Min2) + Tuning(GMAi::AiPitchingGaugeFestballPARatio_Min1) * stuff;
    return Common::Rand(lean / (Tuning(GMAi::AiPitchingGaugeFestballPARatio_Min3_VeryEasy, level) + lean),
                        Tuning(GMAi::AiPitchingGaugeFestballPARatio_Max));
  }
  const float lean = Tuning(GMAi::AiPitchingGaugeBreakingballPARatio_Min1) -
                     Tuning(GMAi::AiPitchingGaugeBreakingballPARatio_Min2) * stuff;
  return Common::Rand(lean / (Tuning(GMAi::AiPitchingGaugeBreakingballPARatio_Min3_VeryEasy, level) + lean),
                      Tuning(GMAi::AiPitchingGaugeBreakingballPARatio_Max));
}

// An easy opponent takes something off his pitches.
void EaseOff(Pitcher& pitcher, BotDifficulty level) {
  const float arm =
      Tuning(GMAi::AiPitchingDifficultyControl1) * float(pitcher.pitcherData->GetStat(StatusType::BallVelocity));
  const float whole = Tuning(GMAi::AiPitchingDifficultyControl3_VeryEasy, level) + arm -
                      Tuning(GMAi::AiPitchingDifficultyControl2) * arm;
  pitcher.BallSpeed = Trunc(float(pitcher.BallSpeed) * arm / whole);
}

}  // namespace

void InGameAIManager::AIPitchingSet() {
  const BotDifficulty level = GetAiDifficulty(false);
  Pitcher& pitcher = *InGame().pitcher;
  CurrentPitch& pitch = ThePitch();
  pitch.ballData = {};
  if (!KeepsHisGrip(pitcher, level)) {
    InGame().SetMissBall();
    pitcher.SetPitching_Bad();
    pitcher.SetBallSpeed();
    pitcher.SetAngleUp();
    return;
  }

  pitch.ballData = Tables().pitchingBallTable[ChooseKind(*pitcher.pitcherData, repeatBall.last)];
  const float releaseRoll = Common::Rand(0.0f, 1.0f);
  const ReleaseChances chances = AimAtCell(pitcher, level);
  pitch.timingRate = StopGauge(pitcher.BallPower(), level);  // What a good release adds depends on it.
  Release(pitcher, chances, releaseRoll);
  pitcher.SetPitching_Pitching();
  pitcher.SetBallSpeed();
  pitcher.SetAngleUp();
  EaseOff(pitcher, level);
  repeatBall.last = pitch.ballData->PitchingBallId;
}
