#include "match/field/BallPark.h"
#include "match/fielding/Catching.h"
#include "samples/match/Onlooker.h"
#include "tests/match/fielding/DefenceTest.h"

namespace {

using MovementTest = DefenceTest;

TEST_F(MovementTest, HeBrakesOverTheLastMetresOnceHeIsInHisStride) {
  const struct {
    float distance;
    int stepsRun;
    bool mayBrake;
    RunStep step;
    float moved;
  } cases[] = {{3, 10, true, RunStep::Running, Pace},      {2.9f, 9, true, RunStep::Running, Pace},
               {2.9f, 10, false, RunStep::Running, Pace},  {2.9f, 10, true, RunStep::Breaking, Pace - 0.005f},
               {0.12f, 0, false, RunStep::Running, 0.12f}, {0.1f, 10, true, RunStep::StandPlay, 0}};
  Freeze();
  FieldPlayer& fielder = Man(SS);
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} m after {1} steps", each.distance, each.stepsRun));
    fielder.pos = {};
    fielder.runningFrame = each.stepsRun;
    Fielding::PlayAnimRun(fielder, Pace);
    EXPECT_EQ(Fielding::RunningProc(fielder, {each.distance, 0, 0}, each.mayBrake), each.step);
    EXPECT_FLOAT_EQ(fielder.pos.x, each.moved);
  }
}

TEST_F(MovementTest, TheBallIsTakenOnTheStepAfterItsFrame) {
  constexpr auto Kind = FielderCatchingType::NormalCatch;
  constexpr int Due = 60;
  Freeze();
  FieldPlayer& fielder = Man(SS);
  const auto stepAt = [&](int frame) {
    TheFlight().m_frame = frame;
    return Fielding::CatchAniProc(fielder, Kind, Due, true);
  };
  const int leadIn = fielder.ani->GetAniBeforeFrame(Kind);
  EXPECT_EQ(stepAt(Due - leadIn - 1), CatchAniStep::None);
  EXPECT_EQ(stepAt(Due - leadIn), CatchAniStep::CatchBeforeAni);
  EXPECT_EQ(stepAt(Due), CatchAniStep::CatchBeforeAni);
  EXPECT_EQ(Play().m_ballWho, NONE);

  EXPECT_EQ(stepAt(Due + 1), CatchAniStep::Catch);
  EXPECT_EQ(Play().m_ballWho, SS);
  EXPECT_EQ(fielder.waitFrame, fielder.ani->GetAniAfterFrame(Kind));
  EXPECT_EQ(stepAt(Due + 2 + fielder.waitFrame), CatchAniStep::CatchAniEnd);
  EXPECT_EQ(Fielders().catchFlow, std::vector{SS});
}

TEST_F(MovementTest, AReplayBringsBackWhatEachWasDoing) {
  Freeze();
  Fielding::PlayAnimRun(Man(CF), Pace);
  std::array<FielderAniData, FIELDER_NUM> recorded;
  for (FieldPlayer& fielder : Fielders().All()) recorded[+fielder.part] = fielder.ani->Snapshot();
  Thaw();
  Fielding::SetFielderObjectsReplay(recorded);
  EXPECT_EQ(Man(CF).ani->CurrentAni(FielderAniType::Run), Pace);
  EXPECT_TRUE(Man(LF).ani->Plays(FielderAniType::Idle));
}

TEST_F(MovementTest, ACatchOnTheRunDoesNotCarryHimThroughTheWall) {
  Freeze();
  Onlooker::Attend()->excuses = true;
  FieldPlayer& fielder = Man(CF);
  while (BallPark::Fence_check(fielder.pos, fielder.pos + Vec3{0, 0, 1.5f}) < 0) fielder.pos.z += 0.25f;
  const float start = fielder.pos.z;
  Fielding::SetFielderPos(fielder);
  Fielding::SetAngle(fielder, 90);
  fielder.ani->PlayAnim(FielderAniType::Catch, +FielderCatchingType::FlyBallCatchRun_Back);
  fielder.waitFrame = 40;
  RunSeconds(0.7f);
  EXPECT_NEAR(fielder.model->position.z - start, 1, 0.25f);
}

}  // namespace
