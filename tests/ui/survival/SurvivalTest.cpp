// The survival event, played by touches against the local server.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Survival.h"
#include "localserver/rules/Calendar.h"
#include "model/account/MoneyManage.h"
#include "tests/support/LobbyTest.h"
#include "ui/ranking/PlayerRankListUI.h"

namespace {

using LocalServer::WinLoseType;

// Sets the clock and the account's games on the server, then restarts, so that each test meets the
// event as a returning player would.
class SurvivalTest : public LobbyTest {
 protected:
  // On Sunday evening, after so many games.
  void ComeBackAfter(int wins, int losses, int gems = 50) {
    // Two hours before the week's end. The tests below count from here when they let the event run
    // out.
    app.clock.utc = LocalServer::Period{LocalServer::Cycle::Week, 200}.End() - TimeSpan::FromHours(2);
    OnServer([&](LocalServer::Call& call) {
      ++call.account->Kept<LocalServer::LeagueStanding>()->Record->Win;
      // The wins are counted before the losses, so 4 wins and 1 loss give a run of 4 that is
      // broken, not a loss followed by a run of 4.
      for (int game = 0; game < wins; ++game) CountInSurvival(call, call.now, WinLoseType::Win);
      for (int game = 0; game < losses; ++game) CountInSurvival(call, call.now, WinLoseType::Lose);
      // Sets the gems instead of adding to them, so that a test can stand just below or above a
      // price.
      call.account->Wallet->FreeGem = gems;
    });
    RestartGame();
  }
  std::string TextIn(const char* label) { return player.Find<Label>(label)->text; }
  // The button has to exist before it can be asked about, since the event's panel may be missing
  // altogether.
  bool Offers(const char* button) { return player.Find(button) && player.CanTap(button); }
};

TEST_F(SurvivalTest, TheRankingShowsTheRunsAndWhatTheyEarn) {
  EXPECT_FALSE(Offers("survivalRun/btnInfo")) << "on a weekday";
  ComeBackAfter(0, 0);
  Tap("survivalRun/btnInfo");
  // Without a game there is no rank, which is shown as a dash, and no tier holds the player.
  EXPECT_THAT(player.Texts("SuperSurvivalRanking/myRank"), testing::IsSupersetOf({"-", "Otters", "0"}));
  Tap("btnReward");
  EXPECT_FALSE(player.Find("RewardPopUpUI/meObj")->IsShown());

  // Comes on top of the first call, which counted no games, so the run is exactly 20.
  ComeBackAfter(20, 0);
  EXPECT_EQ(TextIn("WinningOn"), "20");
  Tap("survivalRun/btnInfo");
  EXPECT_THAT(player.Texts("SuperSurvivalRanking/myRank"), testing::IsSupersetOf({"1st", "20", "x150", "x2"}));
  EXPECT_GT(Scenes::Current().FindAll<PlayerRankListUI>().size(), 4);
  Tap("btnReward");
  EXPECT_TRUE(Nth("meObj", 0)->IsShown());
  EXPECT_FALSE(Nth("meObj", 1)->IsShown()) << "only the first tier that holds the player";
}

TEST_F(SurvivalTest, ABrokenRunIsBegunAnewForGems) {
  // One gem short of the price of 30: the popup opens, but its button sends nothing.
  ComeBackAfter(4, 1, 29);
  EXPECT_EQ(TextIn("WinningOff"), "4");
  Tap("survivalRun/btnRetry");
  EXPECT_TRUE(player.Sees("Best Run"));
  Tap("SuperSurvivalPopUpUI/btnRetry");
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::SuperSurvivalRetry), 0) << "it costs 30";

  // No games are added, so the broken run of 4 is still there; 31 gems leave 1 after the price of
  // 30.
  ComeBackAfter(0, 0, 31);
  Tap("survivalRun/btnRetry");
  Tap("SuperSurvivalPopUpUI/btnRetry");
  EXPECT_EQ(User().money->GetTotalGem(), 1);
  EXPECT_FALSE(player.Find("SuperSurvivalPopUpUI"));
  EXPECT_FALSE(Offers("survivalRun/btnRetry"));
  EXPECT_EQ(TextIn("WinningOn"), "0");
  // The new run begins at 0 while the count of the broken one, 4, stays on view.
  EXPECT_EQ(TextIn("WinningOff"), "4");
}

TEST_F(SurvivalTest, TheNextOneIsFoundByWhoWasElsewhereAtTheEnd) {
  ComeBackAfter(3, 0);
  const auto isPanelShown = [&] { return player.Find("survivalRun/btnInfo")->IsShown(); };
  EXPECT_TRUE(isPanelShown());
  // The home page is left before the event ends, so the panel can't simply follow the end while it
  // is on the screen.
  Lobby().ChangePage(LobbyController::Page::GameMode);
  Settle();
  // Two hours were left, so this is one hour past the end.
  LetPass(TimeSpan::FromHours(3));
  Lobby().ChangePage(LobbyController::Page::Home);
  RunSeconds(2);
  Settle();
  EXPECT_FALSE(isPanelShown());
  // From one hour into Monday, five days lead to early Saturday, when the next event is on. The
  // panel comes back without a change of page, and the run begins at 0.
  LetPass(TimeSpan::FromDays(5));
  EXPECT_TRUE(isPanelShown());
  EXPECT_EQ(TextIn("survivalRun/WinningOn"), "0");
}

TEST_F(SurvivalTest, TheEndIsToldOnceAndStaysUntilItsShowIsOver) {
  ComeBackAfter(20, 0);
  // Exactly the two hours that were left, so the event is over when the game starts again.
  LetPass(TimeSpan::FromHours(2));
  EXPECT_FALSE(Offers("survivalRun/btnInfo"));
  RestartGame(Stage::Arrival::AtTheDoor);
  ASSERT_TRUE(RunUntil([&] { return bool(player.Find("SuperSurvivalResult")); }));
  RunSeconds(0.5f);
  // Half a second in, the show is still running: neither the button nor the back key closes it, as
  // the labels read below prove.
  player.Tap("SuperSurvivalResult/btn_Back");
  player.Back();
  RunSeconds(0.5f);
  EXPECT_EQ(TextIn("Win"), "20");
  EXPECT_TRUE(player.Sees("1st"));
  RunSeconds(2);
  Tap("SuperSurvivalResult/btn_Back");
  EXPECT_FALSE(player.Find("SuperSurvivalResult"));
  RestartGame(Stage::Arrival::AtTheDoor);
  // Waits a while for something that must not come; a check right after the restart would pass too
  // early.
  RunSeconds(3);
  EXPECT_FALSE(player.Find("SuperSurvivalResult"));
}

}  // namespace
