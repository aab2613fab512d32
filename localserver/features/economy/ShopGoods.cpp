// Packs of gold and gems, boxes and uniforms.
#include "engine/base/Format.h"
#include "localserver/features/economy/Shelves.h"
#include "localserver/features/economy/ShopOffers.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "localserver/rules/Texts.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/economy/ShopBoxTables.h"
#include "tables/economy/ShopTables.h"

namespace LocalServer {
namespace {

// Boxes grow with the class, but the client reads what they hold only once. It gets what it was told.
struct ShopVisit {
  static constexpr char KeptAs[] = "ShopVisit";

  // Set whenever the boxes are described and read when one is bought.
  UserClass ToldClass{};
  FIELDS(ToldClass)
};

bool IsOnSale(Call& call, const ShopOffer& offer) {
  // OfWeeks is the length of the rotation and 0 means always on sale. With OfWeeks 4 and Week 1,
  // the offer is on sale in the one week of every four whose turn is 1, counted from 0.
  return offer.OfWeeks == 0 || Current(call, Cycle::Week).Turn(offer.OfWeeks) == offer.Week;
}

Allowance PurchasesOf(ProductType type, int32_t id, const ShopOffer& offer) {
  // The type is part of the name because ids of different kinds of goods may be equal. A PerDay of
  // 0 means no limit, and callers must not use the allowance then.
  return {Format("Shop{0}{1}", type, id), Cycle::Day, offer.PerDay};
}

// Works for each kind of definition that has these fields. Both prices are the same, so no
// reduction is shown.
void SetPrice(auto& definition, const ShopOffer& offer) {
  definition.PriceType = offer.PaidIn;
  definition.PriceBasicValue = definition.PriceValue = offer.Price;
  definition.Enable = true;
}

void SetName(auto& definition, const Text& name) {
  SetNames({&definition.ProductNameKr, &definition.ProductNameEn, &definition.ProductNameJp, &definition.ProductNameTw,
            &definition.ProductNameEs, &definition.ProductNameCn, &definition.ProductNameDe, &definition.ProductNameFr},
           name);
}

// Fills what the kinds of goods have in common. The callers add the name, which each kind takes
// from elsewhere.
template <class Goods>
Ref<Goods> GoodsFor(Call& call, ProductType type, int32_t id, const ShopOffer& offer) {
  const auto goods = New<Goods>();
  goods->ProductId = id;
  goods->EventBadge = offer.OfWeeks > 0;
  // An offer that takes turns stays for its week, so its countdown ends with the week.
  if (offer.OfWeeks > 0) goods->RemainTime = Current(call, Cycle::Week).Left(call.now);
  // Compiled only for goods that have a limit. Without one the count is left alone, since there is
  // no allowance to read.
  if constexpr (requires { goods->BuyLimitCount; }) {
    goods->BuyLimitCount = offer.PerDay;
    if (offer.PerDay > 0) goods->BuyCount = PurchasesOf(type, id, offer).Used(call);
  }
  return goods;
}

// The offer on sale under an id, or a refusal.
template <class Offer>
const Offer& OnSale(Call& call, const List<Offer>& offers, int32_t Offer::*idMember, int32_t id) {
  // The pointer to member tells which field holds the id, so one search serves packs, boxes and
  // uniforms.
  const auto offer = std::ranges::find(offers, id, idMember);
  if (offer == offers.end()) Refuse(Result::ShopProductNotExists);
  // An id that exists but is not on sale this week gets another refusal than an unknown one. That
  // can happen when the client still shows last week's list.
  if (!IsOnSale(call, *offer)) Refuse(Result::ShopBuyExpireTime);
  return *offer;
}

// Gives how often it has been bought today, as the client counts it.
int8_t Buy(Call& call, ProductType type, int32_t id, const ShopOffer& offer) {
  Pay(call, offer.PaidIn, offer.Price, Result::ShopBuyInsufficientPayment);
  // Without a limit nothing is counted, and the client is told 0, just as in the list of goods.
  if (offer.PerDay == 0) return 0;
  const Allowance purchases = PurchasesOf(type, id, offer);
  purchases.Use(call, Result::ShopBuyCountLimit);
  // Read after the use, so this purchase is included.
  return purchases.Used(call);
}

// The overloads choose the table by the type of the offer. Callers use the row without testing it,
// so each offer in the content needs one in its table.
auto RowOf(const MoneyOffer& offer) {
  return Tables().shopGameMoneyTable.First(&QuintaroTable::ShopGameMoney::ShopGameMoneyId, offer.ShopGameMoneyId);
}
auto RowOf(const BoxOffer& offer) {
  return Tables().shopBoxBasicTable.First(&QuintaroTable::ShopBoxBasic::ShopBoxBasicId, offer.ShopBoxBasicId);
}
auto RowOf(const UniformOffer& offer) {
  return Tables().shopUniformBasicTable.First(&QuintaroTable::ShopUniformBasic::ShopUniformBasicId,
                                              offer.ShopUniformBasicId);
}

void DescribePacks(Language language, ShopInfoGetRes& catalogue) {
  for (const MoneyOffer& offer : Content<ShopOffers>().Packs) {
    const auto row = RowOf(offer);
    // The value told is the amount with its bonus: 1000 with 100 added is told as 1100. BuyMoney
    // grants the same sum, so the two must change together.
    const auto pack = New<ShopGameMoney>(ShopGameMoney{.ShopGameMoneyId = offer.ShopGameMoneyId,
                                                       .ShopGameMoneyResource = row->ShopGameMoneyResource,
                                                       .GameMoneyNameId = row->GameMoneyNameId,
                                                       .ItemType = offer.Sells,
                                                       .ItemBasicValue = offer.Amount,
                                                       .ItemBonusRatio = int16_t(offer.Bonus),
                                                       .ItemAddValue = offer.AmountAdded(),
                                                       .ItemValue = offer.Amount + offer.AmountAdded(),
                                                       .Uiposition = int16_t(catalogue.ShopGameMoneyList.Count())});
    SetPrice(*pack, offer);
    SetName(*pack, TextIn(language, row->GameMoneyNameId));
    catalogue.ShopGameMoneyList.Add(pack);
  }
}

void DescribeBoxes(Call& call, Language language, ShopInfoGetRes& catalogue) {
  const UserClass told = call.account->Kept<Career>()->Class;
  // Kept before the boxes are described, so that BuyBox can open them for this class even if the
  // player has risen since.
  call.account->Kept<ShopVisit>()->ToldClass = told;
  for (const BoxOffer& offer : Content<ShopOffers>().Boxes) {
    const auto row = RowOf(offer);
    const auto box = New<ShopBoxBasic>(ShopBoxBasic{.ShopBoxBasicId = offer.ShopBoxBasicId,
                                                    .BoxResource = row->BoxResource,
                                                    .BoxAdIconResource = offer.HintPicture,
                                                    .BoxAdMessageId = +offer.Hint,
                                                    .BoxType = row->BoxType,
                                                    .ShopBoxId = offer.ShopBoxBasicId,
                                                    .UiPosition = int16_t(catalogue.ShopBoxBasicList.Count())});
    SetPrice(*box, offer);
    SetName(*box, TextIn(language, offer.NameId));
    catalogue.ShopBoxBasicList.Add(box);
    // What the box holds is told for the class just kept.
    catalogue.ShopBoxList.Add(PromiseOfShopBox(offer.ShopBoxBasicId, told));
  }
}

// Needs no language, since uniforms are named by an id from their table and not by a text.
void DescribeUniforms(ShopInfoGetRes& catalogue) {
  for (const UniformOffer& offer : Content<ShopOffers>().Uniforms) {
    const auto row = RowOf(offer);
    const auto uniform =
        New<ShopUniformBasic>(ShopUniformBasic{.ShopUniformBasicId = offer.ShopUniformBasicId,
                                               .UniformBasicId = row->UniformBasicId,
                                               .UniformNameId = row->UniformNameId,
                                               .UiPosition = int16_t(catalogue.ShopUniformBasicList.Count())});
    SetPrice(*uniform, offer);
    catalogue.ShopUniformBasicList.Add(uniform);
  }
}

void DescribeGoods(Call& call, Language language, ShopInfoGetRes& catalogue) {
  DescribePacks(language, catalogue);
  DescribeBoxes(call, language, catalogue);
  DescribeUniforms(catalogue);
}

// Leaves out what is not on sale this week, although the catalogue describes it. The client can
// thus know an offer that it cannot buy at the moment.
void ListGoodsOnSale(Call& call, Language language, ShopGoodsListRes& answer) {
  const ShopOffers& offers = Content<ShopOffers>();
  for (const MoneyOffer& offer : offers.Packs) {
    if (!IsOnSale(call, offer)) continue;
    answer.MoneyGoodsList.Add(GoodsFor<MoneyGoods>(call, ProductType::GameMoney, offer.ShopGameMoneyId, offer));
    // Last() is the entry added just above, which has no name yet.
    answer.MoneyGoodsList.Last()->ProductName = TextIn(language, RowOf(offer)->GameMoneyNameId);
  }
  for (const BoxOffer& offer : offers.Boxes) {
    if (!IsOnSale(call, offer)) continue;
    answer.BoxGoodsList.Add(GoodsFor<BoxGoods>(call, ProductType::Box, offer.ShopBoxBasicId, offer));
    answer.BoxGoodsList.Last()->ProductName = TextIn(language, offer.NameId);
  }
  for (const UniformOffer& offer : offers.Uniforms) {
    if (!IsOnSale(call, offer)) continue;
    answer.UniformGoodsList.Add(GoodsFor<UniformGoods>(call, ProductType::Uniform, offer.ShopUniformBasicId, offer));
    answer.UniformGoodsList.Last()->ProductNameId = RowOf(offer)->UniformNameId;
  }
}

void BuyMoney(Call& call, const ShopMoneyGoodsBuyReq& request, ShopMoneyGoodsBuyRes& answer) {
  const MoneyOffer& offer = OnSale(call, Content<ShopOffers>().Packs, &MoneyOffer::ShopGameMoneyId, request.ProductId);
  answer.BuyCount = Buy(call, ProductType::GameMoney, request.ProductId, offer);
  // The answer has no reward to fill, so what the grant returns is not used.
  Grant(call, {{offer.Sells, 0, offer.Amount + offer.AmountAdded()}});
}

void BuyBox(Call& call, const ShopBoxGoodsBuyReq& request, ShopBoxGoodsBuyRes& answer) {
  const BoxOffer& offer = OnSale(call, Content<ShopOffers>().Boxes, &BoxOffer::ShopBoxBasicId, request.ProductId);
  answer.BuyCount = Buy(call, ProductType::Box, request.ProductId, offer);
  // Takes the class that was told, not the present one. With the present class, a player who rose
  // after reading the catalogue would get other contents than the shop showed.
  answer.Reward = Open(call, {.Type = ItemType::ShopBox,
                              .BasicId = request.ProductId,
                              .ClassId = call.account->Kept<ShopVisit>()->ToldClass})
                      .reward;
}

void BuyUniform(Call& call, const ShopUniformGoodsBuyReq& request, ShopUniformGoodsBuyRes& answer) {
  const UniformOffer& offer =
      OnSale(call, Content<ShopOffers>().Uniforms, &UniformOffer::ShopUniformBasicId, request.ProductId);
  // The shop's id for the offer and the uniform's own id differ. The locker and the grant go by
  // the uniform's.
  const int uniformId = RowOf(offer)->UniformBasicId;
  // Checked before Buy, so a player who owns the uniform neither pays nor uses up a purchase.
  if (call.account->Kept<Locker>()->Uniforms.Contains(uniformId)) Refuse(Result::ShopBuyAlreadyOwn);
  Buy(call, ProductType::Uniform, request.ProductId, offer);
  answer.Reward = Grant(call, {{ItemType::Uniform, uniformId}});
}

SHELF(DescribeGoods, ListGoodsOnSale)
SERVE(BuyMoney, BuyBox, BuyUniform)

}  // namespace
}  // namespace LocalServer
