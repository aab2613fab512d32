#include "match/rules/InGameRule.h"

#include "app/global/GameMusic.h"
#include "app/global/LiveBattle.h"
#include "core/AudioManager.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/actors/Referee.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/modes/ClubCooperationModeRule.h"
#include "match/modes/LessonRule.h"
#include "match/modes/POMModeRule.h"
#include "match/modes/PracticeRule.h"
#include "match/modes/StModeRule.h"
#include "match/opening/OpeningRule.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/rules/PvPModeRule.h"
#include "match/rules/SingleModeRule.h"
#include "match/skills/InGameSkillManager.h"
#include "match/states/FieldViews.h"
#include "match/states/ResultView.h"
#include "match/tutorial/TutorialRule.h"

using InGameSkillManager::SkillDisplay;

namespace {

// A swing that has just been made still meets the ball within this time.
constexpr float LateContactSeconds = 0.1f;

void ShowPitchTypeSkills() {
  const int type = ThePitch().ballData->PitchingBallType;
  if (type < +PitchingBallType::FourseamFastball || type > +PitchingBallType::SlowCurve) return;
  SkillDisplay(
      AppearTimingType(+AppearTimingType::Appear_FourseamFastball + type - +PitchingBallType::FourseamFastball));
}

void ShowContactSkills() {
  if (InGame().strikeZone->CheckStrikeZone()) {
    SkillDisplay(AppearTimingType::Appear_BatterBallHit);
    if (TheSwing().swingTiming == SwingTiming::Fast) SkillDisplay(AppearTimingType::Appear_BatterBall_PushHit);
    if (TheSwing().swingTiming == SwingTiming::Slow) SkillDisplay(AppearTimingType::Appear_BatterBall_PullHit);
  }
  SkillDisplay(AppearTimingType::Appear_BatterBall_TotalHit);
}

}  // namespace

Ref<InGameRule> InGameRule::OfCurrentMode() {
  switch (Game().GameMode) {
    case GameMode::None: return {};
    case GameMode::PVP: return New<PvPModeRule>();
    case GameMode::HRMode: return New<HRModeRule>();
    case GameMode::STMode: return New<StModeRule>();
    case GameMode::TutorialMode: return New<TutorialRule>();
    case GameMode::Opening: return New<OpeningRule>();
    case GameMode::Pom: return New<POMModeRule>();
    case GameMode::Lesson: return New<LessonRule>();
    case GameMode::ClubCooperation: return New<ClubCooperationModeRule>();
    default: return New<SingleModeRule>();
  }
}

// The start.

std::vector<Action<>> InGameRule::GetLoadActions() {
  InGameController* const scene = &InGame();
  return {{scene, &InGameController::LoadStadium}, {Nobody, [] { BallPark::SetBallPark(); }},
          {scene, &InGameController::LoadUI},      {scene, &InGameController::LoadObject},
          {scene, &InGameController::LoadPlayer},  {scene, &InGameController::LoadDefence},
          {scene, &InGameController::LoadEffect},  {Nobody, [] { AudioManager::Instance()->LoadSFX(); }},
          {scene, &InGameController::LoadReferee}};
}

void InGameRule::InGameStart() {
  using State = InGameController::State;
  SetUpDuel();
  SetUpField();
  const bool isRejoined = std::exchange(LiveBattle::Current().reconnectGameWait, false);
  if (InGame().m_state == State::GameResult) {
    InGame().SetState(State::GameResult);  // The match has ended while it was loading.
  } else if (!isRejoined) {
    InGame().SetState(State::TeamPreview);
    AudioManager::Instance()->PlayBGM("Sound/BGM/06_bgm_gameselect");
  } else {
    InGame().OnGameStart();
    GameMusic::PlayInGameBgm();
  }
}

Ref<InGameStateBase> InGameRule::GetPreview() { return New<TeamPreview>(); }
Ref<InGameStateBase> InGameRule::GetResultView() { return New<ResultView>(); }

void InGameRule::SetUpDuel() {
  InGame().PutState(InGameController::State::PitcherView, GetPitcherView());
  InGame().PutState(InGameController::State::BatterView, GetBatterView());
  InGame().SetPlateCharacters();
  InGame().TooTaInit();
}

void InGameRule::SetUpField() {
  using State = InGameController::State;
  InGame().PutState(State::TeamPreview, GetPreview());
  InGame().PutState(State::DefenseView, New<DefenseView>());
  InGame().PutState(State::RunnerView, New<RunnerView>());
  InGame().PutState(State::GameResult, GetResultView());
  Fielders().TakeTheField();
}

// The pitch.

void InGameRule::ChooseComputersPitch() { InGame().AI_Pitching(); }

void InGameRule::PitchingStart(bool isUserPlay) {
  WindUp(isUserPlay);
  Defence().StartWindUp();
  ShowPitchGroupSkills();
  SkillDisplay(AppearTimingType::Appear_PitcherWindUp);
  ShowPitchTypeSkills();
}

void InGameRule::WindUp(bool isUserPlay) {
  if (!isUserPlay) ChooseComputersPitch();
  InGame().pitcher->PitchingStart();
  Hud().StolenBaseShow(false);
  if (InGame().m_referee->IsShown()) InGame().m_referee->Ready();
  InGame().ballPointPool->HideOldMark();
}

void InGameRule::ShowPitchGroupSkills() {
  const CurrentPitch& pitch = ThePitch();
  if (pitch.IsBadlyThrown()) return;
  SkillDisplay(pitch.IsFastball() ? AppearTimingType::Appear_BallSelect_Fastball
                                  : AppearTimingType::Appear_BallSelect_Breakingball);
  if (pitch.IsWellThrown() && pitch.IsFastball()) SkillDisplay(AppearTimingType::Appear_PitcherPerfectOverPitchBall);
}

void InGameRule::DecideComputersSwing() {
  if (InGame().AIManager->AISwingSet()) TheSwing().SetSwing(SwingModel::InitSwingType::Ai);
}

void InGameRule::OnCatcherBallWait() { InGame().Start(Co_CatcherBallWait()); }

Sequence InGameRule::Co_CatcherBallWait() {
  co_await Seconds(LateContactSeconds);
  if (!TheSwing().IsContactComing()) OnCatcherBall();
}

// The contact.

void InGameRule::HitBall() {
  const bool isBunt = InGame().batter->isBunt;
  if (!isBunt) ShowContactSkills();
  ShowTimingOfContact();
  Defence().HittingBall(LaunchOfSwing(), isBunt);
  ShowContact();
}

BallLaunch InGameRule::LaunchOfSwing() {
  const SwingModel& swing = TheSwing();
  return {BallLaunch::Kind::Batted, float(swing.resultX), float(swing.resultY), swing.resultV, swing.startPos};
}

void InGameRule::ShowTimingOfContact() {
  if (!InGame().batter->isBunt && Game().IsMyAttack()) Hud().TimingGaugeShow();
  if (InGame().m_state == InGameController::State::BatterView) InGame().ballPointPool->HitImpactPoint();
}

void InGameRule::ShowContact() {
  // Zone, aim and buttons have done their part. They would lie over the flash.
  InGame().TootaHide();
  Hud().BtnHitShow(false);
  TheSwing().SetHittingEff();
  InGame().catcher->Catch();
  InGame().ballPointPool->ShowSpotMark();
  InGame().ballPointPool->HideBallPoint();
}

// The end.

bool InGameRule::GameEndCheck(E_GAMEENDTYPE endType) {
  if (endType == E_GAMEENDTYPE::BASIC_SCORE) return Game().IsEndGameAddScore();
  return endType == E_GAMEENDTYPE::BASIC_ROTATION && Game().IsEndGameRotation(Game().m_data.m_rotationCount + 1);
}

HomeAway InGameRule::GetWinner() const { return Game().GetHomeAwayWinTeam(); }

void InGameRule::SetGameEnd() {
  Game().m_data.m_winHomeAway = GetWinner();
  InGame().SetState(InGameController::State::GameResult);
}
