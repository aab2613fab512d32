#include "engine/world/Animator.h"
#include "match/actors/Batter.h"
#include "match/play/DefenceManager.h"
#include "model/team/BattleTeamData.h"
#include "tests/support/MatchTest.h"

namespace {

using TurnFlowTest = MatchTest;

TEST_F(TurnFlowTest, TakenPitchesAreCountedUntilTheBatterWalksOrStrikesOut) {
  Enter({.first = true, .third = true});
  TakePitches("bsbsb");
  EXPECT_EQ(Count().m_ballCount, 3);
  EXPECT_EQ(Count().m_strikeCount, 2);

  TakePitches("b");
  EXPECT_EQ(Bases(), "123");
  EXPECT_EQ(Runs(), 0);
  TakePitches("bbbb");
  EXPECT_EQ(Bases(), "123");
  EXPECT_EQ(Runs(), 1);

  TakePitches("sss");
  EXPECT_EQ(Count().m_outCount, 1);
  EXPECT_EQ(Game().GetNowHitterIndex(), 3);
  EXPECT_EQ(Game().GetNowPitcher()->record.strikeOutCount, 1);
  EXPECT_EQ(Game().GetNowPitcher()->record.R, 1);
}

TEST_F(TurnFlowTest, AThirdStrikeIsBookedBeforeTheStealAndAThirdOutStopsIt) {
  Enter({.first = true, .outs = 1});
  TakePitches("ss");
  Defence().StealRunner(FirstBase);
  Stage::TakePitch(true);
  EXPECT_EQ(Count().m_outCount, 2);
  EXPECT_EQ(Defence().m_status, DefenceManager::Status::Steal);
  EXPECT_FALSE(InGame().GetNowBatterObject()->IsShown());  // The box is still taken.
  const Batter& struckOut = *InGame().batter;
  EXPECT_TRUE(struckOut.object->Get<Animator>()->IsIn("Angry", struckOut.animLayer));

  Enter({.first = true, .outs = 2});
  TakePitches("ss");
  Defence().StealRunner(FirstBase);
  Stage::TakePitch(true);
  EXPECT_EQ(Defence().m_status, DefenceManager::Status::None);
  Stage::RunToNextTurn();
  EXPECT_EQ(InGame().m_state, State::PitcherView);
  EXPECT_EQ(Count().m_outCount, 0);
}

TEST_F(TurnFlowTest, HeIsAngryAboutACalledThirdStrikeUntilTheNextBatterComes) {
  constexpr float SeenLonger = 1;  // Seconds, when the user pitches.
  Enter();
  TakePitches("ss");
  Stage::TakePitch(true);
  const Ref<Batter> batter = InGame().batter;
  const Ref<Animator> animator = batter->object->Get<Animator>();
  float secondsLeft = 0;
  ASSERT_TRUE(RunUntil([&] {
    if (InGame().batter != batter) return true;
    secondsLeft = animator->StateLength(batter->animLayer) * (1 - animator->NormalizedTime(batter->animLayer));
    return false;
  }));
  EXPECT_GT(secondsLeft, SeenLonger);
}

TEST_F(TurnFlowTest, BallFourIsAWalkAlsoWhenTheRunnerGoes) {
  Enter({.second = true});
  TakePitches("bbb");
  Defence().StealRunner(SecondBase);
  TakePitches("b");
  EXPECT_EQ(Bases(), "12-");
}

TEST_F(TurnFlowTest, TheComputerRelievesASpentPitcher) {
  Enter({.prepare = [](BattleTeamData&, BattleTeamData& other) { other.GetCurrentPitcher()->pitchAbleCount = 1; }});
  const Ref<SceneObject> starter = InGame().GetNowPitcherObject();
  TakePitches("s");
  EXPECT_EQ(Game().GetNowPitcher()->positionType, PositionType::RP);
  EXPECT_FALSE(starter->IsShown());
  EXPECT_TRUE(InGame().GetNowPitcherObject()->IsShown());
  TakePitches("s");
  EXPECT_EQ(Count().m_strikeCount, 2);
}

TEST_F(TurnFlowTest, WhoChoosesNoPitchThrowsABadOne) {
  Enter({.mySide = HomeAway::Home});
  ASSERT_TRUE(RunUntil([] { return Defence().m_pitchingBallShow; }, 12));
  EXPECT_TRUE(ThePitch().IsBadBall);
  EXPECT_EQ(ThePitch().PitchTiming, PitchingTiming::Miss);
}

}  // namespace
