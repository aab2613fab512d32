#include "engine/base/Records.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "match/Match.h"
#include "match/field/BallPark.h"
#include "match/field/Fence.h"
#include "match/field/StadiumFence.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/GameTest.h"

namespace {

// The wall in centre field is segment 1. It rises from 2 m on the left to 6 m on the right.
const std::vector<Vec3> Yard{{-60, 2, -10}, {-50, 2, 100}, {50, 6, 100}, {60, 2, -10}};

std::string Said(const auto& crossing) {
  return crossing ? (crossing->over ? "over " : "into ") + std::to_string(crossing->segment) : "nothing";
}

TEST(FenceTest, BothTestsTellAHitFromABallThatClearsTheWall) {
  const struct {
    Vec3 before, pos;
    const char* is;
  } moves[] = {{{0, 1, 98}, {0, 1, 99.9f}, "nothing"},    {{0, 1, 101}, {0, 1, 99}, "nothing"},
               {{0, 3.9f, 99}, {0, 3.9f, 101}, "into 1"}, {{0, 4.1f, 99}, {0, 4.1f, 101}, "over 1"},
               {{-54, 1, 45}, {-56, 1, 45}, "into 0"},    {{-54, 3, 45}, {-56, 3, 45}, "over 0"},
               {{54, 1, 45}, {56, 1, 45}, "into 2"},      {{0, 1, 102}, {0, 1, 104}, "nothing"}};
  for (const auto& move : moves) {
    SCOPED_TRACE(Print(move.pos));
    EXPECT_EQ(Said(Fence::Check(Yard, move.before, move.pos)), move.is);
    EXPECT_EQ(Said(Fence::FenceCollisionCheck(Yard, move.before, move.pos)), move.is);
  }
  EXPECT_FLOAT_EQ(Fence::FenceCollisionCheck(Yard, {0, 1, 98}, {4, 1, 102})->point.x, 2);
  EXPECT_EQ(Said(Fence::Check(Yard, {0, 1, 99}, {0, 1, 101}, 1)), "nothing");
  EXPECT_EQ(Said(Fence::Check({}, {0, 1, 99}, {0, 1, 101})), "nothing");
}

TEST(FenceTest, ASegmentReachesSixMetresBeyondItsEndAndNotBeforeItsStart) {
  constexpr Vec3 From{0, 2, 10}, To{20, 2, 10};
  EXPECT_EQ(Fence::SideOf(From, To, {25.9f, 0, 9}), 1);
  EXPECT_EQ(Fence::SideOf(From, To, {25.9f, 0, 11}), -1);
  EXPECT_EQ(Fence::SideOf(From, To, {26.1f, 0, 9}), 0);
  EXPECT_EQ(Fence::SideOf(From, To, {-0.1f, 0, 9}), 0);
}

TEST(BallParkTest, TheMoundIsABumpInASquare) {
  EXPECT_FLOAT_EQ(BallPark::GetBottomHeight({0, 5, 18}), 0.28f);
  EXPECT_FLOAT_EQ(BallPark::GetBottomHeight({3, 0, 18}), 0);
  EXPECT_NEAR(BallPark::GetBottomHeight({3, 0, 21}), -0.17f, 0.005f);
  EXPECT_EQ(BallPark::GetBottomHeight({3.1f, 0, 21}), 0);
}

TEST(BallParkTest, ABagIsTouchedOnOneOfItsSides) {
  const Vec3 first = BallPark::GetBasePos2(FirstBase);
  EXPECT_EQ(BallPark::CollisionBase(first), 1);
  EXPECT_EQ(BallPark::CollisionBase(first + Vec3::Right * 0.01f), 0);
  EXPECT_EQ(BallPark::CollisionBase(first + Vec3::Right * 0.51f), -1);
  EXPECT_EQ(BallPark::CollisionBase(BallPark::GetBasePos2(HomePlate)), -1);
}

using FenceBlocksTest = GameTest;

TEST_F(FenceBlocksTest, EachBlockRaisesItsStretchOfWallUntilAllAreTakenOff) {
  Game().m_data.m_currentStadium = Tables().stadiumResourceTable.Get(1);
  const Ref<StadiumFence> fence = SceneObject::Make("FenceNode_Stadium01")->Add<StadiumFence>();
  fence->nodes = {{-60, 2, -10}, {-50, 2, 100}, {-10, 2, 100}, {10, 2, 100}, {50, 2, 100}, {60, 2, -10}};
  fence->startBlockIDX = 1;
  fence->endBlockIDX = 3;
  fence->blockObject.assign(3, Template::Named("Match/field/BallInPlay"));
  BallPark::SetBallPark();
  const auto clears = [](float x, float y) {
    return BallPark::Fence_check({x, y, 99}, {x, y, 101}) >= BallPark::OverFence;
  };

  BallPark::SetFenceHigh(0);
  EXPECT_EQ(BallPark::FencePoints().size(), 6u);
  BallPark::SetFenceHigh(2);
  EXPECT_FALSE(clears(0, 4.9f));
  EXPECT_TRUE(clears(0, 5.1f));
  EXPECT_TRUE(clears(-30, 2.1f));
  EXPECT_TRUE(clears(30, 2.1f));
  const Ref<SceneObject> block = Scenes::Current().Find("BallInPlay");
  EXPECT_EQ(block->position.y, 3);

  BallPark::DestroyFenceBlock();
  RunFrames();
  EXPECT_TRUE(clears(0, 2.1f));
  EXPECT_FALSE(block);
}

}  // namespace
