// The shop for honor points. Its limits last a season.
#include "engine/base/Format.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "localserver/rules/Texts.h"
#include "protocol/economy/HonorShopMessages.h"

namespace LocalServer {
namespace {

struct HonorOffer {
  // No gifts means a purse, shown as an item of random gold whose amount is drawn on purchase.
  // Only the first gift of a list is ever used.
  Prize Gift() const { return Gifts.empty() ? Prize{ItemType::HonorShopRandomGold} : Gifts[0]; }

  int32_t HonorShopBasicId{};
  int32_t NameId{};
  Zez::Rarity Rarity{};
  Text Picture;  // For gold.
  int32_t Price{};
  int8_t Limit = 1;
  List<Prize> Gifts;  // One, or none for a purse.
  FIELDS(HonorShopBasicId, NameId, Rarity, Picture, Price, Limit, Gifts)
};

// One possible amount of gold. The same Weight goes to the client as RatioValue and into the draw,
// so the odds shown follow those used.
struct Purse {
  int32_t HonorShopRandomGoldId{};
  int32_t Gold{};
  int32_t Weight{};
  FIELDS(HonorShopRandomGoldId, Gold, Weight)
};

struct HonorShelf {
  static constexpr char File[] = "ServerHonorShop";

  List<HonorOffer> Offers;
  List<Purse> Purses;
  FIELDS(Offers, Purses)
};

// Each offer has its own count, kept under a name made from its id, such as "Honor 12". Giving an
// offer another id in the content therefore starts a new count.
Allowance HonorPurchases(const HonorOffer& offer) {
  return {Format("Honor {0}", offer.HonorShopBasicId), Cycle::Season, offer.Limit};
}

// A uniform is sold once, wherever it came from.
bool IsSoldOut(Call& call, const HonorOffer& offer) {
  const Prize gift = offer.Gift();
  return HonorPurchases(offer).Left(call) == 0 ||
         (gift.Type == ItemType::Uniform && call.account->Kept<Locker>()->Uniforms.Contains(gift.BasicId));
}

// Tells what is the same for every account: looks, prices and purses. ListHonorGoods adds the
// account's own counts, and the two are joined by HonorShopBasicId.
void DescribeHonorShop(Call&, const HonorShopInfoGetReq& request, HonorShopInfoGetRes& answer) {
  for (const HonorOffer& offer : Content<HonorShelf>().Offers) {
    answer.HonorShopBasics.Add(New<HonorShopBasic>(HonorShopBasic{.HonorShopBasicId = offer.HonorShopBasicId,
                                                                  .Rarity = offer.Rarity,
                                                                  .Resource = offer.Picture,
                                                                  .PriceType = PriceType::HonorPoint,
                                                                  .PriceValue = offer.Price,
                                                                  .Name = TextIn(request.Language, offer.NameId),
                                                                  .UiPosition = answer.HonorShopBasics.Count(),
                                                                  .Enable = true}));
    // The gift does not know its offer, so the id is set on the item just added. The order of
    // these two lines matters.
    answer.HonorShopItems.Add(offer.Gift().ShownAs<HonorShopItem>());
    answer.HonorShopItems.Last()->HonorShopBasicId = offer.HonorShopBasicId;
  }
  for (const Purse& purse : Content<HonorShelf>().Purses) {
    answer.HonorShopRandomGolds.Add(
        New<HonorShopRandomGold>(HonorShopRandomGold{.HonorShopRandomGoldId = purse.HonorShopRandomGoldId,
                                                     .ItemType = ItemType::Gold,
                                                     .RewardCount = purse.Gold,
                                                     .RatioValue = purse.Weight}));
  }
}

// Only for an offer whose gift is a box, as the gift's id is taken for that of a box. The promise
// depends on the account's class and grade, so it is worked out for each request.
void PromiseCards(Call& call, const HonorOffer& offer, HonorGoods& goods) {
  const auto career = call.account->Kept<Career>();
  const auto cards = PromiseOfBox(offer.Gift().BasicId, career->Class, career->Grade)->FixedCardCount;
  using enum Zez::Rarity;
  goods.FixGetNormal = cards.Find(Normal);
  goods.FixGetMinor = cards.Find(Minor);
  goods.FixGetMajor = cards.Find(Major);
  goods.FixGetAllStar = cards.Find(AllStar);
  goods.FixGetLegend = cards.Find(Legend);
}

void ListHonorGoods(Call& call, const HonorShopGoodsListReq&, HonorShopGoodsListRes& answer) {
  for (const HonorOffer& offer : Content<HonorShelf>().Offers) {
    // What is sold out is told as bought up to its limit, even if it was never bought here. A
    // uniform won elsewhere, with a limit of 1 and no purchases, shows as 1 of 1.
    const int bought = IsSoldOut(call, offer) ? offer.Limit : HonorPurchases(offer).Used(call);
    const auto goods = New<HonorGoods>(HonorGoods{
        .HonorShopBasicId = offer.HonorShopBasicId, .BuyLimitCount = offer.Limit, .BuyCount = int8_t(bought)});
    if (offer.Gift().Type == ItemType::RewardBox) PromiseCards(call, offer, *goods);
    answer.HonorGoodsList.Add(goods);
  }
}

// Draws one purse by weight, grants its gold and reports its id through drawn.
Ref<RewardData> DrawPurse(Call& call, int32_t& drawn) {
  const List<Purse>& purses = Content<HonorShelf>().Purses;
  std::vector<int> weights;
  // One weight for each purse in the same order, so the index that is drawn also fits purses.
  // Leaving a purse out here would shift the ones after it.
  for (const Purse& purse : purses) weights.push_back(purse.Weight);
  const Purse& won = purses[Dice::Of(call).Weighted(weights)];
  drawn = won.HonorShopRandomGoldId;
  return Grant(call, {Gold(won.Gold)});
}

// A box is opened at once.
void BuyHonorGoods(Call& call, const HonorGoodsBuyReq& request, HonorGoodsBuyRes& answer) {
  // Find gives an empty offer when nothing matches, which is why the next line tests for an id of
  // 0. No real offer may have that id.
  const HonorOffer offer = Content<HonorShelf>().Offers.Find(
      [&](const HonorOffer& one) { return one.HonorShopBasicId == request.HonorShopBasicId; });
  if (offer.HonorShopBasicId == 0) Refuse(Result::ShopProductNotExists);
  // The allowance alone would not do: it knows nothing of a uniform that the account got
  // elsewhere.
  if (IsSoldOut(call, offer)) Refuse(Result::ShopBuyCountLimit);
  HonorPurchases(offer).Use(call, Result::ShopBuyCountLimit);
  Pay(call, PriceType::HonorPoint, offer.Price, Result::ShopBuyInsufficientPayment);

  const Prize gift = offer.Gift();
  // Only a purse sets RandomGoldId, by which the client can tell the amount drawn among those it
  // was shown.
  answer.Reward =
      gift.Type == ItemType::HonorShopRandomGold ? DrawPurse(call, answer.RandomGoldId) : GrantOpened(call, gift);
  // Both values are read last, so the count includes this purchase and the points are those left
  // after the payment.
  answer.BuyCount = HonorPurchases(offer).Used(call);
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
}

SERVE(DescribeHonorShop, ListHonorGoods, BuyHonorGoods)

}  // namespace
}  // namespace LocalServer
