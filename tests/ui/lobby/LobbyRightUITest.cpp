/*
 * Checks the right side of the home page: league, rankings, star box and season pass. Most tests
 * set the state in the client's account and show the page again or notify it, then move the clock
 * to see what happens when something runs out.
 */
#include "engine/widgets/ProgressBar.h"
#include "engine/world/Animator.h"
#include "localserver/rules/Grant.h"
#include "model/account/UserRankingData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserSuperPassData.h"
#include "protocol/league/RankingMessages.h"
#include "tests/ui/lobby/HomeTest.h"

namespace {

class LobbyRightUITest : public HomeTest {
 protected:
  static CrestmarkBoxData& Box() { return *User().crestmarkBoxData; }
  // The stars are added to the account first, and showing the page starts the count from the old
  // number to the new one.
  void WinStars(int before, int won) {
    Box().starCount = before;
    Box().AddStar(won);
    ShowAgain();
  }
};

TEST_F(LobbyRightUITest, TheLeagueShowsRankAndZone) {
  EXPECT_EQ(TextIn("myRank/RankNormal"), "-");
  EXPECT_THAT(TextIn("btn_Ranking/lb_RemainTime"), StartsWith("Ends in"));

  ZezGame::MyLeagueRankGetRes& league = *User().rankingInfo->MyLeagueRankData;
  league.Channel = New<Zez::MyLeagueChannel>();
  league.MyRank = New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = 12});
  league.PromoteType = Zez::PromoteType::Demote;
  Lobby().myLeagueRankUpdate.Notify();
  EXPECT_EQ(TextIn("myRank/RankNormal"), "12 th");
  EXPECT_TRUE(IsShown("Demote"));
  EXPECT_FALSE(IsShown("Promote"));

  // Moves the clock to the end of the league. The page asks once for the new standing, and the
  // mark of the old one goes.
  app.clock.utc = app.clock.utc + User().rankingInfo->MyLeagueRemainTime->Time();
  ClosePopups(3);
  EXPECT_EQ(TimesHeard(Id::MyLeagueRankGet), 1);
  EXPECT_FALSE(IsShown("Demote"));
}

TEST_F(LobbyRightUITest, TheRankingsAreFetchedInTurnUntilOneIsRefused) {
  Refuse(Id::GlobalRankGet);
  // The refusal ends the first tap's chain before the national ranking. It is then spent, so the
  // second tap gets that far.
  for (const int fetched : {0, 1}) {
    player.Tap("btn_Ranking");
    ClosePopups(1);
    EXPECT_EQ(TimesHeard(Id::NationalRankGet), fetched);
  }
}

TEST_F(LobbyRightUITest, AMatchsStarsAreCountedInOnce) {
  struct Case {
    int before, won;
    const char* effect;
    std::vector<std::string> shown;
  };
  // A count takes at most five steps here: of 7 stars the first step brings 3, from 3 to 6, and
  // four more bring one each. Three stars need three steps.
  for (const Case& one : {Case{3, 7, "LobbyStarEff5", {"3/20", "6/20", "7/20", "8/20", "9/20", "10/20"}},
                          Case{10, 3, "LobbyStarEff3", {"10/20", "11/20", "12/20", "13/20"}}}) {
    WinStars(one.before, one.won);
    EXPECT_TRUE(player.Find<Animator>("starEffectAni")->IsIn(one.effect));
    std::vector<std::string> shown;
    for (int frame = 0; frame < 150; ++frame, RunFrames()) {
      // Notes the text only when it changes, so the list holds the steps and not the frames.
      if (shown.empty() || shown.back() != TextIn("lb_StarCount")) shown.push_back(TextIn("lb_StarCount"));
    }
    EXPECT_EQ(shown, one.shown);
  }
  ShowAgain();
  EXPECT_EQ(TextIn("lb_StarCount"), "13/20");
  EXPECT_FALSE(IsShown("starEffectAni"));
  // The bar holds the part still missing: with 13 of 20 stars that is 7/20, or 0.35.
  EXPECT_NEAR(player.Find<ProgressBar>("chestBar")->Value(), 0.35f, 0.001f);
}

TEST_F(LobbyRightUITest, TheBoxOpensAtTwentyCountedStarsAndTwiceADay) {
  server->Instead<ZezGame::CrestmarkRewardBoxOpenReq>([](auto& call, const auto&, auto& answer) {
    answer.OpenedBox = Box().opendBox + 1;
    answer.Reward = Grant(call, {LocalServer::Gold(500)});
  });
  // Judges by the number of opened boxes, since a tap that is refused leaves it as it was.
  auto opens = [&] {
    const int before = Box().opendBox;
    player.Tap("btn_CrestmarkBox");
    ClosePopups(0.5f);
    return Box().opendBox > before;
  };
  WinStars(19, 0);
  EXPECT_FALSE(opens());
  // 35 and 5 make 40, enough for two boxes, but none opens during the count. Showing the page
  // again ends it, and each box then takes 20, leaving 20 and finally 0.
  WinStars(35, 5);
  EXPECT_FALSE(opens()) << "while it counts";
  ShowAgain();
  EXPECT_TRUE(opens()) << "after a count that was cut off";
  EXPECT_EQ(TextIn("lb_StarCount"), "20/20");
  EXPECT_TRUE(opens());
  EXPECT_TRUE(WalletIsTheServers());
  // After the second box the day's limit is reached, and the waiting time takes the place of the
  // stars.
  EXPECT_FALSE(IsShown("lb_StarCount"));
  EXPECT_TRUE(IsShown("lb_ChestRemainTime"));

  app.clock.utc = app.clock.utc + TimeSpan::FromDays(1);
  ClosePopups(3);
  EXPECT_TRUE(IsShown("lb_StarCount"));
  EXPECT_EQ(TextIn("lb_StarCount"), "0/20");
}

TEST_F(LobbyRightUITest, APassRunsThenOffersItsRewardsThenLocks) {
  auto looks = [&] {
    std::vector<std::string> shown{"passTimeObj", "passRewardObj", "passNewObj", "passLockObj"};
    std::erase_if(shown, [&](const std::string& name) { return !IsShown(name); });
    return shown;
  };
  UserSuperPassData& pass = *User().superPassData;
  pass.info->Basics = {New<Zez::SuperPassBasic>(Zez::SuperPassBasic{1, "Season1"})};
  pass.state->SuperPassBasicId = 1;
  pass.state->IsRewardedFree = {false};
  // The season ends after two seconds and the pass after five, so the looks at 3.5 and 7 seconds
  // fall into the time for rewards and the time after it.
  pass.state->SeasonRemainTime = TimeSpan::FromSeconds(2);
  pass.state->RemainTime = TimeSpan::FromSeconds(5);
  // Hands over the same state again, so that the values written above take effect.
  pass.SetState(pass.state);
  ShowAgain();
  EXPECT_THAT(looks(), ElementsAre("passTimeObj", "passNewObj"));
  RunSeconds(3.5f);
  EXPECT_THAT(looks(), ElementsAre("passRewardObj", "passNewObj"));
  RunSeconds(3.5f);
  EXPECT_THAT(looks(), ElementsAre("passLockObj"));
  player.Tap("btn_SuperPass");
  EXPECT_TRUE(player.Sees("no Season Pass"));
}

}  // namespace
