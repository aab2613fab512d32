#include "match/modes/PracticeRule.h"

#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/hud/UIInGame.h"
#include "match/play/DefenceManager.h"

namespace {

constexpr float LookAtContact = 0.5f;
constexpr int FrameAfterCut = 10;

void ShowPracticeBall(int fromFrame) {
  const bool isCritical = TheSwing().hitSpot == HitSpot::Critical;
  BallInPlay().CreateBall(fromFrame, !isCritical);
  BallInPlay().SetCriticalTrail(isCritical);
}

}  // namespace

void BatterView_HR::Next() {
  Game().InitBallCount();
  BallInPlay().HideBall();
  SetScene();
  BatterView_Single::Next();
}

void PracticeRule::PitchingStart(bool isUserPlay) {
  WindUp(isUserPlay);
  ShowPitchGroupSkills();
}

void PracticeRule::HitBall() {
  Defence().m_pitchingBallShow = false;
  ShowTimingOfContact();
  BallInPlay().SetBall(LaunchOfSwing());
  ShowPracticeBall(0);
  ShowContact();
  InGame().Start(Co_HittingBall());
}

Sequence PracticeRule::Co_HittingBall() {
  PlayEffect("07_effect_batting");
  co_await Seconds(LookAtContact);
  ShowPracticeBall(FrameAfterCut);
  Hud().TootaHide();
  Defence().HittingBallCamera();
  co_await Co_WatchBall();
}

bool PracticeRule::HasBallLanded() {
  constexpr int LookAtLanding = 10;
  const BallData& ball = TheFlight();
  return ball.m_frame > std::min(ball.m_boundFrame, ball.m_frameTotal) + LookAtLanding;
}

void PracticeRule::NextPitch() { InGame().InGameState()->Next(); }

void HRModeRule::InGameStart() {
  SetUpDuel();
  InGame().SetState(InGameController::State::BatterView);
}

Ref<InGameStateBase> HRModeRule::GetBatterView() { return New<BatterView_HR>(); }

Sequence HRModeRule::Co_WatchBall() {
  co_await While([] { return !HasBallLanded(); });
  NextPitch();
}
