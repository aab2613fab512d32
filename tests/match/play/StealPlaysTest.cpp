#include "match/pitch/Pitcher.h"
#include "tables/SysMessageTable.h"
#include "tests/match/play/PlayTest.h"

namespace {

class StealPlaysTest : public PlayTest {
 protected:
  static std::string Thieves() {
    std::string bases;
    for (int base : {FirstBase, SecondBase, ThirdBase}) bases += Defence().CheckBaseSteal(base) ? "x" : "-";
    return bases;
  }
};

TEST_F(StealPlaysTest, AThiefPushesThoseAheadOfHimAndHoldsThoseBehind) {
  Enter({.first = true, .second = true, .third = true});
  const std::pair<int, const char*> clicks[] = {
      {SecondBase, "-xx"}, {FirstBase, "xxx"}, {SecondBase, "--x"}, {FirstBase, "xxx"}, {ThirdBase, "---"}};
  for (const auto& [base, thieves] : clicks) {
    Defence().ClickStealRunner(base);
    EXPECT_EQ(Thieves(), thieves);
  }

  Enter({.first = true, .third = true});
  Defence().ClickStealRunner(FirstBase);
  Defence().ClickStealRunner(SecondBase);
  EXPECT_EQ(Thieves(), "x--");
}

TEST_F(StealPlaysTest, AStealEndsAsItWasDrawnAndTheBatterStaysUp) {
  const struct {
    Stage::MatchSetUp before;
    int base;
    float draws;
    const char* after;
  } steals[] = {{{.first = true}, FirstBase, 0.2f, "-9-, 0 out, 0 in, batter 1"},
                {{.first = true}, FirstBase, 0.99f, "---, 1 out, 0 in, batter 1"},
                {{.second = true}, SecondBase, 0.2f, "--9, 0 out, 0 in, batter 1"},
                {{.second = true}, SecondBase, 0.99f, "---, 1 out, 0 in, batter 1"},
                {{.third = true}, ThirdBase, 0.2f, "---, 1 out, 0 in, batter 1"},
                {{.first = true, .second = true}, FirstBase, 0.2f, "-98, 0 out, 0 in, batter 1"}};
  for (const auto& steal : steals) {
    Enter(steal.before);
    GivenDraws(steal.draws);
    Defence().ClickStealRunner(steal.base);
    RunToThePlay();
    EXPECT_EQ(Defence().m_status, Status::Steal);
    Stage::RunToNextTurn();
    EXPECT_EQ(Situation(), steal.after);
    EXPECT_EQ(Count().m_ballCount + Count().m_strikeCount, 1);
  }
}

TEST_F(StealPlaysTest, TheFoulBeforeItDoesNotCutAStealShort) {
  Enter({.first = true});
  PlayBall(25, -5, 28);
  GivenDraws(0.2f);
  Defence().ClickStealRunner(FirstBase);
  RunToThePlay();
  Stage::RunToNextTurn();
  EXPECT_EQ(Situation(), "-9-, 0 out, 0 in, batter 1");
}

TEST_F(StealPlaysTest, APickOffCatchesOnlyARunnerWhoMeantToGo) {
  for (int base : {FirstBase, SecondBase, ThirdBase}) {
    for (bool meansToGo : {false, true}) {
      SCOPED_TRACE(base);
      Enter({.mySide = HomeAway::Home,
             .first = base == FirstBase,
             .second = base == SecondBase,
             .third = base == ThirdBase});
      GivenDraws(0.5f);
      const std::string before = Situation();
      if (meansToGo) Defence().StealRunner(base);
      Defence().ClickPickOff(base);
      EXPECT_EQ(Defence().m_status, Status::PickOff);
      Stage::RunToNextTurn();
      EXPECT_EQ(Situation(), meansToGo ? "---, 1 out, 0 in, batter 1" : before);
    }
  }
}

TEST_F(StealPlaysTest, APickOffOutOfTheWindUpTakesThePitchsPlace) {
  Enter({.first = true});
  GivenDraws(0.5f);
  ASSERT_TRUE(RunUntil([] { return InGame().pitcher->IsPitching; }));
  Defence().PickOff(FirstBase);
  Stage::RunToNextTurn();
  EXPECT_EQ(Count().m_ballCount + Count().m_strikeCount, 0);
  TakePitches("b");
  EXPECT_EQ(Count().m_ballCount, 1);
  EXPECT_EQ(Situation(), "9--, 0 out, 0 in, batter 1");
}

TEST_F(StealPlaysTest, PickOffsAreLimitedAndNeedARunner) {
  Enter({.mySide = HomeAway::Home, .first = true});
  GivenDraws(0.5f);
  Defence().ClickPickOff(SecondBase);
  EXPECT_EQ(InGame().m_state, State::PitcherView);
  for (int thrown = 1; thrown <= 3; ++thrown) {
    Defence().ClickPickOff(FirstBase);
    Defence().ClickPickOff(FirstBase);
    Defence().ClickStealRunner(FirstBase);
    EXPECT_EQ(Count().m_pickOffCount, thrown);
    EXPECT_EQ(Thieves(), "---");
    Stage::RunToNextTurn();
  }
  Defence().ClickPickOff(FirstBase);
  EXPECT_EQ(InGame().m_state, State::PitcherView);
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Ingame_PickoffLimit)));
  // A battle server's word is not limited, but is followed only once.
  Defence().PickOff(FirstBase);
  Defence().PickOff(FirstBase);
  EXPECT_EQ(Count().m_pickOffCount, 4);
}

}  // namespace
