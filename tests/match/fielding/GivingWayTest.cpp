#include "engine/render/Camera.h"
#include "match/cameras/MainCamera.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"
#include "tests/support/MatchTest.h"

namespace {

using GivingWayTest = MatchTest;

// As they are drawn, from the moment in which the man from third is safe or out.
float ClosestToCatcherAfterTheCall() {
  float closest = INFINITY;
  Stage::RunUntil("the end of the play", [&] {
    const STRunner& runner = Runners()[0];
    const Vec3 between = runner.model->position - Fielders()[DefencePosition::C].model->position;
    if (runner.currentBase == HomePlate || runner.outFlag)
      closest = std::min(closest, Vec3{between.x, 0, between.z}.Length());
    return Fielders().m_data.m_state == FielderState::SceneChange;
  });
  return closest;
}

TEST_F(GivingWayTest, NobodyStandsInTheCatcherAfterAPlayAtThePlate) {
  struct Case {
    const char* call;
    int heading, rise;
    float speed, room;
  };
  for (const Case& play :
       {Case{"forced out", 75, -5, 24, 0.8f}, {"tagged", 90, 40, 26, 0.4f}, {"safe", 90, 35, 28, 0.8f}}) {
    Enter({.first = true, .second = true, .third = true});
    Stage::BatBall(play.heading, play.rise, play.speed);
    const float closest = ClosestToCatcherAfterTheCall();
    EXPECT_GT(closest, play.room) << play.call;
    EXPECT_LT(closest, 1) << play.call << ", with the catcher at the plate";
  }
}

TEST_F(GivingWayTest, TheCatcherStandsBehindTheCameraThatShowsAHomeRun) {
  Enter({.first = true, .second = true, .third = true});
  Stage::BatBall(110, 30, 41);
  Stage::RunUntil("the ceremony", [] { return Fielders().m_data.m_sceneChangeType == SceneChangeType::HomeRun; });
  RunFrames(2);
  const Vec3 catcher = Fielders()[DefencePosition::C].model->position;
  EXPECT_LT(Cameras().mainCamera->WorldToScreen(catcher).z, 0);
}

}  // namespace
