#include <random>

#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/calls/DefenceMissMark.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "samples/match/Onlooker.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"

namespace {

class JobsTest : public MatchTest {
 protected:
  static void BatIntoField(int angleX, int angleY, float speed, const List<int32_t>& draws) {
    Stage::BatBall(angleX, angleY, speed);
    Game().InitRandomValue(draws);
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
  }

  static bool IsLive() {
    const FielderData& play = ThePlay();
    if (play.m_tempState == FielderState::SceneChange) return false;
    return play.m_state == FielderState::Catching || play.m_state == FielderState::Throwing;
  }

  // Follows the play step by step, as somebody would who watches it.
  void WatchThePlay() {
    constexpr float LongestStep = 0.45f, LongestReach = 0.6f;
    const FielderData& play = ThePlay();
    for (int step = 0; IsLive(); ++step) {
      ASSERT_LT(step, 30 * StepsPerSecond) << "The play does not end";
      std::array<Vec3, FIELDER_NUM> before;
      for (const FieldPlayer& fielder : Fielders().All()) before[+fielder.part] = fielder.model->position;
      const Vec3 ballBefore = BallInPlay().m_ballObj->WorldPosition();
      const float pace = TheFlight().VelocityAt(TheFlight().m_frame) * StepSeconds;
      const bool wasLoose = play.m_ballWho == DefencePosition::NONE;
      RunFrames();
      if (!IsLive()) return;

      for (const FieldPlayer& fielder : Fielders().All()) {
        ASSERT_LT(Common::DistanceXZ(before[+fielder.part], fielder.model->position), LongestStep)
            << Format("{0} pops as {1} in step {2}", fielder.part, fielder.job, step);
      }
      if (play.m_ballWho == DefencePosition::NONE) continue;
      const FieldPlayer& holder = Fielders()[play.m_ballWho];
      const Vec3 ball = BallInPlay().m_ballObj->WorldPosition();
      ASSERT_LT(Common::DistanceXZ(ball, holder.model->position), 2);
      if (wasLoose) {
        EXPECT_LT(Distance(ballBefore, ball), pace + LongestReach)
            << Format("The ball pops to {0} as {1} in step {2}, kind {3}", holder.part, holder.job, step,
                      holder.ani->m_data.m_currentAni);
      }
    }
  }
};

TEST_F(JobsTest, AnyBallIsPlayedToItsEndAndNobodyPopsFromPlaceToPlace) {
  for (int seed : ::Runs(20, 3000)) {
    std::mt19937 random(seed);
    const auto from = [&](int least, int most) { return least + int(random() % (most - least + 1)); };
    Enter({.first = from(0, 1) == 1, .second = from(0, 2) == 0, .third = from(0, 2) == 0, .outs = from(0, 2)});
    List<int32_t> draws = List<int32_t>::Empty();
    for (int i = 0; i < 30; ++i) draws.Add(int32_t(random() >> 1));
    const int angleX = from(40, 140), angleY = from(-12, 50), speed = from(12, 38);
    SCOPED_TRACE(Format("seed {0}: {1} {2} {3}", seed, angleX, angleY, speed));
    BatIntoField(angleX, angleY, float(speed), draws);
    RunFrames();  // With the cut to the field they are put in their places.
    WatchThePlay();
    Stage::RunToNextTurn();
  }
}

TEST_F(JobsTest, AMissedBallIsMarkedForASecondAndPickedUpAgain) {
  Enter();
  BatIntoField(105, -2, 28, {1'500'000'000});
  ThePlay().m_normalCatch.bSuc = false;
  const Ref<SceneObject> mark = DefenceHud().missmark->object;
  ASSERT_TRUE(RunUntil([&] { return mark->IsShown(); }, 5));
  RunSeconds(0.9f);
  EXPECT_TRUE(mark->IsShown());
  RunSeconds(0.2f);
  EXPECT_FALSE(mark->IsShown());

  WatchThePlay();
  EXPECT_NE(ThePlay().m_ballWho, DefencePosition::NONE);
  Stage::RunToNextTurn();
  EXPECT_NE(Runners().GetRunnerCurrentBase(FirstBase), -1);
}

TEST_F(JobsTest, AThrowThatIsDroppedIsALooseBallAndNoOut) {
  Enter();
  BatIntoField(105, -2, 28, {1'500'000'000});
  const FielderData& play = ThePlay();
  ASSERT_TRUE(RunUntil([&] { return play.m_ballTaker == DefencePosition::B1; }, 10));
  Fielders()[DefencePosition::B1].cInfo.bSuc = false;
  ASSERT_TRUE(RunUntil([&] { return play.m_baseCoverMissCount == 1; }, 5));
  EXPECT_EQ(play.m_state, FielderState::Catching);
  EXPECT_EQ(Count().m_outCount, 0);
  WatchThePlay();
  EXPECT_NE(play.m_ballWho, DefencePosition::NONE);
}

TEST_F(JobsTest, AThrowThatIsDroppedAfterAFoulFlyIsInPlay) {
  Enter({.third = true});
  BatIntoField(137, 52, 27, {1'500'000'000});
  const FielderData& play = ThePlay();
  ASSERT_TRUE(RunUntil([&] { return play.m_bFlyOut && play.m_ballTaker == DefencePosition::C; }, 10));
  Fielders()[DefencePosition::C].cInfo.bSuc = false;
  ASSERT_TRUE(RunUntil([&] { return play.m_baseCoverMissCount == 1; }, 5));
  WatchThePlay();
  EXPECT_FALSE(play.m_bFoul);
}

TEST_F(JobsTest, ARunnerWhoIsNotForcedIsOutOnlyByATag) {
  Enter({.first = true});
  Stage::BatBall(70, -5, 22);
  Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
  const FielderData& play = ThePlay();
  // With the batter out of the way, the man from first may go back.
  Onlooker::Attend()->excuses = true;
  Game().InitRandomValue({1'500'000'000});
  Fielders().AddOut(Runners().Count() - 1);
  ASSERT_TRUE(RunUntil([] { return Count().m_outCount == 2 || !IsLive(); }));

  ASSERT_TRUE(Runners()[0].outFlag);
  const FieldPlayer& tagger = Fielders()[play.m_ballWho];
  EXPECT_TRUE(tagger.ani->Plays(FielderAniType::Tag));
  EXPECT_LT(Common::DistanceXZ(tagger.pos, Runners()[0].pos), 1.6f);
}

TEST_F(JobsTest, AThrowHomeThatIsTooLateForOneManGetsTheNextFromEitherSide) {
  constexpr int ToSpare = 13;  // Steps by which the ball beats him.
  for (const int angleX : {130, 50}) {
    SCOPED_TRACE(angleX);
    Enter({.second = true, .third = true});
    BatIntoField(angleX, 34, 22, {1'500'000'000});
    const FieldPlayer& catcher = Fielders()[DefencePosition::C];
    ASSERT_TRUE(RunUntil([] { return ThePlay().m_ballTaker == DefencePosition::C; }, 10));
    STRunner& next = Runners()[1];
    ASSERT_EQ(next.targetBase, HomePlate);
    const int ball = catcher.cInfo.cbFrame - TheFlight().m_frame;
    next.waitFrame = std::max(ball + ToSpare - BaseRunning::GetRunArriveFrame(next, HomePlate), 0);

    ASSERT_TRUE(RunUntil([&] { return next.outFlag || !IsLive(); }, 10));
    EXPECT_TRUE(next.outFlag);
    EXPECT_FALSE(Runners()[0].outFlag);
    EXPECT_LT(Common::DistanceXZ(catcher.pos, next.pos), 1.6f);
  }
}

TEST_F(JobsTest, AfterTheThirdOutEverybodyTurnsInHisTimeAndNobodyWalksBackward) {
  struct Leaver {
    Vec3 pos;
    float angle = 0, turned = 0;
  };
  constexpr float MostInAStep = 8;  // Degrees.
  Enter({.first = true, .outs = 2});
  BatIntoField(105, -5, 28, {1'500'000'000});
  ASSERT_TRUE(RunUntil([] { return EndsTheHalf(ThePlay().m_sceneChangeType); }, 20));

  std::map<SceneObject*, Leaver> leavers;
  const auto follow = [&](const auto& person) {
    const auto [last, isNew] = leavers.try_emplace(person.model.Get(), Leaver{person.pos, person.angle});
    const Vec3 step = person.pos - last->second.pos;
    const float turn = std::fabs(Common::DiffAngle(last->second.angle, person.angle));
    EXPECT_LT(turn, MostInAStep) << person.model->name;
    EXPECT_GT(Dot(step, Common::GetMoveAngleFrame({}, person.angle, 1)), -0.001f) << person.model->name;
    last->second = {person.pos, person.angle, last->second.turned + turn};
  };
  for (int step = 0; step < 2 * StepsPerSecond; ++step) {
    const VirCamType shot = Cameras().CurrentVirtualCamId;
    RunFrames();
    if (Cameras().CurrentVirtualCamId != shot) leavers.clear();  // Nobody sees what happens at a cut.
    for (const FieldPlayer& fielder : Fielders().All()) {
      if (fielder.job == FielderJob::DockOut) follow(fielder);
    }
    for (const STRunner& runner : Runners().All()) {
      if (runner.state == RunnerState::RunningDockOut) follow(runner);
    }
  }
  EXPECT_TRUE(std::ranges::any_of(leavers, [](const auto& one) { return one.second.turned > 120; }));
}

TEST_F(JobsTest, FieldersComeOutOfTheDugoutToTheirPlaces) {
  Enter();
  BatIntoField(105, -2, 28, {1'500'000'000});
  Fielders().SetSceneChange(SceneChangeType::None, 10000);
  for (FieldPlayer& fielder : Fielders().All()) {
    fielder.pos = {26, 0, -5};
    fielder.SetJob(FielderJob::DockOutToDefence);
  }
  RunSeconds(25);
  for (const FieldPlayer& fielder : Fielders().All())
    EXPECT_LE(Common::DistanceXZ(fielder.pos, fielder.startPos), 0.1f);
}

TEST_F(JobsTest, ARelayManWhoHasLeftHisPostStillTakesTheThrow) {
  Enter({.first = true});
  BatIntoField(72, 22, 36, {1'500'000'000});
  const FielderData& play = ThePlay();
  const DefencePosition relayMan = play.m_relayerWho;
  ASSERT_TRUE(RunUntil([&] { return play.m_ballWho != DefencePosition::NONE; }, 10));
  Fielders()[relayMan].SetJob(FielderJob::None);  // As after a ball that he has fumbled himself.
  EXPECT_TRUE(RunUntil([&] { return play.m_ballWho == relayMan; }, 10));
  WatchThePlay();
}

TEST_F(JobsTest, WhoIsEarlyUnderAHighBallCallsForIt) {
  for (int angleX : {84, 88, 92, 96}) {
    Enter();
    BatIntoField(angleX, 50, 30, {1'500'000'000});
    const FielderAniManager& ani = *Fielders()[ThePlay().m_normalCatch.def].ani;
    EXPECT_TRUE(RunUntil([&] { return ani.Plays(FielderAniType::CallPlay); }, 6)) << angleX;
  }
}

}  // namespace
