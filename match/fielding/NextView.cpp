// From a dead ball to the next batter, the other side's half or the end of the match.
#include "core/AudioManager.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/BetweenSteps.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/items/InGameConsumableUI.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"

namespace {

constexpr int AfterTheLastOut = 125;  // Steps.

void CountScorelessPitchers() {
  for (const PlayData::stExchangePitcher& used : Game().m_data.m_exChangePitcherList[Game().GetHomeAwayDefence()]) {
    const Ref<UserPitcherData> pitcher = Game().GetDefenceTeam()->pitchers.Find(used.id);
    if (pitcher->record.R == 0) Progress::Count(CardMission::Blank, pitcher);
  }
}

void TakeOffTurnSkills() {
  using enum ApplyTimingType;
  InGame().inGameGoPool->HideSkillEffectAll();
  for (ApplyTimingType timing : {AT_BatterTurn, AT_PitcherTurn, AT_DefenceRunningTurn}) {
    InGameSkillManager::InitSkill(timing);
  }
}

void ClearTheField(Fielder& fielders) {
  fielders.fadeOutWait = false;
  Runners().DeleteRunnerAll();
  for (FieldPlayer& fielder : fielders.All()) {
    fielder.model->Hide();
  }
  Events().playIsDead();
}

}  // namespace

void Fielder::SetSceneChange(SceneChangeType type, int frames) {
  SetState(FielderState::SceneChange);
  for (FieldPlayer& fielder : All()) {
    fielder.ani->SetLookAt(false);
  }
  Events().playIsDead();
  if (EndsTheHalf(type)) {
    SendToDugout();
    const bool homeDefends = Game().GetHomeAwayDefence() == HomeAway::Home;
    const VirCamType usual = homeDefends ? VirCamType::Effect_StrikeOutChagne2 : VirCamType::Effect_StrikeOutChagne1;
    Defence().ShowEndOfHalf(m_data.rotationCamera == VirCamType::None ? usual : m_data.rotationCamera);
    if (InGame().Rule->GameEndCheck(E_GAMEENDTYPE::BASIC_ROTATION)) {
      type = SceneChangeType::GameEnd;
      frames = AfterTheLastOut;
    }
  }
  if (m_data.m_sceneChangeType == SceneChangeType::GameEnd) return;
  m_data.m_sceneChangeType = type;
  m_data.m_tootaChangeFrame = frames;
}

void Fielder::SendToDugout() {
  dockOutPos = BallPark::DockOutPos(Game().GetHomeAwayDefence());
  for (STRunner& runner : Runners().All()) {
    using enum RunnerState;
    if (runner.state != Sliding && runner.state != SlidingAfter && runner.state != RunningDockOut) {
      runner.SetState(RunningDockOut);
    }
  }
  for (FieldPlayer& fielder : All()) {
    if (fielder.ani->Plays(FielderAniType::Run)) fielder.breakingFlag = true;
    fielder.SetJob(FielderJob::DockOut);
  }
}

void Fielder::FaceTheDugout() {
  for (FieldPlayer& fielder : All()) {
    if (fielder.job == FielderJob::DockOut) fielder.model->Get<BetweenSteps>()->SeemToFace(dockOutPos);
  }
}

void Fielder::EndDefenceView() {
  m_data.m_catchMiss = false;
  m_data.m_endDefenceView = true;
  m_data.m_baseCoverMissCount = 0;
  Runners().RunnerRecordSetting();
  Runners().ReportBases();
  const FENCERELSULT fence = std::exchange(TheFlight().m_ballCheckResult, FENCERELSULT::None);
  if (fence == FENCERELSULT::HomeRun) Game().homerunTeam = Game().GetHomeAwayAttack();
  if (EndsTheHalf(m_data.m_sceneChangeType)) {
    if (Game().IsMyDefence()) CountScorelessPitchers();
    fadeOutWait = true;
    Runners().m_bScoreCheck = false;
    m_data.m_state = FielderState::None;
    Events().halfIsOver();
  }
  if (m_data.m_sceneChangeType == SceneChangeType::AttackRotation) Game().AddRotation();
  Consumables().SwitchOffEffects();

  if (IsRealTime()) {
    Battle().TurnEnd();
  } else {
    InGame().CheckSingleConsumableItemUse();
    SetNextView();
  }
  TakeOffTurnSkills();
}

void Fielder::SetNextView() {
  if (m_data.m_sceneChangeType == SceneChangeType::GameEnd) {
    return IsRealTime() ? ClearTheField(*this) : InGame().Rule->SetGameEnd();
  }
  // A steal is over: nobody is to be placed where he held its runner.
  Defence().m_status = DefenceManager::Status::None;
  if (m_data.m_sceneChangeType == SceneChangeType::AttackRotation) {
    Defence().ShowNextHalf();
  } else {
    TurnStart();
    using State = InGameController::State;
    InGame().SetState(Game().IsMyDefence() ? State::PitcherView : State::BatterView);
    fadeOutWait = false;
  }
  Defence().m_bBunt = false;
  m_data.m_state = FielderState::None;
  m_data.m_sceneChangeType = SceneChangeType::None;
  m_data.m_endDefenceView = false;
  m_data.rotationCamera = VirCamType::None;
  Runners().FlameThrow = false;
  AudioManager::Instance()->ResumeBGM();
}
