// The plays on a runner alone: the steal, and the pick-off.
#include "core/common/Shapes.h"
#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/Catching.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Placement.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/ThrowModel.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "tables/SysMessageTable.h"

namespace {

// Flags the runner on that base and those next to him without a gap, in that direction.
void FlagChain(int base, int direction, bool steals) {
  for (int slot; (slot = Runners().GetRunnerCurrentBase(base)) >= 0; base += direction)
    Runners()[slot].stealFlag = steals;
}

// A pick-off draws no lot. Each runner is put so far off his base that it ends as his intention deserves.
void PlaceForPickOff(STRunner& runner, int stepsOfTheThrow) {
  constexpr int BackInTime = 10, CaughtLeaning = 15, StepsOfSurprise = 20;
  constexpr float SpeedOfFlight = 0.18f;

  BaseRunning::SetRunnerSpeed(runner);
  int stepsOffBase = stepsOfTheThrow - BackInTime;
  if (runner.stealFlag && runner.targetBase < runner.currentBase) {
    runner.m_speed = SpeedOfFlight;
    stepsOffBase = stepsOfTheThrow - CaughtLeaning;
  } else if (runner.stealFlag) {
    stepsOffBase = stepsOfTheThrow + CaughtLeaning;
  }
  runner.waitFrame = runner.stealFlag ? StepsOfSurprise : 0;
  runner.pos = BaseRunning::GetRunnerDisPos(runner.currentBase, runner.m_speed * float(stepsOffBase));
  BaseRunning::SetRunnerPos(runner);
}

int StepsOfPickOffThrow(const FieldPlayer& pitcher, int base) {
  return Fielding::GetBallFrame(pitcher, Common::DistanceXZ(pitcher.pos, Fielding::FielderBasePos(base))) +
         pitcher.ani->GetAniBeforeFrame(FielderThrowType::Infielder);
}

void SendBaseClick(int base) { Battle().SendClickBase(Zez::Base(base), Game().m_data.m_myHomeAway); }

}  // namespace

void DefenceManager::BeginPlayOnRunner(Status status, DefencePosition thrower) {
  constexpr Vec3 AtTheShoulder{0, 1.5f, 0};
  m_fielder->catchFlow.clear();
  m_status = status;
  InGame().SetState(InGameController::State::DefenseView);
  ThePlay().m_relayerWho = DefencePosition::NONE;
  ThePlay().m_bFoul = false;
  m_fielder->SetAllNoneJob();
  m_fielder->SetAllFielderPos();

  FieldPlayer& holder = (*m_fielder)[thrower];
  m_hittingBall->SetAtRest(holder.pos + AtTheShoulder);
  m_hittingBall->CreateBall(0, false);
  Fielding::CatchBall(holder);
}

// Whoever reads the runners takes the last for the batter.
void DefenceManager::AddBatterAsPlaceholder() {
  AddBatterAsRunner();
  m_runner->SetRunner();
  m_runner->Last().deleteFlag = true;
}

// The steal.

bool DefenceManager::CheckBaseSteal(int base) const {
  return std::ranges::any_of(m_runner->All(),
                             [base](const STRunner& runner) { return runner.currentBase == base && runner.stealFlag; });
}

void DefenceManager::ClickStealRunner(int base) {
  if (IsRunnerBeingPlayed()) return;
  if (IsRealTime()) {
    SendBaseClick(base);
  } else {
    StealRunner(base);
  }
}

// Nobody can go while the man ahead of him stays.
void DefenceManager::StealRunner(int base) {
  constexpr int Ahead = -1, Behind = 1;
  if (CheckBaseSteal(base)) {
    FlagChain(base, Behind, false);
  } else {
    FlagChain(base, Ahead, true);
  }
}

bool DefenceManager::Steal() {
  using State = InGameController::State;
  const State view = InGame().m_state;
  if (view == State::None || view == State::DefenseView || view == State::TeamPreview) return false;
  if (EndsTheHalf(ThePlay().m_sceneChangeType)) return false;
  if (m_status == Status::BaseOnBalls || m_status == Status::HitByPitched) return false;
  if (std::ranges::none_of(m_runner->All(), &STRunner::stealFlag)) return false;
  Cameras().CameraSet(VirCamType::Effect_Steal);
  StealProc();
  return true;
}

void DefenceManager::StealProc() {
  constexpr int StepsOfDucking = 30;
  BeginPlayOnRunner(Status::Steal, DefencePosition::C);
  AddBatterAsPlaceholder();
  m_runner->SetTargetBase();
  ThePlay().m_state = FielderState::Catching;
  m_fielder->SetState(FielderState::Throwing);
  Fielding::BaseTagCheck2((*m_fielder)[DefencePosition::C]);

  FieldPlayer& pitcher = (*m_fielder)[DefencePosition::P];
  if (ThePlay().m_throwBase == SecondBase) {
    m_fielder->SetJob(DefencePosition::P, FielderJob::Shunner);
    pitcher.waitFrame = StepsOfDucking;
  } else {
    pitcher.startPos = pitcher.pos;
  }
}

// The pick-off.

void DefenceManager::ClickPickOff(int base) {
  constexpr float NoticeSeconds = 1;
  if (IsRunnerBeingPlayed()) return;
  if (Game().m_data.m_pickOffCount >= Trunc(Tuning(GMRunning::PickoffthrowLimitNumber)))
    return UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Ingame_PickoffLimit), NoticeSeconds);
  if (IsRealTime()) {
    SendBaseClick(base);
  } else {
    PickOff(base);
  }
}

void DefenceManager::PickOff(int base) {
  constexpr float ThrowFade = 0.2f;
  const int target = m_runner->GetRunnerCurrentBase(base);
  // A click that a battle server relays may come twice, or after the ball has been hit.
  if (target < 0 || m_status != Status::None || !InGame().IsAtThePlate()) return;
  Cameras().CameraSet(VirCamType::Effect_PickOff);
  BeginPlayOnRunner(Status::PickOff, DefencePosition::P);
  ++Game().m_data.m_pickOffCount;

  FieldPlayer& pitcher = (*m_fielder)[DefencePosition::P];
  ThePlay().m_throwBase = base;
  m_fielder->SetJob(DefencePosition::P, FielderJob::Thrower);
  for (int covered : {HomePlate, FirstBase, SecondBase, ThirdBase}) Fielding::SetBaseCoverJob2(covered);
  ThePlay().m_throwTargetRunner = target;
  Fielding::SetThrowBall(pitcher.pos, Fielding::FielderBasePos(base), pitcher, Fielding::ReceiverAt(base));

  AddBatterAsPlaceholder();
  ThePlay().m_state = FielderState::Catching;
  m_runner->SetTargetBase();
  m_fielder->SetState(FielderState::Throwing);
  Fielding::PlayAnimThrow(pitcher, FielderThrowType::Infielder, ThrowFade);

  const int stepsOfTheThrow = StepsOfPickOffThrow(pitcher, base);
  for (STRunner& runner : m_runner->All().first(m_runner->Count() - 1)) PlaceForPickOff(runner, stepsOfTheThrow);
}
