// Each opens at the contact. Watch it, or take its picture with --after.
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/calls/DefenceMissMark.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

void ShowBattedBall(const Stage::MatchSetUp& setUp, int angleX, int angleY, float speed) {
  constexpr int32_t NoError = 1'500'000'000;
  Stage::StartClient();
  Stage::EnterMatch(setUp);
  (*Samples::startedUp)();
  Stage::BatBall(angleX, angleY, speed);
  Game().InitRandomValue({NoError});
}

}  // namespace

SAMPLE(PlayGrounder) { ShowBattedBall({}, 105, -2, 28); }
SAMPLE(PlayDoublePlay) { ShowBattedBall({.first = true}, 76, 0, 38); }
SAMPLE(PlayRelay) { ShowBattedBall({.first = true}, 72, 22, 36); }
SAMPLE(PlayLastFly) { ShowBattedBall({.outs = 2}, 90, 40, 29); }

SAMPLE(PlaySingle) { ShowBattedBall({.second = true}, 104, 15, 32); }
SAMPLE(PlayToTheWall) { ShowBattedBall({.second = true}, 108, 24, 37.5f); }
SAMPLE(PlayAtThePlate) { ShowBattedBall({.first = true, .second = true, .third = true}, 125, 20, 33); }
SAMPLE(PlayCriticalHit) {
  ShowBattedBall({.first = true}, 75, 22, 37);
  TheSwing().hitSpot = HitSpot::Critical;
}
SAMPLE(PlayHomeRun) { ShowBattedBall({.first = true}, 110, 30, 41); }
SAMPLE(PlayFoul) { ShowBattedBall({}, 25, 35, 28); }
SAMPLE(PlayFoulBehind) { ShowBattedBall({}, 250, 50, 22); }

SAMPLE(PlayError) {
  ShowBattedBall({}, 105, -2, 28);
  Stage::RunUntil("the field", [] { return InGame().m_state == InGameController::State::DefenseView; });
  ThePlay().m_normalCatch.bSuc = false;
  Stage::RunUntil("the error", [] { return DefenceHud().missmark->IsLive(); });
}
