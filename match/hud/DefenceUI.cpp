/*
 * Runs the layer drawn over the play in the field. OnCreate ties the events of the match to the
 * widgets, so arm gauges, miss marks and the out count follow the play without being asked for.
 * ViewSetting sorts out what is visible whenever the play state changes, and puts off the runners'
 * screen by a frame. The score calls all go through ScorePopup, which chooses the popup by game
 * mode.
 */
#include "match/hud/DefenceUI.h"

#include "core/ui/Open.h"
#include "engine/widgets/Grid.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/hud/RunnerScreen.h"
#include "match/hud/StatGaugeIcon.h"
#include "match/hud/UIInGame.h"
#include "match/hud/buttons/MatchButtons.h"
#include "match/hud/calls/DefenceMissMark.h"
#include "match/hud/calls/InGameBallBuffUI.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/hud/score/DefenceTopBar.h"
#include "match/hud/score/InGameScoreUI.h"
#include "match/hud/score/MaxScore.h"
#include "match/items/InGameConsumableUI.h"
#include "match/play/DefenceManager.h"
#include "match/show/ClubMatchUI.h"
#include "match/show/HomeAwayVS.h"
#include "match/show/PlayBall.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/show/TeamPreviewEnd.h"
#include "match/tutorial/TutorialUI.h"
#include "model/cards/UserPlayerData.h"

namespace {

constexpr float BannerSeconds = 2;

// Not when the play is over before it has begun.
bool HasRunnersToFollow() {
  const FielderData& play = ThePlay();
  const SceneChangeType end = play.m_sceneChangeType;
  // A scene change that does not end the half still lets the runners be shown.
  if (play.m_state == FielderState::SceneChange && EndsTheHalf(end)) return false;
  return Defence().m_status != DefenceManager::Status::GameStartDirection && end != SceneChangeType::HomeRun;
}

}  // namespace

SCREEN(DefenceUI, Screen,
  WIDGETS(RunnerScreen, ScoreUI, LessonScoreUI, HomerunUI, maxChange, topBar, ballBuffUI, inGameConsumableUI)
  WIDGETS(pauseBtn, autoBtn, pauseGrid, emoticonUI)
  WIDGETS(missmark, homeawayVS, homeawayVSClub, pomHomeawayVS, clubMatch, runnerStateCamera, teampreviewEnd, playball))

void DefenceUI::OnCreate() {
  emoticonUI->Setting(EmoticonAnimation::ArrowDirection::Top);
  MatchEvents& events = Events();
  events.countdownOver.Add({this, [this] { SetAutoEnable(true); }});
  events.ballCalled.Add({this, &DefenceUI::ActiveBallCountBuffUI});
  // The verdict itself is ignored. The out count is simply read again.
  events.judged.Add({this, [this](JUDGMENTTYPE, bool) { RunnerScreen->SetOut(); }});
  events.ballTaken.Add({this, &DefenceUI::ShowArm});
  events.ballMissed.Add({this, &DefenceUI::ShowMiss});
  // His gauge goes as soon as he throws, while those of the others stay until playIsDead.
  events.ballThrown.Add({this, [this](const FieldPlayer& fielder) { armGauges.at(+fielder.part)->Hide(); }});
  events.playIsDead.Add({this, &DefenceUI::HideArms});
}

void DefenceUI::ShowArm(const FieldPlayer& fielder) {
  Ref<StatGaugeIcon>& gauge = armGauges.at(+fielder.part);
  // Opened when a man at this position first takes the ball, and used again for whoever plays
  // there later.
  if (!gauge) gauge = Open<StatGaugeIcon>({.layer = UIPanelName::Default});
  gauge->Setting(StatusType::Throwing, fielder.card->GetStat(StatusType::Throwing));
  gauge->FollowAt(fielder.model, {0, 10, 0}, {0, 2, 0});
}

void DefenceUI::HideArms() {
  for (const Ref<StatGaugeIcon>& gauge : armGauges) {
    // Positions that have not had the ball yet have no gauge.
    if (gauge) gauge->Hide();
  }
}

void DefenceUI::ShowMiss(const FieldPlayer& fielder) {
  missmark->Show(fielder.ani->GetHead(), {0, 30, 0}, {0, 0.5f, 0});
}

void DefenceUI::ViewSetting() {
  using State = InGameController::State;
  const State state = InGame().m_state;
  // What is shown for a home run may outlast the play in the field. It goes when play is back at
  // the plate or the game is over.
  if (InGame().IsAtThePlate() || state == State::GameResult) HomerunUI->Hide();
  if (Hud().tutorialUI && !InGame().IsAtThePlate()) Hud().tutorialUI->VideoBtnVisible(false);
  emoticonUI->Show(InGame().IsAtThePlate() || state == State::DefenseView);
  topBar->object->SetActive(state == State::DefenseView);
  if (state == State::DefenseView) ballBuffUI->object->Hide();  // It would cover the throw of a steal.
  // Restarted rather than started, so that two changes in a row leave one showing due. The return
  // keeps the hiding below for the other states.
  if (state == State::DefenseView) return Restart(runnerScreenDue, Co_ShowRunnerScreen());
  // Stopped before the screen is hidden, or a showing still due from the field view would bring it
  // back a frame later.
  runnerScreenDue.Stop();
  RunnerScreen->object->Hide();
}

// By the next frame the play has its runners.
Sequence DefenceUI::Co_ShowRunnerScreen() {
  co_await NextFrame();
  // Asked only after the wait, so that it goes by the play as it stands then and not as it was at
  // the change of view.
  if (HasRunnersToFollow()) RunnerScreen->object->Show();
}

void DefenceUI::SetPauseEnable(bool active) {
  pauseBtn->object->SetActive(active);
  // The grid closes the gap, or opens one, for the button that has just changed.
  pauseGrid->Reposition();
}

void DefenceUI::SetAutoEnable(bool active) {
  // Only switching on is refused in these modes. Switching off goes through in every mode.
  if (active && (Game().GameMode == GameMode::TutorialMode || Game().GameMode == GameMode::Opening)) return;
  autoBtn->Show(active);
  pauseGrid->Reposition();
}

void DefenceUI::ActiveBallCountBuffUI() {
  const int balls = Game().m_data.m_ballCount;
  // No balls shows nothing, and neither does a count above MostBalls.
  if (Game().GameMode != GameMode::Opening && balls >= 1 && balls <= InGameBallBuffUI::MostBalls)
    ballBuffUI->Show(balls);
}

// Showing the score and asking whether it is shown must both come here, or a lesson would ask
// about the wrong popup.
InGameScoreUI& DefenceUI::ScorePopup() const { return Game().GameMode == GameMode::Lesson ? *LessonScoreUI : *ScoreUI; }

void DefenceUI::ShowScore(int awayBefore, int homeBefore, float seconds) {
  ScorePopup().Show(awayBefore, homeBefore, seconds, true);
}

bool DefenceUI::IsScoreShown() const { return ScorePopup().object->IsActive(); }

void DefenceUI::ShowMaxScoreChange() { maxChange->Show(BannerSeconds); }

void DefenceUI::AttackRotationUI() {
  RunnerScreen->object->Hide();
  // A popup already counting up is left to finish, rather than started over with the score of the
  // moment.
  if (IsScoreShown()) return;
  // The present score is passed here, not an earlier one as in ShowScore, and the last argument is
  // false to match.
  ScorePopup().Show(Game().GetTeamScore(HomeAway::Away), Game().GetTeamScore(HomeAway::Home), BannerSeconds, false);
}
