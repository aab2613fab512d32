/*
 * Checks what happens between a price and its payment: whether the account can afford it, how a
 * price button draws it, how a confirmation box charges it, and how an advert stands in for it.
 * The tests set the wallet or the membership directly, call the shared helper or fill the widget,
 * and then read the visible texts, the popup count and a counter fed by the callback. Popups have
 * to be closed before the next case, since the counts are absolute.
 */
#include "app/common/Prices.h"
#include "app/global/LobbyHandover.h"
#include "app/scenes/ControllerManager.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tests/ui/common/PiecesTest.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CurrencyUI.h"

using testing::ElementsAre;

namespace {

class PayingTest : public PiecesTest {};

TEST_F(PayingTest, OnlyShortGoldAndGemsOfferTheShop) {
  using enum Zez::PriceType;
  // Gold is 60 + 40 = 100 and gems are 0 + 5 = 5, so both parts of a currency count towards a
  // price. There is no honor.
  user->money->SetMoney(New<Zez::Money>(60, 0, 40, 5, 0));
  const std::tuple<Zez::PriceType, Decimal, bool, std::string> cases[] = {
      {Gold, Decimal::FromUnits(1005, 1), true, ""},
      {Gold, Decimal::FromUnits(1006, 1), false, "more gold"},
      {Gem, 6, false, "more gems"},
      {HonorPoint, 1, false, ""},
      {Cash, 999, true, ""},
      {AD, 999, true, ""},
  };
  for (const auto& [type, price, passes, box] : cases) {
    SCOPED_TRACE(ToText(type));
    EXPECT_EQ(Common::CheckPrice(type, price), passes);
    ASSERT_EQ(UI().GetPopupCount(), box.empty() ? 0 : 1);
    if (box.empty()) continue;
    EXPECT_TRUE(player.Sees(box));
    // Closes the box, so the next case counts from zero popups. Declining must also leave no page
    // reserved, which is checked after the loop.
    player.TapText("No");
  }
  EXPECT_EQ(LobbyHandover::Current().homeEnterPage, HomeEnterPage::None);

  Common::CheckPrice(Gem, 6);
  player.TapText("Yes");
  // Accepting does two things: it notes the gem page for the lobby to open and reserves the change
  // to the lobby.
  EXPECT_EQ(LobbyHandover::Current().homeEnterPage, HomeEnterPage::Shop_Gem);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::Lobby);
}

TEST_F(PayingTest, APriceThatIsFilledAgainKeepsNothingOfTheLast) {
  const auto button = Put<CurrencyDcUI>("<CurrencyDcUI style='DiscountPrice'/>");
  auto amount = [&] { return player.Find<Label>("purchaseValue"); };
  // One gem more than the 2,000 owned, which is what turns the amount to the warning colour.
  button->Setting(3000, 2001, Zez::PriceType::Gem);
  EXPECT_THAT(player.Texts(), ElementsAre("3,000", "2,001"));
  EXPECT_EQ(amount()->color, Common::GetMoneyNeedsColor());

  // Leaves the warning colour on the button once more, so the cash price after it has something to
  // clear. Cash is not measured against the wallet, so it is white, and it hides the icon that
  // gold then has to bring back.
  button->Setting(2001, 2001, Zez::PriceType::Gem);
  button->Setting(0, Decimal::FromUnits(499, 2), Zez::PriceType::Cash);
  EXPECT_THAT(player.Texts(), ElementsAre("US$ 4.99"));
  EXPECT_EQ(amount()->color, Color::White);
  EXPECT_FALSE(player.Find("purchaseIcon")->IsShown());

  button->Setting(2000, 2000, Zez::PriceType::Gold);
  EXPECT_EQ(amount()->color, Color::White);
  EXPECT_TRUE(player.Find("purchaseIcon")->IsShown());
}

TEST_F(PayingTest, AChargeBoxBuysByItsPriceAlone) {
  int bought = 0;
  for (const auto& [tapped, purchases] : {std::pair{"Cancel", 0}, {"300", 1}}) {
    CreateChargePopup(
        {.text = "Buy?", .price = 300, .priceType = Zez::PriceType::Gem, .buy = {Nobody, [&] { ++bought; }}});
    RunSeconds(0.5f);
    // Enter must neither buy nor close: the texts are still there afterwards, and the count after
    // Cancel is still 0.
    player.PressKey(Key::Enter);
    EXPECT_THAT(player.Texts(), ElementsAre("Notice", "Buy?", "Cancel", "300"));
    player.TapText(tapped);
    EXPECT_EQ(bought, purchases);
    EXPECT_EQ(UI().GetPopupCount(), 0);
  }
}

TEST_F(PayingTest, TheAdvertPassPaysAtOnce) {
  const auto pass = New<MembershipGoodsData>();
  pass->membership = New<Zez::MembershipGoods>();
  pass->basic = New<Zez::MembershipBasic>();
  pass->basic->TotalDays = 15;
  user->shopData->membershipGoods = {pass};
  user->shopData->ShopInfoData = New<ZezGame::ShopInfoGetRes>();
  // The pass grants advert-free rewards through this list. The membership itself starts with no
  // day left, so the first request still has to show an advert.
  user->shopData->ShopInfoData->MembershipItemList = {
      New<Zez::MembershipItem>(Zez::MembershipItem{.Days = 1, .ItemType = Zez::ItemType::AdPass})};
  AdMediationClient::Instance()->Init();
  RunSeconds(1);

  int paid = 0;
  auto watch = [&] { Common::ShowAd(AdMediationClient::AdType::dailypick, {Nobody, [&] { ++paid; }}); };
  watch();
  // Without the pass the callback waits for the advert to finish; the count reaches 1 only after
  // time has run.
  EXPECT_EQ(paid, 0);
  ASSERT_TRUE(RunUntil([&] { return paid == 1; }));
  // One day left makes the pass count. The callback then runs inside the call itself, and no
  // advert is left showing.
  pass->membership->Day = 1;
  watch();
  EXPECT_EQ(paid, 2);
  EXPECT_FALSE(AdMediationClient::Instance()->adShowing);
}

}  // namespace
