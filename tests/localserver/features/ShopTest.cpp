// What the shop sells, for what, and how often.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Texts.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/Items.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// The catalogue defines products and their prices by id, while the goods are what is on sale now
// for this player. Purchases go through requests, but the wallet is read from the server's own
// account, so a check sees what was really charged.
class ServedShopTest : public SettledPlayerTest {
 protected:
  Ref<ShopInfoGetRes> Catalogue() { return phone.Ask(ShopInfoGetReq()); }
  Ref<ShopGoodsListRes> Goods() { return phone.Ask(ShopGoodsListReq()); }
  Ref<Money> Wallet() { return MyAccount()->Wallet; }

  // Serves every purchase whose request names its product by ProductId alone.
  template <class Req>
  Result TryToBuy(int productId) {
    return phone.ResultOf(With(&Req::ProductId, productId));
  }
  // A deal is named by its item and by the day on which it was shown, so a deal from an earlier
  // day can be told from today's.
  Result TryDeal(const ShopDailyDealGoods& deal, int day) {
    ShopDailyDealBuyReq request;
    request.ItemType = deal.GoodsItem->Type;
    request.BasicId = deal.GoodsItem->BasicId;
    request.Day = day;
    return phone.ResultOf(request);
  }
  // Asks whether a purchase would be allowed without making it.
  bool CanBuy(ProductType type, int id) {
    ShopBuyPreCheckReq request;
    request.ProductType = type;
    request.ProductId = id;
    return phone.Ask(request)->Buyable;
  }

  void GetRich() { Give({LocalServer::Gold(1'000'000), LocalServer::Gems(100'000)}); }
};

TEST_F(ServedShopTest, EverythingOnSaleIsDefinedNamedAndPayableInEveryWeek) {
  const auto catalogue = Catalogue();
  // Two weeks are looked at because some goods are on sale only in certain weeks.
  for (int week = 0; week < 2; ++week) {
    const auto goods = Goods();
    EXPECT_GE(goods->BoxGoodsList.Count(), 4);
    EXPECT_EQ(goods->MoneyGoodsList.Count(), 10);
    EXPECT_GE(goods->UniformGoodsList.Count(), 5);
    // Takes any kind of definition. A failed ASSERT leaves only this lambda, so a missing
    // definition is not dereferenced and the remaining goods are still checked.
    auto expectPrice = [](const auto& definition) {
      ASSERT_TRUE(definition);
      EXPECT_TRUE(definition->PriceType == PriceType::Gold || definition->PriceType == PriceType::Gem);
      EXPECT_GT(definition->PriceValue.Truncate(), 0);
    };
    for (const auto& box : goods->BoxGoodsList) {
      EXPECT_FALSE(box->ProductName.empty());
      // The product on the shelf must have a definition with the same id; without one there is no
      // price to check.
      expectPrice(catalogue->ShopBoxBasicList.Find(
          [&](const auto& definition) { return definition->ShopBoxBasicId == box->ProductId; }));
    }
    for (const auto& pack : goods->MoneyGoodsList) {
      EXPECT_FALSE(pack->ProductName.empty());
      expectPrice(catalogue->ShopGameMoneyList.Find(
          [&](const auto& definition) { return definition->ShopGameMoneyId == pack->ProductId; }));
    }
    for (const auto& uniform : goods->UniformGoodsList) {
      expectPrice(catalogue->ShopUniformBasicList.Find(
          [&](const auto& definition) { return definition->ShopUniformBasicId == uniform->ProductId; }));
    }
    DaysPass(7);
  }
}

TEST_F(ServedShopTest, GoodsAreNamedInThePlayersLanguage) {
  ShopGoodsListReq goods;
  ShopInfoGetReq catalogue;
  // The language belongs to each request, not to the account: the plain request at the end gets
  // English again.
  goods.Language = catalogue.Language = Language::Spanish;
  EXPECT_EQ(phone.Ask(goods)->BoxGoodsList[0]->ProductName, "Caja de clase");
  EXPECT_EQ(phone.Ask(goods)->PackageGoodsList[0]->ProductName, LocalServer::TextIn(Language::Spanish, 810031));
  EXPECT_EQ(phone.Ask(catalogue)->ShopBoxBasicList[0]->ProductNameEs, "Caja de clase");
  EXPECT_EQ(Goods()->BoxGoodsList[0]->ProductName, "Class Box");
}

TEST_F(ServedShopTest, NoRoundOfGoldAndGemsGainsAnything) {
  // Compares the most gold that a gem can buy with the least gold that a gem costs. A pack of 10
  // gems for 2000 gold costs 200 a gem, so a gold pack must give less than 200 for each gem, or
  // trading back and forth would make a profit.
  double bestGoldPerGem = 0, leastGoldPerGem = 1e9;
  const auto catalogue = Catalogue();
  for (const auto& pack : catalogue->ShopGameMoneyList) {
    const double price = pack->PriceValue.Truncate();
    if (pack->ItemType == ItemType::Gold) bestGoldPerGem = std::max(bestGoldPerGem, pack->ItemValue / price);
    if (pack->ItemType == ItemType::Gem) leastGoldPerGem = std::min(leastGoldPerGem, price / pack->ItemValue);
  }
  // Without any gold pack the best rate would stay 0 and the next check would pass for nothing.
  EXPECT_GE(bestGoldPerGem, 40);
  EXPECT_LT(bestGoldPerGem, leastGoldPerGem);
}

TEST_F(ServedShopTest, APackPaysItsAmountUntilTheDaysLimit) {
  constexpr int PinchOfGems = 11, PocketfulOfGold = 1;
  EXPECT_EQ(TryToBuy<ShopMoneyGoodsBuyReq>(PinchOfGems), Result::ShopBuyInsufficientPayment);
  Give({LocalServer::Gold(10'000)});
  // Read after the gift, so the differences below come from the purchases alone.
  const int64_t gold = Wallet()->AllGold(), gems = Wallet()->AllGem();
  const auto bought = phone.Ask(With(&ShopMoneyGoodsBuyReq::ProductId, PinchOfGems));
  EXPECT_EQ(bought->BuyCount, 1);
  EXPECT_EQ(bought->TotalMoney->AllGem(), gems + 10);
  EXPECT_EQ(bought->TotalMoney->AllGold(), gold - 2000);
  // One purchase reaches the day's limit, and the check beforehand agrees with the purchase
  // itself.
  EXPECT_FALSE(CanBuy(ProductType::GameMoney, PinchOfGems));
  EXPECT_EQ(TryToBuy<ShopMoneyGoodsBuyReq>(PinchOfGems), Result::ShopBuyCountLimit);
  // The refused purchase took no gold.
  EXPECT_EQ(Wallet()->AllGold(), gold - 2000);

  EXPECT_EQ(TryToBuy<ShopMoneyGoodsBuyReq>(PocketfulOfGold), Result::OK);
  EXPECT_EQ(TryToBuy<ShopMoneyGoodsBuyReq>(PocketfulOfGold), Result::OK) << "gold has no limit";
  EXPECT_EQ(TryToBuy<ShopMoneyGoodsBuyReq>(999), Result::ShopProductNotExists);

  Restart();
  // The limit outlasts a restart and ends with the day.
  EXPECT_FALSE(CanBuy(ProductType::GameMoney, PinchOfGems));
  DaysPass(1);
  EXPECT_TRUE(CanBuy(ProductType::GameMoney, PinchOfGems));
}

TEST_F(ServedShopTest, ABoxHoldsWhatTheCatalogueToldAlsoAfterAPromotion) {
  constexpr int GrandDeluxe = 2;
  GetRich();
  // The promise is read before the class is raised, so the box is measured by what the player was
  // told and not by the new class.
  const auto promise = Catalogue()->ShopBoxList.Find([](const auto& box) { return box->ShopBoxId == GrandDeluxe; });
  Behind([](LocalServer::Call& call) { call.account->Kept<LocalServer::Career>()->Class = UserClass(9); });

  const int64_t gold = Wallet()->AllGold();
  const auto reward = phone.Ask(With(&ShopBoxGoodsBuyReq::ProductId, GrandDeluxe))->Reward;
  // The reward's money is the total after the purchase, hence the gold from before is added to the
  // promise.
  EXPECT_EQ(reward->Money->AllGold(), gold + promise->GoldMax);
  int copies = 0;
  for (const auto& item : reward->Items) {
    // An item may stand for several copies of a card, so its count is added rather than 1.
    if (item->Type == ItemType::Batter || item->Type == ItemType::Pitcher) copies += item->Count;
  }
  const int sure = promise->AcquisitionNormal + promise->AcquisitionMinor + promise->AcquisitionMajor +
                   promise->AcquisitionAllStar + promise->AcquisitionLegend;
  EXPECT_GE(copies, sure);
  // Up to four cards may come on top of the sure ones.
  EXPECT_LE(copies, sure + 4);
}

TEST_F(ServedShopTest, AUniformIsSoldOnceAndAnEventsOnlyInItsWeeks) {
  constexpr int Foxes = 7, Anvils = 11;
  GetRich();
  EXPECT_TRUE(CanBuy(ProductType::Uniform, Foxes));
  const auto reward = phone.Ask(With(&ShopUniformGoodsBuyReq::ProductId, Foxes))->Reward;
  EXPECT_EQ(reward->Items[0]->BasicId, Foxes);
  EXPECT_EQ(TryToBuy<ShopUniformGoodsBuyReq>(Foxes), Result::ShopBuyAlreadyOwn);

  // The clock may begin in either kind of week. If the event uniform is on sale now, a week is
  // skipped so that it is first refused; the next week puts it on sale.
  if (CanBuy(ProductType::Uniform, Anvils)) DaysPass(7);
  EXPECT_EQ(TryToBuy<ShopUniformGoodsBuyReq>(Anvils), Result::ShopBuyExpireTime);
  DaysPass(7);
  const auto listed = Goods()->UniformGoodsList.Find([](const auto& goods) { return goods->ProductId == Anvils; });
  EXPECT_TRUE(listed->EventBadge);
  EXPECT_GT(listed->RemainTime, TimeSpan::Zero());
  EXPECT_EQ(TryToBuy<ShopUniformGoodsBuyReq>(Anvils), Result::OK);
}

TEST_F(ServedShopTest, DealsLastADaySellOnceAndAreRenewedByAnAdvertThenForGems) {
  GetRich();
  // Deals are compared by type and id, in their order, because each answer holds new objects.
  auto names = [](const ShopDailyDealInfo& info) {
    std::vector<std::pair<ItemType, int>> ids;
    for (const auto& deal : info.DailyDealGoodsList) ids.emplace_back(deal->GoodsItem->Type, deal->GoodsItem->BasicId);
    return ids;
  };
  // Kept to the end of the test, where it serves as a list from yesterday.
  const auto deals = Goods()->ShopDailyDealInfo;
  EXPECT_EQ(deals->DailyDealGoodsList.Count(), 6);
  // Asking again on the same day must not draw other deals.
  EXPECT_EQ(names(*Goods()->ShopDailyDealInfo), names(*deals));
  for (const auto& deal : deals->DailyDealGoodsList) EXPECT_EQ(TryDeal(*deal, deals->Day), Result::OK);
  EXPECT_EQ(TryDeal(*deals->DailyDealGoodsList[0], deals->Day), Result::DailyDealAlreadyBuy);
  Restart();
  EXPECT_FALSE(Goods()->ShopDailyDealInfo->DailyDealGoodsList[5]->BuyAble);

  const int64_t gems = Wallet()->AllGem();
  // The first renewal is paid by the advert: the deals can be bought again and the gems stay the
  // same.
  const auto renewed = phone.Ask(ShopDailyDealResetReq())->ShopDailyDealInfo;
  EXPECT_TRUE(renewed->AdReset);
  EXPECT_TRUE(renewed->DailyDealGoodsList[0]->BuyAble);
  EXPECT_EQ(Wallet()->AllGem(), gems);
  // From here each renewal costs ResetCost, so after the third, for example, three times that is
  // gone. The one after MaxResetCount is refused.
  for (int paid = 1; paid <= renewed->MaxResetCount; ++paid) {
    EXPECT_EQ(phone.Ask(ShopDailyDealResetReq())->ShopDailyDealInfo->CurrentResetCount, paid);
    EXPECT_EQ(Wallet()->AllGem(), gems - paid * renewed->ResetCost);
  }
  EXPECT_EQ(phone.ResultOf(ShopDailyDealResetReq()), Result::DailyDealResetLimitCount);

  DaysPass(1);
  // Yesterday's deal was renewed and not bought again, so it is refused for its day alone.
  EXPECT_EQ(TryDeal(*deals->DailyDealGoodsList[0], deals->Day), Result::DailyDealNeedToRefresh);
  EXPECT_FALSE(Goods()->ShopDailyDealInfo->AdReset);
}

TEST_F(ServedShopTest, EachAdvertPaysOnceADay) {
  EXPECT_FALSE(Goods()->AdRewarded);
  EXPECT_TRUE(phone.Ask(ShopAdRewardGetReq())->RewardData);
  EXPECT_EQ(phone.ResultOf(ShopAdRewardGetReq()), Result::ShopFreeRewardAlreadyAdViewed);
  EXPECT_TRUE(Goods()->AdRewarded);
  // The two adverts are counted apart: watching the first leaves the second open.
  EXPECT_FALSE(Goods()->AdMoneyRewarded);
  const int64_t gems = Wallet()->AllGem();
  EXPECT_EQ(phone.Ask(ShopAdMoneyRewardGetReq())->RewardData->Money->AllGem(), gems + 5);
  EXPECT_EQ(phone.ResultOf(ShopAdMoneyRewardGetReq()), Result::ShopMoneyFreeRewardAlreadyAdViewed);
  // A new day allows the advert again.
  DaysPass(1);
  EXPECT_EQ(phone.ResultOf(ShopAdRewardGetReq()), Result::OK);
}

}  // namespace
