#include "match/lesson/Simulation.h"

#include "core/common/Chance.h"
#include "engine/base/Format.h"
#include "match/Match.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTable.h"

namespace {

using HitResult = Simulation::HitResult;

// `curve` is the first of two numbers: the stat that adds half of the second.
bool Succeeds(float usual, GMType curve, float stat) {
  return Common::RandRatio((usual + Tuning(curve + 1) * stat / (Tuning(curve) + std::fabs(stat))) * 100);
}

// A family is the usual chance and its curve.
bool Succeeds(GMType family, float stat) { return Succeeds(Tuning(family), family + 1, stat); }

// A side that is far ahead takes it easy.
bool IsRunningAway() {
  const HomeAway side = Game().GetHomeAwayAttack();
  const int lead = Game().GetTeamScore(side) - Game().GetTeamScore(OtherSide(side));
  const int inning = Game().GetNowInning() + 1;
  return (inning >= 6 && lead >= 7) || (inning >= 4 && lead >= 10);
}

HitResult DrawHit(const UserBatterData& batter) {
  const auto power = float(batter.GetStat(StatusType::Power, E_STATFLAG::BASE));
  if (Succeeds(GMType::SimulHomerunRate_Default, power)) return HitResult::HR;
  const float reach = 1.5f * power + float(batter.GetStat(StatusType::Agility, E_STATFLAG::BASE));
  if (Succeeds(GMType::SimulTripleRate_Default, reach)) return HitResult::H3b;
  return Succeeds(GMType::SimulDoubleRate_Default, reach) ? HitResult::H2b : HitResult::H1b;
}

HitResult DrawOut(const UserPitcherData& pitcher) {
  const auto stat = [&](StatusType kind) { return float(pitcher.GetStat(kind, E_STATFLAG::BASE)); };
  if (Succeeds(GMType::SimulStrikeOutRate_Default, stat(StatusType::BallPower))) return HitResult::K;
  const bool isGrounder = Succeeds(GMType::SimulGroundBallRate_Default, stat(StatusType::BallAngle));
  return isGrounder ? HitResult::GroundBall : HitResult::Fly;
}

}  // namespace

HitResult Simulation::CalcSimulation() {
  const UserBatterData& batter = *Game().GetNowHitter();
  const UserPitcherData& pitcher = *Game().GetNowPitcher();
  const GMType usual = IsRunningAway() ? GMType::SimulHitOut_Default_ColdRule : GMType::SimulHitOut_Default;
  const bool isHit = Succeeds(Tuning(usual), GMType::SimulHitOut_1, float(batter.OVR() - pitcher.OVR()));
  return isHit ? DrawHit(batter) : DrawOut(pitcher);
}

Simulation::Status Simulation::ProcHitResult(HitResult result) {
  using enum SysMessageType;
  texts.clear();
  if (result <= HitResult::HR) {
    Advance(+result + 1);
  } else if (result <= HitResult::Fly) {
    PutOut(result);
  }
  Game().AddBatterIdx();

  const bool isWon = BringRunnersHome(result == HitResult::HR);
  std::erase_if(simulationRunners, [](const SimulationRunner& runner) { return runner.currentBase <= HomePlate; });
  if (isWon) {
    Say(PrivateLessons_Broadcast_End);
    return Status::GameEnd;
  }
  if (!Game().m_data.IsHalfOver()) return Status::NextBatter;

  Game().AddRotation();
  if (Game().IsEndGameRotation(Game().m_data.m_rotationCount)) return Status::GameEnd;
  Say(PrivateLessons_Broadcast_Change);
  simulationRunners.clear();
  return Status::AttackRotation;
}

void Simulation::Say(SysMessageType line) { texts.push_back(TextOf(line)); }

void Simulation::PutOut(HitResult result) {
  using enum SysMessageType;
  Game().AddOut();
  if (result == HitResult::K) return Say(PrivateLessons_Broadcast_StrikeOut);
  Say(result == HitResult::Fly ? PrivateLessons_Broadcast_Fly : PrivateLessons_Broadcast_Bound);
  Say(PrivateLessons_Broadcast_BatterRunnerOut);
  if (result != HitResult::Fly || Game().m_data.IsHalfOver()) return;
  for (SimulationRunner& runner : simulationRunners) {
    if (runner.currentBase == ThirdBase) runner = {HomePlate, ThirdBase, runner.hitNum};
  }
}

void Simulation::Advance(int bases) {
  for (SimulationRunner& runner : simulationRunners) {
    runner.startBase = runner.currentBase;
    runner.currentBase -= bases;
  }
  simulationRunners.push_back({BattersBox - bases, NoBase, Game().GetNowHitterIndex()});
  Say(SysMessageType::PrivateLessons_Broadcast_Single + (bases - 1));
}

// True when that wins the match. The winning run is then the last, unless the ball has left the park.
bool Simulation::BringRunnersHome(bool isHomeRun) {
  using enum SysMessageType;
  for (const SimulationRunner& runner : simulationRunners) {
    if (runner.currentBase > HomePlate) continue;
    Game().AddScore(1);
    if (runner.startBase == NoBase) {
      Say(PrivateLessons_Broadcast_BatterHomeIn);
    } else {
      texts.push_back(Format(TextOf(PrivateLessons_Broadcast_RunnerHomeIn), BaseCount - runner.startBase));
    }
    if (!isHomeRun && Game().IsEndGameAddScore()) return true;
  }
  return isHomeRun && Game().IsEndGameAddScore();
}

int Simulation::GetRunner(int base) const {
  const auto found = std::ranges::find(simulationRunners, base, &SimulationRunner::currentBase);
  return found == simulationRunners.end() ? -1 : found->hitNum;
}
