#include "core/common/Maths.h"
#include "engine/render/Camera.h"
#include "match/cameras/MainCamera.h"
#include "match/character/BetweenSteps.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/play/DefenceManager.h"
#include "tests/support/MatchTest.h"

namespace {

using BallLooksTest = MatchTest;

TEST_F(BallLooksTest, ABallInFlightNeverShowsSmallerThanAHundredthOfThePicture) {
  constexpr float Radius = 0.037f;
  Enter();
  Stage::BatBall(125, 35, 38);
  int looks = 0;
  for (float seconds = 0; seconds < 4; seconds += 0.1f) {
    RunSeconds(0.1f);
    if (!TheFlight().m_bBallCreate) continue;
    const Camera& camera = *Cameras().mainCamera;
    const float depth = camera.View().Point(BallInPlay().m_ballObj->WorldPosition()).z;
    const float share = Radius * BallInPlay().m_ballObj->scale.x * camera.Projection().Column(1).y / depth;
    EXPECT_GE(share, 0.01f) << "after " << seconds << " s, " << depth << " m away";
    ++looks;
  }
  EXPECT_GT(looks, 20);
}

TEST_F(BallLooksTest, ARingMarksWhereAFlyComesDownInThePark) {
  struct Hit {
    const char* name;
    int rise;
    float speed;
    bool isMarked;
  };
  for (const Hit& hit : {Hit{"fly", 45, 30, true}, Hit{"grounder", -5, 28, false}, Hit{"home run", 35, 48, false}}) {
    Enter();
    Stage::BatBall(90, hit.rise, hit.speed);
    const BallData& flight = TheFlight();
    const auto isMarked = [&] { return BallInPlay().m_boundPrefab->Child(0)->IsShown(); };
    RunSeconds(1);
    EXPECT_EQ(isMarked(), hit.isMarked) << hit.name;
    Stage::RunUntil("the ground", [&] { return flight.m_frame > flight.m_boundFrame || !flight.m_bBallCreate; });
    RunFrames();
    EXPECT_FALSE(isMarked()) << hit.name;
  }
}

// Also to somebody who is drawn aside.
TEST_F(BallLooksTest, AThrowFliesInOneArc) {
  constexpr float Corner = 1.5f;  // Degrees, from one step to the next.
  for (int base : ScoringBases) {
    Enter({.mySide = HomeAway::Home,
           .first = base == FirstBase,
           .second = base == SecondBase,
           .third = base == ThirdBase});
    Defence().PickOff(base);
    const BallData& flight = TheFlight();
    Stage::RunUntil("the throw", [&] { return flight.m_bBallCreate && flight.m_frame > 2; });
    Vec3 before = BallInPlay().m_follow->position, way;
    float sharpest = 0;
    for (RunFrames(); flight.m_bBallCreate; RunFrames()) {
      const Vec3 now = BallInPlay().m_follow->position, next{now.x - before.x, 0, now.z - before.z};
      if (way != Vec3())
        sharpest = std::max(sharpest,
                            std::fabs(Common::DiffAngle(Common::Angle(way.x, way.z), Common::Angle(next.x, next.z))));
      way = next;
      before = now;
    }
    EXPECT_LT(sharpest, Corner) << "to base " << base;
  }
}

TEST_F(BallLooksTest, ABallThatIsHeldGoesAsideWithItsHolder) {
  Enter({.mySide = HomeAway::Home, .third = true});
  Defence().PickOff(ThirdBase);
  Stage::RunUntil("the throw", [] { return Fielders().catchFlow.size() > 1; });
  const FieldPlayer& holder = Fielders()[ThePlay().m_ballWho];
  float farthestAside = 0;
  for (float seconds = 0; seconds < 0.7f; seconds += 0.1f) {
    RunSeconds(0.1f);
    farthestAside = std::max(farthestAside, holder.model->Get<BetweenSteps>()->aside.Length());
    const Vec3 ball = BallInPlay().m_follow->position;
    const float fromGlove = Distance(ball, holder.ani->GetCatchGlovePoint()->WorldPosition());
    const float fromHand = Distance(ball, holder.ani->GetThrowHandPoint()->WorldPosition());
    EXPECT_LT(std::min(fromGlove, fromHand), 0.2f) << "after " << seconds << " s";
  }
  EXPECT_GT(farthestAside, 0.3f);
}

}  // namespace
