// The rankings and the ends of weeks and seasons, played by touches against the local server.
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/ranking/PlayerRankListUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

namespace {

using LocalServer::Cycle;
using LocalServer::Period;

// Fixture that places the clock just before a week and a season end, counts wins on the server,
// and then lets time run over the edge. Tests look at the ranking screens, at the requests the
// client sends, and at the shows that tell of the result on the home page.
class RankingTest : public LobbyTest {
 protected:
  // An hour before a week and a season end.
  void ComeBackBeforeTheEnd(int wins) {
    // The clock moves before the wins are reported, so that they belong to the period about to
    // end. Tests then need to add just over an hour to be in the next one.
    app.clock.utc = Period{Cycle::Season, 90}.End() - TimeSpan::FromHours(1);
    RestartGame();
    OnServer([&](LocalServer::Call& call) {
      for (int game = 0; game < wins; ++game) CountInRankings(call, LocalServer::WinLoseType::Win, 40);
    });
  }
  int LinesShown() const { return Scenes::Current().FindAll<PlayerRankListUI>().size(); }
  // Gives the screen a second to appear and three more to play before leaving it. The back button
  // is searched for below that screen, since others may have one of the same name.
  void WatchShow(const char* screen) {
    RunSeconds(1);
    EXPECT_TRUE(player.Find(screen)) << screen;
    RunSeconds(3);
    Tap(player.Find(screen)->FindBelow("btn_Back"));
  }
};

TEST_F(RankingTest, ThreeTabsShowRivalsAndThePlayerAndALineOpensAProfile) {
  ComeBackBeforeTheEnd(5);
  Tap("btn_Ranking");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("15"));  // Points for five wins.
  EXPECT_GT(LinesShown(), 4);
  // The second line is a rival run by the server, whose name begins with CPU; the profile that
  // opens must be that one and not the player's.
  Tap(Scenes::Current().FindAll<PlayerRankListUI>().at(1));
  EXPECT_THAT(player.Texts("MyInfo"), testing::Contains(testing::StartsWith("CPU ")));
  player.Back();
  RunSeconds(1);

  TapText("Global");
  // Five wins at the 40 points passed to CountInRankings. The weekly table counted the same wins
  // as 15, or 3 each.
  EXPECT_TRUE(player.Sees("200"));
  TapText("Country");
  EXPECT_THAT(player.Texts("nationRankUI/myRank"), testing::Contains(" United States of America"));
  Tap("myRank/btn_PlayerList");
  RunSeconds(1);
  EXPECT_TRUE(player.Find("NationalPlayerListPopupUI"));
  player.Back();
  RunSeconds(1);
  Tap("btn_Reward");
  EXPECT_TRUE(player.Find("RewardPopUpUI"));
}

TEST_F(RankingTest, AWeekAndASeasonThatTurnWhileTheyAreOpenAreFetchedOnce) {
  ComeBackBeforeTheEnd(5);
  Tap("btn_Ranking");
  RunSeconds(1);
  TapText("Global");
  // Forgets what opening the tabs has sent, so the counts below hold only what the turn of the
  // periods causes.
  requests.clear();
  LetPass(TimeSpan::FromHours(1));
  // Long enough for a repeated fetch to show itself in the counts.
  RunSeconds(40);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::MyLeagueRankGet), 1);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::GlobalRankGet), 1);
  // The new season is less than a minute old: 28 days less some 40 seconds reads as 27d 23h, with
  // the minutes left out.
  EXPECT_TRUE(player.Sees("Ends in 27d 23h"));
  TapText("Weekly League");
  EXPECT_TRUE(player.Sees("Play a league game to get ranked this week."));
}

// As after a match that was taken up again at the start.
TEST_F(RankingTest, TheyOpenBeforeTheHomePageHasToldOfPrizes) {
  // An empty ranking record, as the client has it before any answer has filled it. The screens
  // must open all the same, without an emblem but with the rivals.
  User().rankingInfo = New<UserRankingData>();
  Tap("btn_Ranking");
  EXPECT_FALSE(player.Find<Texture>("Ranking/tx_Emblem")->IsEnabled());
  TapText("Global");
  EXPECT_GT(LinesShown(), 4);
  EXPECT_TRUE(player.Sees("Earn Global Points to join the global ranking."));
  Tap("btn_Reward");
  EXPECT_TRUE(player.Find("RewardPopUpUI"));
}

TEST_F(RankingTest, WhatHasEndedIsToldOnceOnTheHomePageAndPaidByMail) {
  ComeBackBeforeTheEnd(22);
  RestartGame();
  // From an hour before the end this lands 29 days and 23 hours after it, so the week and the
  // season are both over.
  app.clock.utc += TimeSpan::FromDays(30);
  // This arrival leaves the shows of the home page still to be played, so the test can watch them
  // in their order: the weekly league first, then the global one.
  RestartGame(Stage::Arrival::AtTheDoor);
  for (const char* show : {"MyLeaguePromote", "GlobalLeaguePromote"}) WatchShow(show);
  EXPECT_EQ(User().rankingInfo->MyLeagueEndData->ResultGrade, Zez::LeagueGrade::Bronze2);
  RestartGame(Stage::Arrival::AtTheDoor);
  // Twice as long as WatchShow waits for a screen, so a show that came again would be seen.
  RunSeconds(2);
  EXPECT_FALSE(player.Find("MyLeaguePromote"));
}

TEST_F(RankingTest, ANewGradeCountsFromTheNextEntryOfTheLobby) {
  ComeBackBeforeTheEnd(22);
  // The 22 wins suffice for Bronze2 but do not change the grade while the week is still running.
  EXPECT_EQ(User().LeagueGrade, Zez::LeagueGrade::Bronze1);
  app.clock.utc += TimeSpan::FromHours(2);
  // Two hours on, one hour into the new week, entering the lobby again brings the new grade
  // without a restart.
  Lobby().RequestLobbyEnter({});
  Settle();
  EXPECT_EQ(User().LeagueGrade, Zez::LeagueGrade::Bronze2);
}

TEST_F(RankingTest, TheCountrysPrizeIsMarkedAndOnlyASinglePlaceHasAFlag) {
  // Set before the popup is filled. Rank 5 falls into the fourth row, the first after the three
  // single places, so that row is marked though it stands for several ranks.
  User().rankingInfo->NationRankData->MyRank = 5;
  Open<RankingRewardListPopup>()->SetRewardPop(RankingRewardListPopup::E_REWARDTYPE::NATIONRANK);
  // One character for each row, x where the part is shown, so a failed comparison tells at once
  // which row is wrong.
  const auto rowsWith = [](std::string_view part) {
    std::string rows;
    for (const auto& row : Scenes::Current().FindAll<RankingRewardList>()) {
      rows += row->object->FindBelow(part)->IsShown() ? 'x' : '.';
    }
    return rows;
  };
  EXPECT_EQ(rowsWith("meObj"), "...x..");
  EXPECT_EQ(rowsWith("flagUI"), "xxx...");
}

}  // namespace
