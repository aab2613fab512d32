#include "core/common/Shapes.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/Placement.h"
#include "match/fielding/ThrowChoice.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperSevenData.h"
#include "samples/match/Onlooker.h"
#include "tests/support/MatchTest.h"

namespace {

class PlayEndTest : public MatchTest {
 protected:
  // Nobody drops the ball.
  static void DrawHigh() { Game().InitRandomValue(List<int32_t>{1'500'000'000}); }

  static void Play(int angleX, int angleY, float speed, bool bunt = false) {
    Stage::BatBall(angleX, angleY, speed);
    DrawHigh();
    Defence().m_bBunt = bunt;
    Stage::RunToNextTurn();
  }
};

TEST_F(PlayEndTest, EachKindOfBallLeavesItsOutsRunsAndRunners) {
  const struct {
    const char* what;
    Stage::MatchSetUp start;
    int angleX, angleY;
    float speed;
    int outs, runs;
    const char* bases;
    bool nextBatter = true;
  } cases[] = {
      {"a grounder to short", {}, 105, -2, 28, 1, 0, "---"},
      {"a double play", {.first = true}, 76, 0, 38, 2, 0, "---"},
      {"a fly to centre", {.first = true}, 90, 40, 29, 1, 0, "1--"},
      {"a single", {}, 90, 12, 30, 0, 0, "1--"},
      {"a foul", {.first = true, .third = true}, 150, 5, 30, 0, 0, "1-3", false},
      {"a grand slam", {.first = true, .second = true, .third = true}, 110, 32, 44, 0, 4, "---"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    Enter(one.start);
    const int batter = Game().GetNowHitterIndex();
    Play(one.angleX, one.angleY, one.speed);
    EXPECT_EQ(Count().m_outCount, one.outs);
    EXPECT_EQ(Runs(), one.runs);
    EXPECT_EQ(Bases(), one.bases);
    EXPECT_EQ(Game().GetNowHitterIndex(), GameManager::GetHitterIndexCalc(batter + one.nextBatter));
    EXPECT_EQ(Count().m_strikeCount, one.nextBatter ? 0 : 1);
  }
}

TEST_F(PlayEndTest, OnlyABuntIsFoulForTheThirdStrike) {
  for (bool bunt : {false, true}) {
    Enter({.first = true});
    const int batter = Game().GetNowHitterIndex();
    TakePitches("ss");
    Play(160, -5, 12, bunt);
    EXPECT_EQ(Count().m_outCount, bunt ? 1 : 0);
    EXPECT_EQ(Count().m_strikeCount, bunt ? 0 : 2);
    EXPECT_EQ(Game().GetNowHitterIndex(), GameManager::GetHitterIndexCalc(batter + bunt));
    EXPECT_EQ(Bases(), "1--");
  }
}

TEST_F(PlayEndTest, AFoulFlyThatIsCaughtIsAnOut) {
  Enter();
  Play(139, 65, 21);
  EXPECT_EQ(Count().m_outCount, 1);
}

TEST_F(PlayEndTest, TheThirdOutBringsTheOtherSideIntoTheField) {
  for (bool bunt : {false, true}) {
    Enter({.outs = 2});
    const FieldPlayer before = Fielders()[DefencePosition::SS];
    TakePitches("ss");
    if (bunt) {
      Play(160, -5, 12, true);
    } else {
      Play(105, -2, 28);
    }

    EXPECT_EQ(Game().GetHomeAwayAttack(), HomeAway::Home);
    EXPECT_EQ(InGame().m_state, State::PitcherView);
    EXPECT_NE(Fielders()[DefencePosition::SS].model, before.model);
    for (const FieldPlayer& fielder : Fielders().All()) {
      EXPECT_TRUE(fielder.model->IsShown());
      EXPECT_LT(Common::DistanceXZ(fielder.model->position, Fielding::GetInitPos(fielder.part)), 1);
    }
  }
}

TEST_F(PlayEndTest, AnOutCountsForTheUsersDefenceByWhoFirstTookTheBall) {
  using enum Zez::MissionType;
  const struct {
    HomeAway mySide;
    int angleY, infield, outfield;
  } cases[] = {{HomeAway::Home, -2, 1, 0}, {HomeAway::Home, 40, 0, 1}, {HomeAway::Away, -2, 0, 0}};
  for (const auto& one : cases) {
    Enter({.mySide = one.mySide});
    UserSuperSevenData& week = *UserData::Instance()->userSuperSeven;
    week.SetData(New<Zez::SuperSevenInfo>(Zez::SuperSevenInfo{.MissionType = InfielderOut, .Step = 1}), 0);
    week.SetData(New<Zez::SuperSevenInfo>(Zez::SuperSevenInfo{.MissionType = OutfielderOut, .Step = 1}), 1);
    week.ClearAddProgress();
    Stage::BatBall(105, one.angleY, 28);
    DrawHigh();
    Game().GameMode = GameMode::PVP;  // Only a league match counts.
    ASSERT_TRUE(RunUntil([] { return Count().m_outCount == 1; }, 10));
    Game().GameMode = GameMode::Single;
    EXPECT_EQ(week.progressList.Find(InfielderOut), one.infield);
    EXPECT_EQ(week.progressList.Find(OutfielderOut), one.outfield);
    Stage::RunToNextTurn();
  }
}

TEST_F(PlayEndTest, TheEndOfTheGameIsNeverTakenBack) {
  Enter();
  Onlooker::Attend()->excuses = true;
  Stage::BatBall(90, 12, 30);
  Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
  Fielders().SetSceneChange(SceneChangeType::GameEnd, 150);
  Fielders().SetSceneChange(SceneChangeType::None, 25);
  Stage::RunToNextTurn();
  EXPECT_EQ(InGame().m_state, State::GameResult);
}

TEST_F(PlayEndTest, AFoulFlyThatIsCaughtStaysLiveUntilTheRunnersAreOnBase) {
  Enter({.first = true});
  Stage::BatBall(139, 65, 21);
  DrawHigh();
  ASSERT_TRUE(RunUntil([] { return ThePlay().m_bFlyOut; }, 10));
  Runners()[0].waitFrame = 2 * StepsPerSecond;
  Fielding::EndPlay();
  Runners().SetTargetBase();
  RunSeconds(1);
  EXPECT_EQ(InGame().m_state, State::DefenseView);
  Stage::RunToNextTurn();
  EXPECT_EQ(Runners().Count(), 1);
}

TEST_F(PlayEndTest, NothingOfAFlyOutIsLeftForTheNextPlay) {
  Enter();
  Play(90, 40, 29);
  EXPECT_FALSE(ThePlay().m_bFlyOut);
  EXPECT_FALSE(IsOutfielder(ThePlay().m_firstCatcherWho));
}

// It cuts to somebody who leaves, and each phone does so in its own time.
TEST_F(PlayEndTest, OnlyThePictureTurnsEverybodyToTheDugoutAtOnce) {
  Enter({.outs = 2});
  Stage::BatBall(90, 40, 28);
  DrawHigh();
  ASSERT_TRUE(RunUntil([] { return ThePlay().m_sceneChangeType == SceneChangeType::AttackRotation; }, 15));
  const std::array<FieldPlayer, FIELDER_NUM> before = Fielders().All();
  Fielders().FaceTheDugout();
  RunFrames();
  for (const FieldPlayer& fielder : Fielders().All()) {
    SCOPED_TRACE(ToText(fielder.part));
    EXPECT_EQ(fielder.angle, before[+fielder.part].angle);
    const Vec3 way = (Fielders().dockOutPos - fielder.model->position).Normalized();
    EXPECT_GT(Dot(fielder.model->rotation * Vec3::Forward, way), 0.99f);
  }
}

TEST_F(PlayEndTest, InAClubsCooperationTheNextHalfNeedsNoFade) {
  Enter({.outs = 2});
  Stage::BatBall(105, -2, 28);
  DrawHigh();
  ASSERT_TRUE(RunUntil([] { return ThePlay().m_sceneChangeType == SceneChangeType::AttackRotation; }, 15));
  const int half = Count().m_rotationCount;
  Game().GameMode = GameMode::ClubCooperation;
  ASSERT_TRUE(RunUntil([&] { return Count().m_rotationCount > half; }, 15));
  Game().GameMode = GameMode::Single;
  EXPECT_EQ(Runners().Count(), 0);
  EXPECT_EQ(Fielders()[DefencePosition::SS].card, Game().GetFielder(DefencePosition::SS));
  Stage::RunToNextTurn();
  EXPECT_EQ(InGame().m_state, State::PitcherView);
}

}  // namespace
