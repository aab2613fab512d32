// What follows a match of the club league.
#include "core/ui/Open.h"
#include "localserver/features/club/Club.h"
#include "model/team/ConfrontationTeamManager.h"
#include "samples/ending/EndStage.h"
#include "samples/pairing/SampleMatch.h"
#include "tests/ui/clubleague/MatchDayTest.h"
#include "tests/ui/ending/HurriedMatch.h"
#include "ui/ending/BattleGameEndClubUI.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using ClubMatchWalkTest = MatchDayTest;

// After a match whose line has broken since.
class ClubMatchEndTest : public MatchDayTest {
 protected:
  // Runs past the three seconds after which the buttons answer, so a test can tap at once. The
  // requests are emptied last, so that only those of the test itself are counted.
  ClubMatchEndTest() {
    UI().ClearPopup();
    RunFrames();
    Stage::EndClubMatch({.WinTeam = HomeAway::Home, .MyClubRank = 12});
    RunSeconds(3.3f);
    requests.clear();
  }

  // In the place of the one before.
  void Show(const ZezClubBattle::GameEndResult& result) {
    UI().ClearPopup();
    BattleNetworkClub::Instance()->Disconnect();
    RunFrames();
    // Emptied before the new screen opens, so a sound found later belongs to this result and not
    // to the case before.
    heard.clear();
    SetSampleResult(result);
    Open<BattleGameEndClubUI>()->SetGameEnd();
    // The verdict is still hidden at this point. The table of verdicts goes on from here, to 1.5
    // seconds for the banner and 3.5 for the buttons.
    RunSeconds(0.5f);
  }
};

TEST_F(ClubMatchWalkTest, AnotherMatchFollowsByATap) {
  Tap("btnStart");
  HurryThroughMatch(true);
  Stage::RunUntil("the end screen", [this] { return player.Find("btnRegame") && player.CanTap("btnRegame"); });
  Tap("btnRegame");
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  EXPECT_FALSE(player.Find("BattleGameEndClubUI"));
  HurryThroughMatch(false);
  EXPECT_TRUE(Game().IsClubMatch());
  // One for the start button and one for the tap on the end screen.
  EXPECT_EQ(TimesHeard(Id::ConfrontationEnter), 2);
}

TEST_F(ClubMatchEndTest, TheVerdictComesAfterASecondAndTheNextMatchAfterThree) {
  using enum HomeAway;
  const auto gold = New<Zez::Item>(Zez::ItemType::Gold, 0, 600), gems = New<Zez::Item>(Zez::ItemType::Gem, 0, 5);
  // Each reward has a "For You" of its own, and without a club point the club's line is left out.
  // When both sides lose, the banner is that of a draw but the sound is that of a defeat.
  const struct {
    ZezClubBattle::GameEndResult result;
    const char *banner, *sound;
    std::vector<std::string> earned;
  } cases[] = {
      {{.WinTeam = Home, .ClubPoint = 3, .Rewards = {gold, gems}},
       "winAni/Win",
       "KX_SFX_08_WIN",
       {"For Your Club", "x3", "For You", "x600", "For You", "x5"}},
      {{.WinTeam = Away, .Rewards = {gold}}, "winAni/Defeat", "KX_SFX_08_LOSE", {"For You", "x600"}},
      {{.WinTeam = None, .ClubPoint = 1}, "winAni/Draw", "KX_SFX_08_DRAW", {"For Your Club", "x1"}},
      {{.IsAllLose = true, .WinTeam = None}, "winAni/Draw", "KX_SFX_08_LOSE", {}},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.sound);
    Show(one.result);
    EXPECT_EQ(player.Texts("RewardGrid"), one.earned);
    EXPECT_FALSE(IsShown(one.banner));
    RunSeconds(1);
    EXPECT_TRUE(IsShown(one.banner));
    EXPECT_THAT(heard, Contains(one.sound));
    EXPECT_FALSE(player.CanTap("btnRegame"));
    RunSeconds(2);
    EXPECT_TRUE(player.CanTap("btnRegame"));
  }
}

TEST_F(ClubMatchEndTest, TheBackKeyLeavesForTheClubButClosesABoxFirst) {
  Show({.IsUnearnedWin = true, .WinTeam = HomeAway::Home});
  EXPECT_TRUE(player.Sees("You win by forfeit"));
  player.Back();
  RunSeconds(0.5f);
  EXPECT_TRUE(IsGoingTo(GameState::InGame));
  player.Back();
  RunSeconds(0.5f);
  EXPECT_TRUE(IsGoingToTheClub());
}

// After a way back into a match from the title, the phone does not know it.
TEST_F(ClubMatchEndTest, TheNextMatchNeedsTheClubsTeam) {
  const auto team = *ConfrontationTeamManager::team;
  // The count runs on over both rounds: with the team known nothing is asked, and without it the
  // search asks once. The rank is shown either way.
  for (const bool isKnown : {true, false}) {
    *ConfrontationTeamManager::team = isKnown ? team : nullptr;
    Show({.MyClubRank = 12});
    RunSeconds(3);
    Tap("btnRegame");
    EXPECT_EQ(TimesHeard(Id::ConfrontationInfo), isKnown ? 0 : 1);
    EXPECT_THAT(player.Texts("MyCard"), Contains("12th"));
  }
  Tap("btnTryLeave");
  EXPECT_TRUE(IsGoingToTheClub());
}

TEST_F(ClubMatchEndTest, WithoutTheClubsTeamItGoesBackToTheClub) {
  *ConfrontationTeamManager::team = nullptr;
  // The constructor's screen has no team left to search with, and the refusal brings none, so the
  // tap can only lead back.
  Refuse(Id::ConfrontationInfo);
  Tap("btnRegame");
  EXPECT_TRUE(IsGoingToTheClub());
}

TEST_F(ClubMatchEndTest, WhoseClubIsGoneIsNotLeftInTheEmptyPark) {
  // The club vanishes on the server while its end screen is open. The club's page is no longer a
  // place to return to, so the way out ends in the lobby.
  OnServer([](LocalServer::Call& call) { DissolveClub(call, *LocalServer::ClubOf(call)); });
  Tap("btnRegame");
  player.Back();
  RunSeconds(0.5f);
  EXPECT_TRUE(IsGoingTo(GameState::Lobby));
}

}  // namespace
