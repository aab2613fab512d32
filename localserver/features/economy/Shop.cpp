// The shop. Its shelves are empty; so are those of the honor shop, which gets the plain answer.
#include "localserver/features/economy/Shelves.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"

namespace LocalServer {

std::vector<Shelf>& Shelves() {
  static std::vector<Shelf> all;
  return all;
}

namespace {

struct ShopCatalogue {
  static constexpr char File[] = "ServerShop";

  Prize AdvertGift;
  Prize AdvertMoney;
  FIELDS(AdvertGift, AdvertMoney)
};

void TellCatalogue(Call& call, const ShopInfoGetReq&, ShopInfoGetRes& answer) {
  answer.AdShopFreeRewardItem = Content<ShopCatalogue>().AdvertGift.AsItem();
  answer.AdShopFreeMoneyRewardItem = Content<ShopCatalogue>().AdvertMoney.AsItem();
  for (const CardFacts& card : CardsInPlay()) {
    if (card.rarity == Rarity::AllStar) answer.AllStarSelectPool.Add(card.basicId);
    if (card.rarity == Rarity::Legend) answer.LegendSelectPool.Add(card.basicId);
  }
  for (const Shelf& shelf : Shelves()) shelf.describe(call, answer);
}

void ListGoods(Call& call, const ShopGoodsListReq&, ShopGoodsListRes& answer) {
  const TimeSpan restOfDay = Current(call, Cycle::Day).Left(call.now);
  answer.AdRemainTime = answer.AdMoneyRemainTime = answer.MembershipRemainTime = restOfDay;
  answer.ShopDailyDealInfo = New<ShopDailyDealInfo>(ShopDailyDealInfo{.RemainTime = restOfDay});
  for (const Shelf& shelf : Shelves()) shelf.list(call, answer);
}

SERVE(TellCatalogue, ListGoods)

}  // namespace
}  // namespace LocalServer
