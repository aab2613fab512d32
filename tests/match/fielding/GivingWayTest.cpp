#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "engine/render/Camera.h"
#include "engine/world/Figure.h"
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
    return ThePlay().m_state == FielderState::SceneChange;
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
       {Case{"forced out", 75, -5, 24, 0.75f}, {"tagged", 90, 40, 26, 0.4f}, {"safe", 90, 35, 28, 0.6f}}) {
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
    Stage::RunUntil("the pick-up", [] { return ThePlay().m_state == FielderState::Throwing; });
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
    const FieldPlayer& baseman = Fielders()[ThePlay().m_ballWho];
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

// From the middle of the plate to the nearest hand or foot, as it is drawn.
float ReachToThePlate(const SceneObject& model) {
  constexpr Vec3 AnkleHigh{0, 0.1f, 0};
  float nearest = INFINITY;
  for (const char* limb : {"Bip001 L Hand", "Bip001 R Hand", "Bip001 L Foot", "Bip001 R Foot"}) {
    const Vec3 point = model.Get<Figure>()->DrawnJoint(limb).position;
    nearest = std::min(nearest, Distance(point, BallPark::GetBasePos2(HomePlate) + AnkleHigh));
  }
  return nearest;
}

// Also while he gets up.
TEST_F(GivingWayTest, WhoeverScoresTouchesThePlateAndStandsInNobody) {
  constexpr float Touches = 0.42f, InEachOther = 0.45f;
  constexpr int32_t HandsFirst = 0, FeetFirst = 1'500'000'000;
  const struct {
    const char* play;
    int heading, rise;
    float speed;
    int32_t draw;
    int runs;
  } cases[] = {{"a throw that goes elsewhere", 60, -5, 24, HandsFirst, 1},
               {"after a catch", 100, 25, 32, HandsFirst, 1},
               {"after a catch", 100, 25, 32, FeetFirst, 1},
               {"a double", 100, 35, 32, HandsFirst, 3},
               {"a double", 100, 35, 32, FeetFirst, 3}};
  for (const auto& [play, heading, rise, speed, draw, runs] : cases) {
    SCOPED_TRACE(Format("{0}, {1}", play, draw == HandsFirst ? "hands first" : "feet first"));
    Enter({.first = true, .second = true, .third = true});
    Stage::BatBall(heading, rise, speed);
    Game().InitRandomValue(List<int32_t>{draw});
    std::array<bool, Runner::MostRunners> isHome{};
    float farthest = 0, closest = INFINITY;
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
    for (; InGame().m_state == State::DefenseView; RunFrames()) {
      for (int slot = 0; slot < Runners().Count(); ++slot) {
        const STRunner& runner = Runners()[slot];
        if (runner.currentBase != HomePlate || runner.outFlag) continue;
        if (std::exchange(isHome[slot], true) && runner.state != RunnerState::SlidingAfter) continue;
        farthest = std::max(farthest, ReachToThePlate(*runner.model));
        for (const FieldPlayer& fielder : Fielders().All())
          closest = std::min(closest, Common::DistanceXZ(runner.model->position, fielder.model->position));
      }
    }
    EXPECT_EQ(std::ranges::count(isHome, true), runs);
    EXPECT_LT(farthest, Touches);
    EXPECT_GT(closest, InEachOther);
  }
}

TEST_F(GivingWayTest, TheCatcherForcesAtHomeWithAFootOnThePlate) {
  constexpr float Foot = 0.42f;
  Enter({.first = true, .second = true, .third = true});
  Stage::BatBall(75, -5, 24);
  Stage::RunUntil("the out", [] { return Runners()[0].outFlag; });
  ASSERT_EQ(ThePlay().m_ballWho, DefencePosition::C);
  EXPECT_LT(ReachToThePlate(*Fielders()[DefencePosition::C].model), Foot);
}

TEST_F(GivingWayTest, TheCatcherStandsBehindTheCameraThatShowsAHomeRun) {
  Enter({.first = true, .second = true, .third = true});
  Stage::BatBall(110, 30, 41);
  Stage::RunUntil("the ceremony", [] { return ThePlay().m_sceneChangeType == SceneChangeType::HomeRun; });
  RunFrames(2);
  const Vec3 catcher = Fielders()[DefencePosition::C].model->position;
  EXPECT_LT(Cameras().mainCamera->WorldToScreen(catcher).z, 0);
}

}  // namespace
