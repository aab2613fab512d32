// Where the runners go. The fielders work out by how many steps each would beat the ball to each base, his margin, and
// have the targets chosen anew whenever that changes.
#include "core/common/Shapes.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/ThrowModel.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace {

using Status = DefenceManager::Status;

constexpr int FoulBallWait = 20;  // Steps for which the batter watches it.

bool HasTwoOuts() { return Game().m_data.OutsToGo() <= 1; }

// Nobody has got to the batted ball yet.
bool IsBeingChased() {
  const FielderData& defence = ThePlay();
  return defence.m_state == FielderState::Catching && defence.m_tempState == FielderState::None;
}

bool WillBeCaught(const stCatchAniInfo& plan) { return plan.cbFrame <= TheFlight().m_boundFrame; }

void SetOff(STRunner& runner) {
  if (!runner.IsUnderWay()) runner.SetState(RunnerState::Running);
}

void TurnBack(STRunner& runner, int base) {
  runner.SetState(RunnerState::FlyOutReturnBase);
  runner.targetBase = base;
  BaseRunning::SetTargetAngle(runner, BaseRunning::RunnerBasePos(base));
}

// Plays without a batted ball.

void SendOnSteal(std::span<STRunner> runners, int basesOfThief) {
  for (STRunner& runner : runners) {
    if (runner.startBase == BattersBox) {
      runner.targetBase = runner.currentBase = BattersBox;
      continue;
    }
    if (runner.stealFlag) {
      runner.targetBase = runner.startBase - basesOfThief;
    } else if (Defence().m_status == Status::Steal) {
      runner.targetBase = runner.startBase;
    }
    if (!runner.deleteFlag && runner.state != RunnerState::AddRunning) SetOff(runner);
  }
}

// Only those move whom the batter forces.
void SendOnWalk(std::span<STRunner> runners) {
  for (int slot = 0; slot < std::ssize(runners); ++slot) {
    STRunner& runner = runners[slot];
    const bool isForced = IsForcedTo(runner.startBase - 1, int(runners.size()) - slot);
    runner.targetBase = isForced ? runner.startBase - 1 : runner.startBase;
    runner.SetState(isForced ? RunnerState::HBPRunning : RunnerState::WalkingBase);
  }
}

// Batted balls that decide it themselves.

void AwardBases(std::span<STRunner> runners, int bases) {
  for (STRunner& runner : runners) {
    runner.targetBase = std::max<int>(runner.startBase - bases, HomePlate);
    SetOff(runner);
  }
}

void WaitOnFoul(std::span<STRunner> runners) {
  const bool mayBeCaught = WillBeCaught(Fielders().CheckCatchInfo());
  for (STRunner& runner : runners) runner.SetState(mayBeCaught ? RunnerState::FlyOutReturnBase : RunnerState::None);
  runners.back().waitFrame = FoulBallWait;
}

// A ball in play: each runner's own choice.

// The base that he must at least go for.
int LeastAdvance(const STRunner& runner) {
  int least = runner.currentBase;
  if (runner.startBase == BattersBox) {
    least = FirstBase;
  } else if (HasTwoOuts() && Runners().IsHitRun() && IsBeingChased()) {
    least = runner.startBase - 1;
  } else if (runner.stealFlag && Defence().m_status == Status::Hitting) {
    least = Fielders().IsFlyOut() ? runner.startBase - 1 : runner.startBase;
  }
  return std::min(least, runner.currentBase);
}

// The margin that he asks for. While the ball is far away he counts on a poor throw.
int WantedMargin(const STRunner& runner) {
  const FielderData& defence = ThePlay();
  const DefencePosition holder = defence.m_ballWho;
  int margin = 5;
  if (holder == DefencePosition::NONE) {
    margin = IsOutfielder(Fielders().CheckCatchInfo().def) ? -15 : -5;
  } else if (IsOutfielder(holder)) {
    margin = defence.m_bFlyOut && runner.currentBase == ThirdBase ? -20 : -5;
  }
  const bool isRelay = holder != DefencePosition::NONE && holder == defence.m_relayerWho;
  return isRelay ? margin - 15 : margin;
}

void ChooseTarget(STRunner& runner) {
  const int least = LeastAdvance(runner), wanted = WantedMargin(runner);
  for (int base = HomePlate; base <= least; ++base) {
    if (runner.baseArriveRemindFrame[base] <= wanted) continue;
    if (base > runner.targetBase && base >= runner.currentBase) runner.SetState(RunnerState::OverRunReturnBreaking);
    runner.targetBase = base;
    break;
  }
  runner.targetBase = std::min(runner.targetBase, least);
}

// No two of them may make for one base: the follower holds up, and if he cannot, the leader must go on.
void KeepApart(std::span<STRunner> runners) {
  for (size_t i = 1; i < runners.size(); ++i) {
    const STRunner& leader = runners[i - 1];
    STRunner& follower = runners[i];
    if (!follower.IsLive() || !leader.IsLive() || follower.targetBase > SecondBase) continue;
    if (leader.targetBase != HomePlate && leader.targetBase >= follower.targetBase)
      follower.targetBase = std::min({leader.targetBase + 1, follower.currentBase, int(FirstBase)});
  }
  const STRunner* follower = nullptr;
  for (size_t i = runners.size(); i-- > 0;) {
    STRunner& leader = runners[i];
    if (leader.outFlag) continue;
    if (follower && leader.targetBase >= follower->targetBase) {
      leader.targetBase = std::max<int>(follower->targetBase - 1, HomePlate);
      if (leader.targetBase < leader.currentBase && leader.state == RunnerState::OverRunReturnBreaking)
        leader.SetState(RunnerState::Running);
    }
    follower = &leader;
  }
}

// A ball in play: how each gets going.

bool IsCatchableFly(const stCatchAniInfo& plan) {
  const FielderData& defence = ThePlay();
  return defence.m_ballWho == DefencePosition::NONE && defence.m_state == FielderState::Catching &&
         Defence().m_status == Status::Hitting && !HasTwoOuts() && plan.Exists() && WillBeCaught(plan);
}

// From first he goes as far as he can still get back from.
void GoHalfWay(STRunner& runner, const stCatchAniInfo& plan) {
  constexpr int Reserve = 20;
  constexpr float Caution = 0.7f, Furthest = 10;
  const float distance = Common::DistanceXZ(plan.cbPos, BaseRunning::RunnerBasePos(FirstBase));
  const int throwFrames = Fielding::GetBallFrame(Fielders()[plan.def], distance);
  runner.baseLeadingDis = std::min(runner.m_speed * float(std::max(throwFrames - Reserve, 0)) * Caution, Furthest);
  runner.baseLeadingPos = BaseRunning::GetRunnerDisPos(FirstBase, runner.baseLeadingDis);
  BaseRunning::SetTargetAngle(runner, runner.baseLeadingPos);
  runner.SetState(RunnerState::FlyOutBaseLeading);
  runner.targetBase = SecondBase;
}

void PlayTheFly(STRunner& runner, const stCatchAniInfo& plan) {
  constexpr float WaitsForIt = -5;  // Metres that the fielder has to spare.
  if (runner.startBase == BattersBox) {
    SetOff(runner);
    runner.targetBase = FirstBase;
    return BaseRunning::SetTargetAngle(runner, BaseRunning::RunnerBasePos(FirstBase));
  }
  const bool isSure = (IsOutfielder(plan.def) && plan.dis < WaitsForIt) || TheFlight().m_bFoulAngle ||
                      Fielders()[plan.def].job == FielderJob::NormalCatcher;
  if (runner.startBase == FirstBase && !isSure) {
    GoHalfWay(runner, plan);
  } else {
    TurnBack(runner, runner.startBase);
  }
}

void GetGoing(STRunner& runner, bool isPushed) {
  using enum RunnerState;
  if (runner.onBase != NoBase && runner.targetBase == runner.currentBase) return;
  if (runner.state == RunningBaseLeading && runner.targetBase >= runner.currentBase) return;
  if (isPushed || (IsBeingChased() && Defence().m_status == Status::Hitting)) return SetOff(runner);

  if (runner.state == FlyOutBaseLeading || runner.state == FlyOutReturnBase) {
    TurnBack(runner, ThePlay().m_bFlyOut ? runner.startBase : runner.currentBase);
  } else if (runner.state == OverRunReturnBase || runner.state == OverRunReturnBreaking) {
    runner.targetBase = runner.currentBase;
  } else {
    SetOff(runner);
  }
}

// Somebody behind him wants the base that he has.
bool IsPushed(std::span<const STRunner> runners, size_t slot) {
  const auto wantsIt = [&](const STRunner& other) {
    return other.IsLive() && other.targetBase <= runners[slot].currentBase;
  };
  return !ThePlay().m_bFlyOut && std::ranges::any_of(runners.subspan(slot + 1), wantsIt);
}

void SendOnBallInPlay(std::span<STRunner> runners) {
  for (STRunner& runner : runners) {
    if (runner.IsLive()) ChooseTarget(runner);
  }
  KeepApart(runners);

  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  const bool isFly = IsCatchableFly(plan);
  for (size_t slot = 0; slot < runners.size(); ++slot) {
    STRunner& runner = runners[slot];
    if (!runner.IsLive()) continue;
    if (!isFly) {
      GetGoing(runner, IsPushed(runners, slot));
    } else if (runner.onBase == NoBase) {
      PlayTheFly(runner, plan);
    }
  }
}

}  // namespace

// They also run on a ball that starts fair, or nearly so, and only goes foul later.
bool Runner::IsHitRun() const {
  const BallData& ball = TheFlight();
  return !ball.m_bFoulAngle || (ball.m_startAngleX >= 40 && ball.m_startAngleX <= 140);
}

void Runner::SetTargetBase() {
  constexpr size_t HandsOfAPickOff = 2;  // Once a third fielder has had the ball, it is a play like any other.
  const Status status = Defence().m_status;
  const FENCERELSULT fence = status == Status::Hitting ? TheFlight().m_ballCheckResult : FENCERELSULT::None;

  if (status == Status::PickOff && Fielders().catchFlow.size() <= HandsOfAPickOff) {
    // A lone thief dives back. Two go on.
    SendOnSteal(All(), std::ranges::count_if(All(), &STRunner::stealFlag) > 1 ? 1 : 0);
  } else if (status == Status::Steal && ThePlay().m_baseCoverMissCount == 0) {
    SendOnSteal(All(), 1);
  } else if (fence == FENCERELSULT::HomeRun) {
    AwardBases(All(), BaseCount);
  } else if (fence == FENCERELSULT::GroundRuleDouble) {
    AwardBases(All(), 2);
  } else if (status == Status::BaseOnBalls || status == Status::HitByPitched) {
    SendOnWalk(All());
  } else if (status == Status::Hitting && !IsHitRun() && IsBeingChased()) {
    WaitOnFoul(All());
  } else {
    SendOnBallInPlay(All());
  }
  for (STRunner& runner : All()) BaseRunning::SetNextBase(runner);
}

// Those who wait on their bases may tag up, when the targets are next chosen.
void Runner::SetFlyOutTargetBase() {
  for (STRunner& runner : All()) {
    if (!runner.IsLive()) continue;
    runner.onBase = NoBase;
    if (runner.state == RunnerState::UnderBaseWaiting) continue;
    runner.SetState(RunnerState::FlyOutReturnBase);
    runner.targetBase = runner.startBase;
    BaseRunning::SetNextBase(runner);
  }
}
