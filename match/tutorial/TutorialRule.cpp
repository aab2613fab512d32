#include "match/tutorial/TutorialRule.h"

#include "app/global/LiveBattle.h"
#include "app/global/ProgressReports.h"
#include "core/ui/UIManager.h"
#include "engine/device/phone/Reports.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Finally.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/HitCursor.h"
#include "match/batting/Hitting.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/tutorial/TutorialUI.h"
#include "match/tutorial/TutorialViews.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

namespace {

constexpr int8_t StepOfFirstMatch = 1, StepAfterFirstMatch = 2;
constexpr int TutorialStadium = 1, HeadStart = 2;

// A liner to left, a fly into right, and a home run.
constexpr Hitting::Launch UsersContacts[] = {{116, 10, 29}, {66, 20, 30}, {95, 45, 34}};

// The help with those contacts. Time slows as the pitch comes near, less from one to the next, and stands still when it
// is best hit. A tap counts from the first slowing on. Without one the batter swings by himself, to show how it is
// done.
constexpr float SecondsOfSlowing[] = {0.32f, 0.24f, 0.16f}, SlowestApproach = 0.12f, SecondsToAnswer = 6;

// In game time.
float SecondsToTheSweetSpot() {
  const PitchingBallControl& ball = *InGame().pitchingBall;
  const float sweetSpot = (Tuning(GMType::HittingCheckMinZ) + Tuning(GMType::HittingCheckMaxZ)) / 2;
  return (ball.BallZ() - sweetSpot) / (ball.GetBallZ(-1) - ball.BallZ()) * StepSeconds;
}

// What the computer does with the user's pitches. It takes those that have no entry, and those beyond the last.
constexpr std::optional<Hitting::Outcome> ComputersSwings[] = {
    std::nullopt,
    Hitting::Outcome{},                                                                                 // A miss.
    Hitting::Outcome{.timing = SwingTiming::Good, .hitSpot = HitSpot::Good, .launch = {103, -10, 25}},  // To short.
    Hitting::Outcome{},
    Hitting::Outcome{.timing = SwingTiming::Good, .hitSpot = HitSpot::Perfect, .launch = {150, 15, 30}},  // Foul.
    Hitting::Outcome{.timing = SwingTiming::Good, .hitSpot = HitSpot::Critical, .launch = {97, 52, 30}},  // A high fly.
};

void LaunchFromTheZone(const Hitting::Launch& launch) {
  SwingModel& swing = TheSwing();
  swing.startPos = InGame().strikeZone->strikeCenterPosition;
  swing.resultX = launch.angleX;
  swing.resultY = launch.angleY;
  swing.resultV = launch.speed;
}

}  // namespace

void TutorialRule::TutorialDataSetting() {
  const Ref<BattleTeamData> other = BattleTeamData::Of(*UserData::Instance()), mine = other->Clone();
  mine->IsNationalPlayer = false;
  other->nickname = TextOf(SysMessageType::Tutorial_BotName);
  other->photoUrl.clear();

  GameManager& game = Game();
  game.GameMode = GameMode::TutorialMode;
  game.m_data.m_currentStadium = Tables().stadiumResourceTable.Get(TutorialStadium);
  game.SetLastInning(HomeAway::Away, mine, other);
  game.SetRunners(true, true, true);
  game.m_data.m_score[+HomeAway::Away] = HeadStart;
  game.m_data.m_outCount = 1;
}

TutorialRule& TutorialRule::Current() { return *InGame().Rule.As<TutorialRule>(); }

// The account.

bool TutorialRule::IsFirstMatch() { return UserData::Instance()->TutorialStep == StepOfFirstMatch; }

void TutorialRule::Complete() {
  ProgressReports::RequestTutorialStepChange(StepAfterFirstMatch);
  ReportMilestone("tutorial_completion");
  ProgressReports::RequestKeyCount("tutorial_completion");
}

void TutorialRule::ReportMilestone(const std::string& name) {
  Phone::Reports::Attribution("af_" + name, {{"af_success", "yes"}});
  Phone::Reports::Analytics("fi_" + name, {{"fi_success", "yes"}});
}

// The start.

std::vector<Action<>> TutorialRule::GetLoadActions() {
  std::vector<Action<>> actions = SingleModeRule::GetLoadActions();
  actions.push_back({Nobody, [] { Hud().TutorialUILoad(); }});
  return actions;
}

Ref<InGameStateBase> TutorialRule::GetBatterView() { return New<Batterview_Tutorial>(); }
Ref<InGameStateBase> TutorialRule::GetPitcherView() { return New<PitcherView_Tutorial>(); }
Ref<InGameStateBase> TutorialRule::GetPreview() { return New<TutorialPreview>(); }
Ref<InGameStateBase> TutorialRule::GetResultView() { return New<ResultView_Tutorial>(); }

void TutorialRule::InGameStart() {
  SetUpDuel();
  SetUpField();
  LiveBattle::Current().reconnectGameWait = false;
  if (IsFirstMatch()) {
    guidType = E_VIDEOSTEP::PREVIEW;
    return InGame().SetState(InGameController::State::TeamPreview);
  }
  Hud().tutorialUI->object->Show();
  Hud().tutorialUI->DirectStart();
  DefenceHud().runnerStateCamera->QuickStart();
}

bool TutorialRule::PassVideoStep(E_VIDEOSTEP step) {
  if (guidType != step) return false;
  guidType = E_VIDEOSTEP(+step + 1);
  return true;
}

// The script.

void TutorialRule::ChooseComputersPitch() { InGame().Bot_Pitching(); }

void TutorialRule::PitchingStart(bool isUserPlay) {
  SingleModeRule::PitchingStart(isUserPlay);
  const bool isPickedOff = !InGame().IsAtThePlate();
  if (!isUserPlay && !isPickedOff && userContacts < std::size(UsersContacts)) InGame().Start(Co_HelpToHit());
}

bool TutorialRule::TakesSwing() {
  if (!isHelping) return true;
  hasTapped |= SecondsToTheSweetSpot() < SecondsOfSlowing[userContacts];
  return false;
}

Sequence TutorialRule::Co_HelpToHit() {
  co_await While([] { return !Defence().m_pitchingBallShow; });
  const float slowing = SecondsOfSlowing[userContacts];
  const Clock& clock = Clock::Current();
  float& timeScale = Clock::Current().timeScale;
  isHelping = true;
  hasTapped = false;
  Finally goOn([this, &timeScale] {
    isHelping = false;
    timeScale = 1;
  });

  const auto canSwing = [] { return !TheSwing().isSwing && Defence().m_pitchingBallShow; };
  for (float waited = 0; canSwing() && waited < SecondsToAnswer; co_await NextFrame()) {
    if (UIManager::Instance()->GetPopupCount() > 0) continue;  // It has stopped the time itself.
    if (InGame().hitCursor->Bunt()) {
      timeScale = 1;  // It needs no tap.
      continue;
    }
    const float left = SecondsToTheSweetSpot();
    if (left > StepSeconds / 2) {
      // On a slow device a frame may be longer than all that is left.
      timeScale = std::min(Clamp(left / slowing, SlowestApproach, 1.0f), left / clock.realDelta);
      continue;
    }
    if (hasTapped) break;
    timeScale = 0;
    waited += clock.realDelta;
  }
  if (canSwing()) TheSwing().SetSwing(SwingModel::InitSwingType::Player);
}

void TutorialRule::HitBall() {
  TheSwing().SetTutorialHitEnable(false);  // The contact's grade takes its place.
  if (Game().IsMyAttack() && !InGame().batter->isBunt && userContacts < std::size(UsersContacts))
    LaunchFromTheZone(UsersContacts[userContacts++]);
  SingleModeRule::HitBall();
}

void TutorialRule::DecideComputersSwing() {
  const size_t pitch = userPitches++;
  if (pitch < std::size(ComputersSwings) && ComputersSwings[pitch])
    TheSwing().SetScriptedSwing(*ComputersSwings[pitch]);
}
