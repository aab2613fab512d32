// The packages, memberships and honour goods of the shop, played by touches against the local server.
#include "app/common/Prices.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserMailData.h"
#include "model/shop/HonorShopData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/offers/HonorShopPopup.h"
#include "ui/offers/ShopMembershipPop.h"

using Id = ZezGame::ProtocolId;

namespace {

// Gems, gold and mails are read from the client's own model. The tests note them before a purchase
// and compare the difference afterwards, so the wealth a player starts with does not matter.
class ShopOffersTest : public RichLobbyTest {
 protected:
  // Goes to the box page first, whichever tab is wanted, and lets it come to rest for a second
  // before the caption is touched.
  void OpenTab(std::string_view caption) {
    Common::MoveToShopPage(E_TYPE_SHOPENTER::BOX);
    Settle();
    RunSeconds(1);
    TapText(caption);
  }

  static int64_t Gems() { return User().money->GetTotalGem(); }
  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int Mails() { return std::ssize(User().userMailData->mailDatas); }
};

TEST_F(ShopOffersTest, APackageIsBoughtAsOftenAsItsLimitSays) {
  const int64_t gems = Gems();
  const int mails = Mails();
  OpenTab("Packages");
  TapText("Rookie Kit");
  Tap("ShopPackagePopUpUI/dcButton");
  EXPECT_EQ(Gems(), gems - 60);
  // What the package holds arrives as three mails, while its price of 60 gems is taken at once.
  EXPECT_EQ(Mails(), mails + 3);
  Tap("btn_OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  // The limit of this package is used up by one purchase, so the second touch on it must open no
  // popup.
  EXPECT_THAT(player.Texts(), Contains("0 left"));
  TapText("Rookie Kit");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // The price and the purchase count must still hold in a freshly started game, which shows that
  // they were more than a change to the running client.
  RestartGame();
  EXPECT_EQ(Gems(), gems - 60);
  EXPECT_EQ(User().shopData->packageGoods[0]->goods->BuyCount, 1);
}

TEST_F(ShopOffersTest, TheLastPackageIsReachedByScrollingAndCostsGold) {
  const int64_t gold = Gold();
  OpenTab("Packages");
  // Dragging to the left brings up the packages at the right end. The second that follows lets the
  // scrolling stop, so that the touch lands on the package it aims at.
  player.Drag("scView", {-900, 0});
  RunSeconds(1);
  TapText("Equipment Trunk");
  Tap("ShopPackagePopUpUI/dcButton");
  EXPECT_EQ(Gold(), gold - 700);
  Tap("btn_OK");
  EXPECT_TRUE(player.Sees("2 left"));
}

TEST_F(ShopOffersTest, ShortGemsLeadToTheShopAndAnEndedSaleIsRefused) {
  // Both sides are emptied: the server's wallet, and the client's copy of it. The client decides
  // by its own copy whether the gems suffice.
  OnServer([](LocalServer::Call& call) { call.account->Wallet->FreeGem = 0; });
  User().money->UpdateMoney(New<Zez::Money>());
  OpenTab("Packages");
  TapText("Rookie Kit");
  Tap("ShopPackagePopUpUI/dcButton");
  // The shortage is noticed before anything is sent. The second popup lies over that of the
  // package, hence the two steps back.
  EXPECT_EQ(TimesHeard(Id::ShopPackageGoodsBuy), 0);
  EXPECT_EQ(UI().GetPopupCount(), 2);
  player.Back();
  player.Back();

  // Only the clock moves on; the list of offers is not fetched again by the test. The client must
  // notice by the time that the sale is over.
  app.clock.utc += TimeSpan::FromDays(1);
  Tap("leftPack");
  EXPECT_TRUE(player.Sees("This offer has ended."));
}

TEST_F(ShopOffersTest, TheLadderOpensStepByStepByAdvertAndWithItsBonus) {
  OpenTab("Packages");
  auto take = [&](const char* button) {
    // The count is taken before the touch, so that the wait ends with the answer to this very
    // purchase and not with that of an earlier step.
    const int before = TimesHeard(Id::ShopStepPackageBuy);
    Tap(button);
    ASSERT_TRUE(RunUntil([&] { return TimesHeard(Id::ShopStepPackageBuy) > before; }));
    Settle();
    Tap("btn_OK");
  };
  Tap("stepPack");
  // Step 2 is tried before step 1 has been taken, and must answer with a message instead of an
  // offer.
  TapText("2");
  EXPECT_TRUE(player.Sees("Finish the previous step first."));
  player.Back();
  TapText("1");
  take("StepPackageInfoPopUpUI/free");
  TapText("2");
  take("StepPackageInfoPopUpUI/dcUI");
  TapText("3");
  // The popup of step 3 is already open when an empty list replaces the goods in the shop data.
  // The advert must still lead to the purchase.
  User().shopData->SetShopListData(*New<ZezGame::ShopGoodsListRes>());  // A list that came meanwhile.
  take("StepPackageInfoPopUpUI/Ad");
  TapText("Halfway Gift");
  take("StepPackageInfoPopUpUI/free");
  TapText("Halfway Gift");
  // The one popup left is the ladder itself: a bonus that has been taken opens nothing over it.
  EXPECT_EQ(UI().GetPopupCount(), 1) << "It has been taken.";

  RestartGame();
  for (const auto& goods : User().shopData->StepPackageInfo->Goods) {
    // Steps 1 to 3 and the bonus that came with them must be marked as bought, and nothing else.
    // Goods with a Step of 4, for example, give false on the right side and so must not be
    // purchased.
    EXPECT_EQ(goods->Purchased, goods->Step <= 3 && goods->BonusStep <= 3) << goods->StepPackageId;
  }
}

TEST_F(ShopOffersTest, AMembershipIsBoughtAndPaysEachDayOnce) {
  const int64_t gems = Gems();
  OpenTab("Memberships");
  TapText("Members Club");
  Tap("btn_Currency");
  EXPECT_EQ(Gems(), gems - 180);
  Tap("btn_OK");
  EXPECT_TRUE(player.Sees("Next reward in"));
  EXPECT_TRUE(player.Sees("Claim rewards on their day. Later they cost gems."));
  // While the membership runs it cannot be bought a second time.
  EXPECT_FALSE(player.CanTap("btn_Currency"));

  RestartGame();
  // Two days take the membership from its first day to its third. Day 2 goes by unclaimed, which
  // gives the test both a reward of today and a missed one.
  LetPass(TimeSpan::FromDays(2));
  Lobby().UpdateShopData();
  Settle();
  Open<ShopMembershipPop>()->SetPop(User().shopData->membershipGoods[0]);
  EXPECT_TRUE(player.Sees("Tap to claim today's reward!"));
  TapText("Day 3");
  Tap("btn_OK");
  TapText("Day 3");
  // Day 3 was touched twice, but the second touch must not send another claim.
  EXPECT_EQ(TimesHeard(Id::ShopMembershipRewardGet), 1);
  Tap("passedObj/btn_Buy");
  Tap("btn_OK");
  // The missed day is bought back for 8 gems on top of the 180 for the membership. A player with
  // 1000 gems would be left with 812.
  EXPECT_EQ(Gems(), gems - 180 - 8);
  EXPECT_FALSE(player.Sees("Missed"));
}

TEST_F(ShopOffersTest, TheAdFreePassReplacesAdverts) {
  EXPECT_FALSE(User().shopData->IsAdMemberShipActive());
  // The popup is opened directly with the data of the pass, without the way through the shop's
  // tabs.
  Open<ShopMembershipPop>()->SetPop(User().shopData->GetAdMemberShipData());
  EXPECT_TRUE(player.Sees("Skip ads and keep the rewards"));
  Tap("btn_Currency");
  EXPECT_TRUE(User().shopData->IsAdMemberShipActive());
}

TEST_F(ShopOffersTest, APursePaysOnceAlsoWhenItsDrawIsClosedEarly) {
  OpenTab("Honor Shop");
  // The first round lets the draw play to its end, the second leaves it with the back key. Both
  // must pay the same way.
  for (bool isClosedEarly : {false, true}) {
    const int64_t gold = Gold();
    const int points = User().HonorPoint;
    TapText("Mystery Purse");
    Tap("BuyBtn");
    EXPECT_EQ(User().HonorPoint, points - 120);
    // The points go at once, but the gold must not show before the draw has ended, or it would
    // give the result away.
    EXPECT_EQ(Gold(), gold);
    if (isClosedEarly) player.Back();
    EXPECT_TRUE(RunUntil([&] { return UI().GetPopupCount() == 0; }));
    RunSeconds(1);
    // The sum is drawn, so only its lower bound of 500 is certain.
    EXPECT_GE(Gold(), gold + 500);
    // Comparing with the server's wallet finds a purse that the client has added twice or not at
    // all, which the lower bound alone would not.
    OnServer([&](LocalServer::Call& call) { EXPECT_EQ(call.account->Wallet->FreeGold, User().money->GetTotalGold()); });
  }
}

TEST_F(ShopOffersTest, HonourGoodsThatLeaveTheListLeaveNothingBehind) {
  OpenTab("Honor Shop");
  HonorShopData& shop = *User().honorShopData;
  const auto answer = New<ZezGame::HonorShopGoodsListRes>();
  for (const auto& goods : shop.HonorGoodsList) answer->HonorGoodsList.Add(goods->goods);
  // Two kinds of goods go missing in different ways. The first is no longer in the server's
  // answer; the second is still in it, but its entry in the shop's own table is taken away on the
  // next line. The two lists are separate, so the first removal does not shift the index of the
  // second.
  answer->HonorGoodsList.RemoveAt(0);
  shop.ShopInfoData->HonorShopItems.RemoveAt(1);
  // Goods without an entry in the table are reported as an error, which has to be announced before
  // the list is set.
  ExpectError("without defining it");
  shop.SetShopListData(answer);
  // Tells the open page to draw itself again from the changed data.
  Lobby().honorShopUpdate.Notify();
  EXPECT_FALSE(player.Sees("Griffins Uniform"));
  EXPECT_FALSE(player.Sees("Salamanders Uniform"));
  EXPECT_TRUE(player.Sees("All-Star Signing"));
}

TEST_F(ShopOffersTest, HonourGoodsOpenExplainThemselvesAndRunOut) {
  OpenTab("Honor Shop");
  Tap("btn_Tooltip");
  EXPECT_TRUE(player.Find("tooltipObj")->IsShown());
  Tap("tweenPos");
  TapText("Griffins Uniform");
  Tap("BuyBtn");
  EXPECT_TRUE(User().IsExistUniform(14));
  Tap("btn_OK");
  EXPECT_TRUE(player.Sees("0 left"));
  EXPECT_TRUE(player.Sees("Sold Out"));
  // With plenty of points, a lack of them cannot be the reason why no popup opens.
  User().HonorPoint = 9000;
  TapText("Griffins Uniform");
  EXPECT_EQ(UI().GetPopupCount(), 0) << "nothing is left to confirm";

  User().HonorPoint = 100;
  Open<HonorShopPopup>();
  TapText("Prize Money");
  Tap("BuyBtn");
  // The one request is that for the uniform. With 100 points the prize money is refused without
  // asking the server.
  EXPECT_EQ(TimesHeard(Id::HonorGoodsBuy), 1);
  RestartGame();
  EXPECT_TRUE(User().IsExistUniform(14));
  EXPECT_EQ(User().honorShopData->HonorGoodsList[0]->goods->BuyCount, 1);
}

}  // namespace
