// The trophy road, played by touches against the local server.
#include "engine/widgets/Sprite.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/progress/TrophyRewardData.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tests/support/LobbyTest.h"

namespace {

// Plays the page of trophy prizes: claiming, buying the offers beside them, scrolling and the
// state after a restart. Tests that need the server's consent set its counts through ComeBackWith,
// which restarts the game so that the client loads them. Others change only the client's data
// before the page opens, to reach a state at once or to disagree with the server. The small
// helpers then find a stop by its index, counted from 0, and measure where it is.
class TrophyRoadTest : public LobbyTest {
 protected:
  void ComeBackWith(int trophies, int best, int gems = 0) {
    OnServer([&](LocalServer::Call& call) {
      const auto standing = call.account->Kept<LocalServer::LeagueStanding>();
      standing->Trophies = trophies;
      standing->BestTrophies = best;
      if (gems > 0) Grant(call, {LocalServer::Gems(gems)});
    });
    RestartGame();
  }

  void OpenRoad() {
    player.Tap("btn_Trophy");
    RunSeconds(2);
  }
  // Through a list of items, a pack or a box, by the shortest way.
  void ClosePrize() {
    EXPECT_GT(UI().GetPopupCount(), 0);
    // One tap may open the next popup or close the last, so the buttons are looked up again at
    // each look. A hundred looks of half a second end the wait after some 50 seconds if nothing
    // closes.
    for (int looks = 0; looks < 100 && UI().GetPopupCount() > 0; ++looks) {
      for (const char* button : {"CharGet/btn_Close", "btn_Skip", "btn_Ok", "btn_OK"}) {
        if (player.Find(button) && player.CanTap(button)) player.Tap(button);
      }
      RunSeconds(0.5f);
    }
    RunSeconds(2);
  }

  // Looked up at each call, so an index stays good after the page is opened again or the game
  // restarts.
  Ref<SceneObject> Stop(int index) const { return player.Find("LobbyTrophyRewardUI/grid")->Child(index); }
  Ref<SceneObject> At(int stop, const char* name) const { return Stop(stop)->FindBelow(name); }
  // Measured from the middle of the screen: a centred stop gives 0, and up to 660 to either side
  // counts as in sight.
  bool IsInSight(int stop) const { return std::abs(UI().ChangeToPosition(Stop(stop)->WorldPosition()).x) < 660; }
  float Width(const char* gauge) const { return player.Find<Sprite>(gauge)->size.x; }
  // Of the two arrows.
  std::string Arrows() const {
    return std::string(player.Find("leftArrow")->IsShown() ? "<" : "") +
           (player.Find("rightArrow")->IsShown() ? ">" : "");
  }

  // The client's own list, by reference, so that tests can change or empty it before the page
  // opens.
  static List<Ref<ZezGame::TrophyRewardInfo>>& Stops() { return User().trophyRewardData->trophyRewardInfos; }
};

TEST_F(TrophyRoadTest, TheFirstPrizeIsClaimedOnceAndStaysClaimed) {
  ComeBackWith(40, 40);
  // The expected total is worked out before the claim, from the prize that the client has been
  // told of.
  const int64_t gold = User().money->GetTotalGold() + Stops()[0]->Item->Count;
  EXPECT_TRUE(player.Find("point_trophy")->IsShown());
  OpenRoad();
  EXPECT_FALSE(At(1, "btnReward")->IsShown());
  Tap(At(0, "btnReward"));
  ClosePrize();
  EXPECT_TRUE(At(0, "Tick")->IsShown());
  EXPECT_FALSE(player.Find("point_trophy")->IsShown());
  EXPECT_EQ(User().money->GetTotalGold(), gold);

  // Both at a second showing of the page and after a restart.
  for (const bool restarts : {false, true}) {
    Tap("LobbyTrophyRewardUI/btn_Back");
    EXPECT_EQ(Lobby().currentPage, LobbyController::Page::Home);
    if (restarts) RestartGame();
    OpenRoad();
    EXPECT_TRUE(At(0, "Tick")->IsShown());
    EXPECT_FALSE(At(0, "btnReward")->IsShown());
    EXPECT_EQ(User().money->GetTotalGold(), gold);
  }
}

TEST_F(TrophyRoadTest, TheBestCountOpensTheStopsAndEachClaimLeadsToTheNext) {
  ComeBackWith(50, 150);
  OpenRoad();
  // A stop is 300 wide. The gauge for 50 trophies ends half a stop after the first, at 450, and
  // the one for the best count of 150 ends half a stop after the fourth, at 1350.
  EXPECT_EQ(Width("fgGauge"), 300 + 150);
  EXPECT_EQ(Width("fgBestGauge"), 4 * 300 + 150);
  EXPECT_EQ(Width("bgGauge"), Stops().Count() * 300 + 6);
  EXPECT_EQ(player.Texts("myTrophyObject"), std::vector<std::string>{"50"});
  for (int stop = 0; stop < 4; ++stop) {
    Tap(At(stop, "btnReward"));
    ClosePrize();
    EXPECT_TRUE(At(stop, "Tick")->IsShown()) << stop;
  }
  // The claims have moved the road by themselves: the fifth stop is in the middle, though it is
  // still locked.
  EXPECT_NEAR(UI().ChangeToPosition(Stop(4)->WorldPosition()).x, 0, 5);
  EXPECT_TRUE(At(4, "Lock")->IsShown());
  EXPECT_TRUE(player.Sees("Sandlot"));
}

TEST_F(TrophyRoadTest, AnOfferIsSoldOnceToWhoHasReachedItAndCanPay) {
  ComeBackWith(101, 101);
  OpenRoad();
  EXPECT_FALSE(At(0, "payItemUI")->IsShown());
  Tap(At(2, "btnGet"));
  player.TapText("No");  // To the shop.
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::TrophyRewardBuy), 0);

  ComeBackWith(101, 101, 500);
  // Taken after the restart, so that it includes the 500 gems granted, less the price of the
  // offer.
  const int64_t gems = User().money->GetTotalGem() - Stops()[2]->PriceValue.Truncate();
  OpenRoad();
  // Brings the sixth stop under the finger. A best count of 101 does not reach it, so its offer
  // must not open.
  player.Drag(At(3, "itemImage"), {-550, 0});
  RunSeconds(1);
  player.TapOver(At(5, "btnGet"));
  EXPECT_EQ(UI().GetPopupCount(), 0);
  Tap(At(2, "btnGet"));
  Tap("BuyBtn");
  ClosePrize();
  EXPECT_TRUE(At(2, "Sold")->IsShown());
  // Buying the offer does not use up the stop's own prize, which can still be claimed.
  EXPECT_TRUE(At(2, "btnReward")->IsShown());
  EXPECT_EQ(User().money->GetTotalGem(), gems);
  RestartGame();
  OpenRoad();
  EXPECT_FALSE(At(2, "btnGet")->IsShown());
  EXPECT_EQ(User().money->GetTotalGem(), gems);
}

TEST_F(TrophyRoadTest, ARefusedClaimChangesNothing) {
  // Only the client's count is changed. The page therefore offers the prize, while the server goes
  // by its own standing and refuses.
  User().CurrentBestTrophy = 30;
  OpenRoad();
  Tap(At(0, "btnReward"));
  EXPECT_TRUE(player.Sees("You need more trophies"));
  EXPECT_FALSE(Stops()[0]->Rewarded);
}

TEST_F(TrophyRoadTest, AnArrowLeadsBackToTheNextStop) {
  // With stops 0 to 19 claimed, the next one is 20, and the page opens there.
  for (int stop = 0; stop < 20; ++stop) Stops()[stop]->Rewarded = true;
  OpenRoad();
  for (const auto& [drag, arrow, name] : {std::tuple{700.f, ">", "rightArrow"}, {-700.f, "<", "leftArrow"}}) {
    EXPECT_EQ(Arrows(), "");
    // A flick to the right carries stop 20 off that side, so the right arrow leads back to it. The
    // second round does the same to the left, starting from where the arrow has brought the road.
    player.Flick(At(20, "itemImage"), {drag, 0});
    RunSeconds(3);
    EXPECT_EQ(Arrows(), arrow);
    player.Tap(name);
    RunSeconds(2);
    EXPECT_TRUE(IsInSight(20));
  }
}

TEST_F(TrophyRoadTest, AFinishedRoadShowsItsEnd) {
  for (const auto& stop : Stops()) stop->Rewarded = true;
  OpenRoad();
  EXPECT_TRUE(IsInSight(Stops().Count() - 1));
  // Five stops span 4 * 300 = 1200 between the outer centres, which fits into the 1320 that count
  // as in sight. With the last stop centred, the fifth from the end would be 1200 away, so the
  // road has to rest against its end.
  EXPECT_TRUE(IsInSight(Stops().Count() - 5));
}

TEST_F(TrophyRoadTest, ARoadWithoutStopsHasNoArrows) {
  Stops() = {};
  OpenRoad();
  EXPECT_EQ(Arrows(), "");
}

}  // namespace
