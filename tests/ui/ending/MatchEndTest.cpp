// What the league's end screen makes of a result, without a battle server.
#include "app/global/LiveBattle.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "model/account/UserRecordData.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "samples/ending/EndStage.h"
#include "samples/pairing/SampleMatch.h"
#include "tests/support/LobbyTest.h"
#include "ui/ending/BattleGameEndUI.h"
#include "ui/pairing/BattleMatchUser.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::ElementsAreArray;
using Shown = BattleMatchUser::State;

// Opens the league's end screen on made-up results and checks what it tells and when. The
// constructor stages one finished match, and Show then puts a new result and a new screen in the
// place of the old ones, so a whole table of cases shares that match. The waits in the tests
// therefore add up from the last call of Show. Whatever class a result names, Show replaces it
// with the second.
class MatchEndTest : public LobbyTest {
 protected:
  MatchEndTest() { Stage::EndLeagueMatch({.PreClassId = Zez::UserClass(1)}); }

  // In the place of the one before. The player is at home, and was in the second class.
  void Show(ZezBattle::GameEndResult result) {
    UI().ClearPopup();
    RunFrames();
    heard.clear();
    result.PreClassId = Zez::UserClass(2);
    SetSampleResult(result);
    // The match outlives each case, so the flag must also be set back to false.
    Game().m_data.IsAllLose = result.IsAllLose;
    Open<BattleGameEndUI>()->SetGameEnd();
    RunFrames(2);
  }
  Shown StateOf(const char* card) const { return player.Find<BattleMatchUser>(card)->state; }
};

TEST_F(MatchEndTest, TheVerdictComesAfterASecondWithTheGoldOfTheClassBefore) {
  using enum HomeAway;
  // The player's own gold is 40 each time, but only the draw shows it. Otherwise the winner's 130
  // is named, to the loser as well. If all lose, both cards show a loss though a winner is given,
  // and zero trophies are written with a plus.
  const struct {
    HomeAway winner;
    bool allLose;
    int trophies;
    Shown mine, theirs;
    const char *sound, *title, *gold, *written;
  } cases[] = {
      {Home, false, 40, Shown::Win, Shown::Lose, "KX_SFX_08_WIN", "Winner's Gold", "130", "+40"},
      {Away, false, -12, Shown::Lose, Shown::Win, "KX_SFX_08_LOSE", "Winner's Gold", "130", "-12"},
      {None, false, 0, Shown::Draw, Shown::Draw, "KX_SFX_08_DRAW", "Gold Earned", "40", "+0"},
      {Home, true, -12, Shown::Lose, Shown::Lose, "KX_SFX_08_LOSE", "Winner's Gold", "130", "-12"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(testing::Message() << ToText(one.winner) << one.allLose);
    Show({.IsAllLose = one.allLose,
          .WinTeam = one.winner,
          .MyRewardGold = 40,
          .MyRewardTrophy = one.trophies,
          .PreContinuousWinLose = 3,
          .PostContinuousWinLose = 4,
          .OtherPreContinuousWinLose = 2});
    // The player's card has the streak after the match, 4 and not 3, while the opponent's has the
    // one given from before it.
    EXPECT_THAT(player.Texts("MyCard/winningStreak"), Contains("4"));
    EXPECT_THAT(player.Texts("OpponentCard/winningStreak"), Contains("2"));
    // The waits add up: no verdict at 0.8 seconds, the verdict by 1.8, and the buttons by 3.3.
    RunSeconds(0.8f);
    EXPECT_EQ(StateOf("MyCard"), Shown::Idle);
    RunSeconds(1);
    EXPECT_EQ(StateOf("MyCard"), one.mine);
    EXPECT_EQ(StateOf("OpponentCard"), one.theirs);
    EXPECT_THAT(heard, Contains(one.sound));
    EXPECT_THAT(player.Texts("rewardMoney"), ElementsAre(one.title, one.gold));
    EXPECT_THAT(player.Texts("Trophies/Amount"), ElementsAre(one.written));
    EXPECT_EQ(player.Find<Label>("Trophies/Amount")->color.b < 1, one.trophies < 0) << "a loss is red";
    EXPECT_FALSE(player.Find("GetBox")->IsShown());
    EXPECT_FALSE(player.CanTap("btnRegame"));
    RunSeconds(1.5f);
    EXPECT_TRUE(player.CanTap("btnRegame"));
  }
}

TEST_F(MatchEndTest, ItTellsOfAForfeitAndOfTheSurvivalEventsEnd) {
  // A forfeit without a winner is told like a lost one.
  const std::pair<ZezBattle::GameEndResult, const char*> cases[] = {
      {{.IsUnearnedWin = true, .WinTeam = HomeAway::Home}, "You win by forfeit"},
      {{.IsUnearnedWin = true, .WinTeam = HomeAway::Away}, "was forfeited"},
      {{.IsUnearnedWin = true, .WinTeam = HomeAway::None}, "was forfeited"},
      {{.SuperSurvivalEnded = true}, "event has ended"},
  };
  for (const auto& [result, text] : cases) {
    Show(result);
    RunSeconds(0.5f);
    EXPECT_TRUE(player.Sees(text)) << text;
    player.Back();
    RunSeconds(0.5f);
    EXPECT_EQ(UI().GetPopupCount(), 1) << "the key closes the box, and does not leave the match too";
    // Leaving the end screen is what sends this request, so none means that the player has stayed.
    EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::DoubleGoldCheck), 0);
  }
}

TEST_F(MatchEndTest, AModeIsAnnouncedOnlyByTheGameThatOpensIt) {
  // The counts in between have no text, so a mode that is already open is not announced again.
  const std::pair<int, std::vector<std::string>> cases[] = {{2, {}},
                                                            {3, {"Scrapbook is open!"}},
                                                            {4, {}},
                                                            {5, {"Daily Drills are open!"}},
                                                            {8, {"The World League is open!"}},
                                                            {12, {"Private Lessons are open!"}}};
  // Draws and losses count as games too: 8 is made of 6 wins, a draw and a loss.
  for (const auto& [games, texts] : cases) {
    *User().record->Data = {.Win = games - 2, .Draw = 1, .Lose = 1};
    Show({});
    RunSeconds(0.4f);
    EXPECT_THAT(player.Texts("contentsOpenAlert"), ElementsAreArray(texts)) << games;
  }
}

TEST_F(MatchEndTest, ThereIsNoRematchWhereTheServerAllowsNoneOrTheOpponentHasGone) {
  // Either reason is enough to mask the rematch, but only an opponent who has gone changes the
  // card.
  for (const auto& [allowed, isThere] : {std::pair(true, true), {false, true}, {true, false}}) {
    LiveBattle::Current().battleExistOpponent = isThere;
    Show({.IsRematchable = allowed});
    // Past the moment when the buttons come, so the mask is seen in its final state.
    RunSeconds(3.3f);
    EXPECT_EQ(player.Find("btnRematchMask")->IsShown(), !allowed || !isThere);
    EXPECT_EQ(StateOf("OpponentCard") == Shown::Out, !isThere);
  }
}

}  // namespace
