// The search for a match of the club league. What it shares with the league's is tested there.
#include "localserver/features/club/Club.h"
#include "tests/ui/clubleague/MatchDayTest.h"

namespace {

class ClubMatchSearchTest : public MatchDayTest {
 protected:
  // The one popup is the club's page. During a search there would be another above it.
  bool IsOnThePage() { return UI().GetPopupCount() == 1 && player.CanTap("btnStart"); }
  void Back() {
    player.Back();
    Settle();
  }
};

TEST_F(ClubMatchSearchTest, WhoLeavesItIsBackInTheClubAndWhoWaitsMeetsAnotherClub) {
  Tap("btnStart");
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  EXPECT_THAT(player.Texts("MyCard"), testing::Contains("Owls Nest"));
  const std::string rank = TextIn("MyCard/Rank");
  EXPECT_FALSE(IsShown("OpponentCard/Rank"));
  Tap("btnTryLeave");
  EXPECT_TRUE(IsOnThePage());
  // An opponent is found within 15 seconds at most, so a search that went on in secret would have
  // a good chance to show itself here.
  RunSeconds(12);
  EXPECT_TRUE(IsOnThePage());
  Tap("btnStart");
  Back();
  EXPECT_TRUE(IsOnThePage());

  Tap("btnStart");
  ASSERT_TRUE(RunUntil([this] { return player.Sees("Opponent found!"); }, 15));
  // The player's rank must be the one seen in the first search, and the opponent's a different
  // one.
  EXPECT_EQ(TextIn("MyCard/Rank"), rank);
  EXPECT_TRUE(IsShown("OpponentCard/Rank"));
  EXPECT_NE(TextIn("OpponentCard/Rank"), rank);
  EXPECT_THAT(TextIn("OpponentCard/clubname"), testing::StartsWith("CPU "));
  EXPECT_TRUE(RunUntil([] { return IsGoingTo(GameState::InGame); }, 5));
}

TEST_F(ClubMatchSearchTest, ARefusedEntryLeadsBackToTheClub) {
  Refuse(Id::ConfrontationEnter);
  Tap("btnStart");
  // The first step back only closes the message of the refusal, and the search is still on show.
  // The second one leaves it.
  Back();
  EXPECT_TRUE(player.Sees("Finding an opponent"));
  Back();
  EXPECT_TRUE(IsOnThePage());
}

TEST_F(ClubMatchSearchTest, WhoseClubIsGoneLearnsItHere) {
  // The club is dissolved on the server alone. The client still believes in it and opens the
  // search.
  OnServer([](LocalServer::Call& call) { DissolveClub(call, *LocalServer::ClubOf(call)); });
  Tap("btnStart");
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("No Club"));
  Back();
  // There is no club to return to, so its page must be closed as well.
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(ClubMatchSearchTest, ALineThatBreaksDuringThePresentationEntersNoMatch) {
  Tap("btnStart");
  ASSERT_TRUE(RunUntil([this] { return player.Sees("Opponent found!"); }, 15));
  Line().Disconnect();
  // Six seconds are longer than the five in which a match begins when the line holds.
  EXPECT_FALSE(RunUntil([] { return IsGoingTo(GameState::InGame); }, 6));
  EXPECT_TRUE(player.Sees("The connection was lost"));
}

}  // namespace
