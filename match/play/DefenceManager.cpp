#include "match/play/DefenceManager.h"

#include "match/Match.h"
#include "match/actors/Referee.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/SwingModel.h"
#include "match/cameras/MainCamera.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "model/team/BattleTeamData.h"

namespace {

// The camera stays with the batter for half a second. The play then begins with the ball only so far on its way.
constexpr int StepsBeforeDefenceView = StepsPerSecond / 2;
constexpr int HeadStartOfTheBall = 10;
constexpr int StepsOfAWalk = 120;

bool IsCriticalHit() { return TheSwing().hitSpot == HitSpot::Critical; }

VirCamType ShotOfCriticalHit(float heading) {
  using enum VirCamType;
  return heading <= 80 ? Defence_CriticalRight : heading < 100 ? Defence_CriticalCenter : Defence_CriticalLeft;
}

VirCamType ShotOfHit(float heading) {
  using enum VirCamType;
  constexpr std::pair<float, VirCamType> ShotsUpTo[] = {
      {0, Defence_FoulBackRight}, {30, Defence_FoulRight}, {76, Defence_HitRight},     {106, Defence_HitCenter},
      {151, Defence_HitLeft},     {181, Defence_FoulLeft}, {270, Defence_FoulBackLeft}};
  for (const auto& [limit, shot] : ShotsUpTo) {
    if (heading < limit) return shot;
  }
  return Defence_FoulBackRight;
}

}  // namespace

SCREEN(DefenceManager, InGameMember,
  WIDGETS(m_hittingBall))

void DefenceManager::Init() {
  if (!m_runner) m_runner = New<Runner>();
  if (!m_fielder) m_fielder = New<Fielder>();
  m_runner->DeleteRunnerAll();
}

// The order decides close plays: the fielders see where the runners have got to, and the ball where it still was.
void DefenceManager::OnFixedStep() {
  if (!m_fielder) return;
  if (InGame().IsAtThePlate()) {
    m_runner->UpdateTootaRunner();
  } else if (InGame().m_state == InGameController::State::DefenseView) {
    m_runner->UpdateRunner();
    m_fielder->UpdateFielder();
  }
  m_hittingBall->Step();
  if (defenceViewStep == Clock::Current().fixedStep) HittingChangeDefenceView();
}

void DefenceManager::ViewSetting() {
  using State = InGameController::State;
  for (const Ref<SceneObject>& mate : std::exchange(greeters, {})) mate->Hide();
  if (!m_fielder) return;
  m_pitchingBallShow = false;
  defenceViewStep.reset();
  if (InGame().m_state == State::DefenseView) {
    m_fielder->FielderSetting(DefencePosition::P);
    m_fielder->FielderSetting(DefencePosition::C);
    m_fielder->StandAtEase();
    Hud().ShiftShow(false);
  } else if (InGame().IsAtThePlate() || InGame().m_state == State::GameResult) {
    m_hittingBall->HideBall();
  }
  m_defenceUI->ViewSetting();
}

void DefenceManager::RunnerSetting() { PutRunners(Game().Runner1, Game().Runner2, Game().Runner3); }

void DefenceManager::PutRunners(int first, int second, int third) {
  const GameManager& game = Game();
  m_runner->DeleteRunnerAll();
  const std::pair<int, int> leadRunnerFirst[] = {{ThirdBase, third}, {SecondBase, second}, {FirstBase, first}};
  for (const auto& [base, order] : leadRunnerFirst) {
    if (order >= 0) m_runner->CreateRunner(base, game.GetAttackTeam()->GetHitterData(order), false, order);
  }
  m_runner->ReportBases();
}

// During a turn.

void DefenceManager::TurnStart() {
  m_runner->OnBaseTurnStart();
  m_fielder->StandAtEase();
}

void DefenceManager::StartWindUp() {
  m_fielder->FielderReady();
  m_runner->RunnerReady();
  InGame().AIManager->CheckAISteal();
  InGame().AIManager->CheckAiPickOff();
  m_pitchingBallCatcher = false;
}

// A batted ball.

void DefenceManager::HittingBall(const BallLaunch& launch, bool isBunt) {
  m_status = Status::Hitting;
  ThePlay().rotationCamera = VirCamType::None;
  m_bBunt = isBunt;
  m_hittingBall->SetBall(launch);
  ShowBattedBall(0);
  PlayEffect("07_effect_batting");
  defenceViewStep = Clock::Current().fixedStep + StepsBeforeDefenceView;

  if (!TheFlight().m_bFoulAngle && Cameras().CurrentVirtualCamId == VirCamType::Hitter_Stand)
    Cameras().CameraSet(launch.angleY < 0 ? VirCamType::Hitter_HitBallDown : VirCamType::Hitter_HitBallUp);
}

void DefenceManager::ShowBattedBall(int fromFrame) {
  m_hittingBall->SetCriticalTrail(IsCriticalHit());
  m_hittingBall->CreateBall(fromFrame, !IsCriticalHit());
}

void DefenceManager::HittingChangeDefenceView() {
  HittingBallCamera();
  InGame().m_referee->Show(true);
  InGame().m_referee->Stand();
  InGame().SetState(InGameController::State::DefenseView);
  ShowBattedBall(HeadStartOfTheBall);
  m_fielder->SetAllFielderPos();
  AddBatterAsRunner();
  m_runner->SetRunner();
  m_fielder->SetHittingFielder();
}

void DefenceManager::HittingBallCamera() {
  const float heading = TheFlight().m_startAngleX;
  Cameras().CameraSet(IsCriticalHit() ? ShotOfCriticalHit(heading) : ShotOfHit(heading));
}

void DefenceManager::AddBatterAsRunner() {
  m_runner->CreateRunner(BattersBox, Game().GetNowHitter(), true, Game().GetNowHitterIndex());
}

// First base for nothing.

void DefenceManager::BaseOnBalls() {
  m_status = Status::BaseOnBalls;
  ThePlay().m_state = FielderState::SceneChange;
  InGame().SetState(InGameController::State::DefenseView);
  m_fielder->SetAllNoneJob();
  m_fielder->SetSceneChange(SceneChangeType::FourBalls, StepsOfAWalk);
  AwardFirstBase(DefencePosition::C);
  InGame().m_referee->Show(true);
}

void DefenceManager::HitByPitched() {
  m_status = Status::HitByPitched;
  ThePlay().m_state = FielderState::SceneChange;
  m_fielder->SetSceneChange(SceneChangeType::HitByPitched, StepsOfAWalk);
  AwardFirstBase(DefencePosition::P);
}

void DefenceManager::AwardFirstBase(DefencePosition ballHolder) {
  m_hittingBall->SetAtRest({});
  AddBatterAsRunner();
  m_runner->SetRunner();
  m_runner->SetTargetBase();
  ThePlay().m_ballWho = ballHolder;
  ThePlay().m_bFoul = false;
  Cameras().CameraSet(VirCamType::Effect_Deadball);
  constexpr float UntilForcedRun = float(BaseRunning::StepsUntilForcedRun + 1) * Clock::FixedStepSeconds;
  const auto scores = [](const STRunner& runner) { return runner.targetBase == HomePlate; };
  if (std::ranges::any_of(m_runner->All(), scores)) Cameras().CameraSet(VirCamType::Defence_HitCenter, UntilForcedRun);
}
