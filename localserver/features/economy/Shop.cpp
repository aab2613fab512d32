// The shop. Its shelves are empty; so are those of the honor shop and the costumes, which get the plain answer.
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"
#include "protocol/economy/ShopMessages.h"

namespace LocalServer {
namespace {

struct ShopCatalogue {
  static constexpr char File[] = "ServerShop";

  Prize AdvertGift;
  Prize AdvertMoney;
  FIELDS(AdvertGift, AdvertMoney)
};

void TellCatalogue(Call&, const ShopInfoGetReq&, ShopInfoGetRes& answer) {
  answer.AdShopFreeRewardItem = Content<ShopCatalogue>().AdvertGift.AsItem();
  answer.AdShopFreeMoneyRewardItem = Content<ShopCatalogue>().AdvertMoney.AsItem();
  for (const CardFacts& card : CardsInPlay()) {
    if (card.rarity == Rarity::AllStar) answer.AllStarSelectPool.Add(card.basicId);
    if (card.rarity == Rarity::Legend) answer.LegendSelectPool.Add(card.basicId);
  }
}

void ListGoods(Call& call, const ShopGoodsListReq&, ShopGoodsListRes& answer) {
  const TimeSpan restOfDay = Current(call, Cycle::Day).Left(call.now);
  answer.AdRemainTime = answer.AdMoneyRemainTime = answer.MembershipRemainTime = restOfDay;
  answer.ShopDailyDealInfo = New<ShopDailyDealInfo>(ShopDailyDealInfo{.RemainTime = restOfDay});
}

SERVE(TellCatalogue, ListGoods)

}  // namespace
}  // namespace LocalServer
