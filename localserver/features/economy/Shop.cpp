// The shop's two lists, which all that sell there fill, the check before a purchase, and the two adverts.
#include "localserver/features/economy/Shelves.h"
#include "localserver/features/economy/ShopOffers.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/ShopMessages.h"

namespace LocalServer {

// Collects the shop's catalogue and its goods from the registered shelves, and answers whether a
// product can be bought. The list of shelves is made on the first call, so other files can
// register before main, whatever the order in which they are initialised. The check before a
// purchase asks for the same list of goods that the client sees. The two adverts each give a
// reward once a day, limited by allowances that the list of goods reads as well.
std::vector<Shelf>& Shelves() {
  static std::vector<Shelf> all;
  return all;
}

namespace {

// The two adverts have allowances under different names, so watching one does not use up the
// other.
const Allowance GiftAdvert{"ShopAdvert", Cycle::Day, 1};
const Allowance MoneyAdvert{"ShopMoneyAdvert", Cycle::Day, 1};

void TellCatalogue(Call& call, const ShopInfoGetReq& request, ShopInfoGetRes& answer) {
  answer.AdShopFreeRewardItem = Content<ShopOffers>().AdvertGift.AsItem();
  answer.AdShopFreeMoneyRewardItem = Content<ShopOffers>().AdvertMoney.AsItem();
  for (const CardFacts& card : CardsInPlay()) {
    if (card.rarity == Rarity::AllStar) answer.AllStarSelectPool.Add(card.basicId);
    if (card.rarity == Rarity::Legend) answer.LegendSelectPool.Add(card.basicId);
  }
  // The order of the shelves depends on how the files register, so none should count on what
  // another has added.
  for (const Shelf& shelf : Shelves()) shelf.describe(call, request.Language, answer);
}

void ListGoods(Call& call, const ShopGoodsListReq& request, ShopGoodsListRes& answer) {
  answer.AdRewarded = GiftAdvert.Left(call) == 0;
  answer.AdMoneyRewarded = MoneyAdvert.Left(call) == 0;
  const TimeSpan restOfDay = Current(call, Cycle::Day).Left(call.now);
  // Set before the shelves run, so that a shelf can put its own countdown in place of these.
  answer.AdRemainTime = answer.AdMoneyRemainTime = answer.MembershipRemainTime = restOfDay;
  for (const Shelf& shelf : Shelves()) shelf.list(call, request.Language, answer);
}

template <class Goods>
bool Lists(const List<Ref<Goods>>& list, int32_t productId) {
  return std::ranges::any_of(list, [=](const Ref<Goods>& goods) {
    // Not every kind of goods has a purchase limit, and the test is compiled only for those that
    // do. A limit of 0 means none. Goods that are used up do not match, and the search goes on.
    if constexpr (requires { goods->BuyLimitCount; }) {
      if (goods->BuyLimitCount > 0 && goods->BuyCount >= goods->BuyLimitCount) return false;
    }
    return goods->ProductId == productId;
  });
}

bool IsOnSale(Call& call, ProductType type, int32_t productId) {
  // Costumes are listed by a request of their own, and being in that list is enough.
  if (type == ProductType::Costume) {
    return std::ranges::any_of(call.Ask<CostumeGoodsListReq>()->CostumeGoodsList,
                               [=](const auto& goods) { return goods->CostumeBasicId == productId; });
  }
  const auto goods = call.Ask<ShopGoodsListReq>();
  switch (type) {
    case ProductType::GameMoney: return Lists(goods->MoneyGoodsList, productId);
    case ProductType::Box: return Lists(goods->BoxGoodsList, productId);
    case ProductType::Uniform: return Lists(goods->UniformGoodsList, productId);
    case ProductType::Package: return Lists(goods->PackageGoodsList, productId);
    default: return false;
  }
}

void CheckGoods(Call& call, const ShopBuyPreCheckReq& request, ShopBuyPreCheckRes& answer) {
  answer.Buyable = IsOnSale(call, request.ProductType, request.ProductId);
}

void RewardAdvert(Call& call, const ShopAdRewardGetReq&, ShopAdRewardGetRes& answer) {
  // Comes before the grant, so a second request on the same day is refused without a reward.
  GiftAdvert.Use(call, Result::ShopFreeRewardAlreadyAdViewed);
  answer.RewardData = Grant(call, {Content<ShopOffers>().AdvertGift});
}

void RewardMoneyAdvert(Call& call, const ShopAdMoneyRewardGetReq&, ShopAdMoneyRewardGetRes& answer) {
  MoneyAdvert.Use(call, Result::ShopMoneyFreeRewardAlreadyAdViewed);
  answer.RewardData = Grant(call, {Content<ShopOffers>().AdvertMoney});
}

SERVE(TellCatalogue, ListGoods, CheckGoods, RewardAdvert, RewardMoneyAdvert)

}  // namespace
}  // namespace LocalServer
