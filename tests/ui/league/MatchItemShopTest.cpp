/*
 * Buys consumable items in the shop behind the slots of the league page and checks slots, popups
 * and wallet afterwards. A tap on a slot opens the shop, a tap on goods opens a confirmation, and
 * only the button there sends the purchase. Some tests compare the client's wallet with the
 * server's, others restart the game to see that the server kept the result.
 */
#include "localserver/rules/Pay.h"
#include "model/progress/UserConsumableData.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/league/ConsumableItemBuyConfirmUI.h"

namespace {

class MatchItemShopTest : public LeagueTest {
 protected:
  // Needs the shop to be open. The first tap opens the confirmation and the second one confirms,
  // so a popup left over from an earlier step would get in the way.
  void Buy(const std::string& goods) {
    Tap(goods + "/btnBuy");
    Tap("goodsUI/btnBuy");
  }
};

TEST_F(MatchItemShopTest, APackIsBoughtWithItsBonusAndKept) {
  OpenThePage();
  const int64_t gold = OwnGold();
  EXPECT_TRUE(IsShown("Slot1/NoItem"));
  Tap("Slot1");
  EXPECT_THAT(player.Texts("itemEffectGrid"), ElementsAre("Critical hit area +20%"));
  EXPECT_THAT(player.Texts("Goods1"), ElementsAre("x1", "30"));
  // The pack costs ten times the single price and adds two items, so 300 gold bring 12.
  EXPECT_THAT(player.Texts("Goods2"), ElementsAre("x10", "+2", "300"));

  Buy("Goods2");
  EXPECT_THAT(player.Texts(UI().GetCurrentPopup()), Contains(HasSubstr("12")));
  RunSeconds(2);
  player.Back();
  EXPECT_TRUE(player.Sees("You have 12"));
  EXPECT_EQ(TextIn("Slot1/ItemCount"), "x12");
  EXPECT_EQ(OwnGold(), gold - 300);

  RestartGame();
  OpenThePage();
  EXPECT_THAT(player.Texts("Slot1"), ElementsAre("x12"));
  EXPECT_EQ(OwnGold(), gold - 300);
}

TEST_F(MatchItemShopTest, NothingIsBoughtByADoubleTapWithoutTheMoneyOrWhenRefused) {
  // All gems are spent on the server, and the restart inside the helper brings the empty wallet to
  // the client.
  OpenThePageAfter([](LocalServer::Call& call) { Pay(call, LocalServer::Gems(call.account->Wallet->AllGem()), {}); });
  Tap("Slot0");
  Buy("Goods3");
  // The shop, the confirmation and the notice about the missing gems lie on top of each other. Two
  // steps back leave just the shop.
  EXPECT_EQ(UI().GetPopupCount(), 3);
  player.Back();
  player.Back();
  player.Tap("Goods1/btnBuy");
  // The second touch comes a tenth of a second after the first, while the confirmation has barely
  // opened, and must not confirm it.
  RunSeconds(0.1f);
  player.TapOver("goodsUI/btnBuy");
  Settle();
  EXPECT_EQ(TimesHeard(Id::ConsumableItemBuy), 0);

  Refuse(Id::ConsumableItemBuy);
  Tap("goodsUI/btnBuy");
  player.Back();
  EXPECT_TRUE(UI().GetPopupComponent<ConsumableItemBuyConfirmUI>());
  EXPECT_EQ(User().consumableData->slots[0]->Count(), 0);
  EXPECT_TRUE(WalletIsTheServers());
}

TEST_F(MatchItemShopTest, UnlimitedTimeBarsTheShopOutlastsARestartAndRunsOut) {
  for (const auto& sale : User().consumableData->infos) sale->GoodsInfos[2]->ItemValue = 0;  // As some servers say it.
  OpenThePage();
  Tap("Slot2");
  Buy("Goods3");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(player.Sees("Unlimited: "));
  EXPECT_FALSE(player.CanTap("Goods1/btnBuy"));
  EXPECT_TRUE(WalletIsTheServers());

  app.clock.utc += TimeSpan::FromMinutes(20);
  RestartGame();
  OpenThePage();
  // Twenty of thirty minutes are gone, and the seconds spent since the purchase push the rest just
  // below ten.
  EXPECT_THAT(player.Texts("Slot2"), ElementsAre(StartsWith("9m")));
  Tap("Slot2");
  app.clock.utc += TimeSpan::FromMinutes(10);
  RunSeconds(1.5f);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_TRUE(IsShown("Slot2/NoItem"));
}

TEST_F(MatchItemShopTest, TheStartAndTheEndOfASaleCloseTheShopAndAreAskedAboutOnce) {
  for (const bool running : {true, false}) {
    UserConsumableData& consumables = *User().consumableData;
    (running ? consumables.currentEventRemainTime : consumables.nextEventRemainTime) =
        New<RemainTime>(TimeSpan::FromSeconds(8));
    // The badge is set along with the timer: a running sale has one and counts down to its end, a
    // coming one has none and counts down to its start.
    consumables.infos[0]->EventBadge = running;
    OpenThePage();
    Lobby().consumableItemSlotListUpdate.Notify();
    EXPECT_EQ(IsShown("EventTime"), running);
    EXPECT_EQ(IsShown("Slot0/EventBadge"), running);
    Tap("Slot1");
    EXPECT_EQ(IsShown("eventRemainTime"), running) << "also over goods that are not reduced";
    Tap("Goods1/btnBuy");

    // Forgets what was asked while the page opened, so that only the request sent when the timer
    // runs out is counted.
    requests.clear();
    RunSeconds(8);
    EXPECT_EQ(UI().GetPopupCount(), 0);
    EXPECT_EQ(TimesHeard(Id::ConsumableItemSaleInfoGet), 1);
    EXPECT_FALSE(IsShown("EventTime"));
    EXPECT_FALSE(IsShown("Slot0/EventBadge"));
  }
}

TEST_F(MatchItemShopTest, WhatTheServerLeavesOutIsNotOffered) {
  UserConsumableData& consumables = *User().consumableData;
  // Three gaps are made: the last slot is gone, the first item lacks its third goods, and the
  // second item has no sale data at all. Its slot still opens the shop, but with nothing in it.
  consumables.slots.pop_back();
  consumables.infos[0]->GoodsInfos.RemoveAt(2);
  consumables.infos.RemoveAt(1);
  OpenThePage();
  EXPECT_FALSE(IsShown("Slot3"));
  Tap("Slot0");
  EXPECT_TRUE(IsShown("Goods2"));
  EXPECT_FALSE(IsShown("Goods3"));
  player.Back();
  Tap("Slot1");
  EXPECT_FALSE(IsShown("Goods1"));
}

}  // namespace
