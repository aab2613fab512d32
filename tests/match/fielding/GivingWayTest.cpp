#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "engine/render/Camera.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/play/DefenceManager.h"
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

TEST_F(GivingWayTest, NobodyStandsInWhoeverTakesAThrowAtABase) {
  constexpr float InEachOther = 0.5f, SlipsIntoTheGlove = 0.35f, FootOnTheBag = 0.45f, FootOfARunner = 0.6f;
  struct Case {
    const char* play;
    int base;
    std::function<void()> begin;
  };
  const auto pickOff = [](int base) { return [base] { Defence().PickOff(base); }; };
  const auto doublePlay = [] {
    Stage::BatBall(76, 0, 38);
    Game().InitRandomValue(List<int32_t>{1'500'000'000});
    Stage::RunUntil("the pick-up", [] { return Fielders().m_data.m_state == FielderState::Throwing; });
  };
  for (const Case& one : {Case{"pick-off", FirstBase, pickOff(FirstBase)},
                          {"pick-off", SecondBase, pickOff(SecondBase)},
                          {"pick-off", ThirdBase, pickOff(ThirdBase)},
                          {"force", FirstBase, doublePlay}}) {
    SCOPED_TRACE(Format("{0} with a man on {1}", one.play, one.base));
    Enter({.mySide = HomeAway::Home,
           .first = one.base == FirstBase,
           .second = one.base == SecondBase,
           .third = one.base == ThirdBase});
    one.begin();
    const size_t hands = Fielders().catchFlow.size();
    Vec3 ball;
    Stage::RunUntil("the throw", [&] {
      const bool isTaken = Fielders().catchFlow.size() > hands;
      if (!isTaken) ball = BallInPlay().m_follow->position;
      return isTaken;
    });
    const FieldPlayer& baseman = Fielders()[Fielders().m_data.m_ballWho];
    EXPECT_LT(Distance(ball, baseman.ani->GetCatchGlovePoint()->WorldPosition()), SlipsIntoTheGlove);
    if (Runners()[0].outFlag)
      EXPECT_LT(Common::DistanceXZ(baseman.model->position, BallPark::GetBasePos2(SecondBase)), FootOnTheBag);
    float closest = INFINITY, farthestOff = 0;
    while (InGame().m_state == State::DefenseView) {
      const STRunner& runner = Runners()[0];
      closest = std::min(closest, Common::DistanceXZ(runner.model->position, baseman.model->position));
      if (runner.IsLive() && runner.onBase == one.base)
        farthestOff =
            std::max(farthestOff, Common::DistanceXZ(runner.model->position, BallPark::GetBasePos2(one.base)));
      RunFrames();
    }
    EXPECT_GT(closest, InEachOther);
    EXPECT_LT(farthestOff, FootOfARunner);
  }
}

// Also while somebody covers it.
TEST_F(GivingWayTest, WhoeverIsSafeKeepsAFootOnHisBase) {
  constexpr float Foot = 0.55f, InEachOther = 0.5f;
  Enter({.first = true});
  Stage::BatBall(120, -5, 24);
  Stage::RunUntil("second base", [] { return Runners()[0].onBase == SecondBase; });
  const Vec3 bag = BallPark::GetBasePos2(SecondBase);
  float farthest = 0, closest = INFINITY;
  for (; InGame().m_state == State::DefenseView; RunFrames()) {
    farthest = std::max(farthest, Common::DistanceXZ(Runners()[0].model->position, bag));
    for (const FieldPlayer& fielder : Fielders().All())
      closest = std::min(closest, Common::DistanceXZ(Runners()[0].model->position, fielder.model->position));
  }
  EXPECT_LT(farthest, Foot);
  EXPECT_GT(closest, InEachOther);
  EXPECT_LT(closest, 1) << "with nobody at the base";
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
