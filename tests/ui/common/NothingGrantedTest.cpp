// A server may answer a claim or a purchase without granting anything. No screen may stop half-way then.
#include "core/ui/Open.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/boxes/Deliveries.h"
#include "ui/road/RoadStop.h"
#include "ui/shop/BoxItemInfoPop.h"
#include "ui/shop/ShopItemInfoPop.h"

namespace {

class NothingGrantedTest : public RichLobbyTest {};

TEST_F(NothingGrantedTest, EveryScreenGoesOn) {
  // Leaves the answer just as it was created, so the client gets a reply with no goods, items or
  // money in it.
  auto grantNothing = [](auto&, const auto&, auto&) {};
  server->Instead<ZezGame::ShopBoxGoodsBuyReq>(grantNothing);
  server->Instead<ZezGame::ShopUniformGoodsBuyReq>(grantNothing);
  server->Instead<ZezGame::CrestmarkRewardBoxOpenReq>(grantNothing);
  // Names the gift and nothing else, so the reply belongs to a gift but carries no reward.
  server->Instead<ZezGame::TimeGiftRewardGetReq>([](auto&, const auto&, auto& answer) { answer.TimeGiftId = 1; });

  const ShopData& shop = *User().shopData;
  Open<BoxItemInfoPop>()->SetPopup(shop.boxGoods[0]);
  Tap("dcButton");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(shop.oneMoreGoodsData) << "no result will offer it";
  // Takes the first uniform that may still be bought, because the purchase has to get as far as
  // the server.
  Open<ShopItemInfoPop>()->SetPopup(
      shop.uniformGoods.Find([](const auto& uniform) { return uniform->BuyAbleCountCheck(); }));
  Tap("dcButton");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // Exactly the number of stars an opening needs, so the tap leads to a request and not to a
  // refusal for want of stars.
  User().crestmarkBoxData->starCount = CrestmarkBoxData::OpenNeedStar;
  Tap("btn_CrestmarkBox");
  // Moves the clock on so that the time gift has become due before its button is tapped.
  app.clock.utc += TimeSpan::FromHours(1);
  Tap("btn_TimeGift");
  Tap("rewardBtn");
  player.Back();

  bool isTickedOff = false;
  Deliveries::Unpack({.BasicId = 11}, {}, 0, 0);
  // The box comes without contents, but the callback must still run: whoever waits for it would
  // otherwise hang.
  RoadStop::Receive(New<Zez::Item>(Zez::ItemType::RewardBox, 11, 1), {}, {Nobody, [&] { isTickedOff = true; }});
  EXPECT_TRUE(isTickedOff);
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

}  // namespace
