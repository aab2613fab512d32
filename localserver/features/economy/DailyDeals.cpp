// The day's six deals, which an advert or gems renew.
#include "localserver/features/economy/Shelves.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/cards/GrowthTables.h"

namespace LocalServer {
namespace {

// Either the goods, or so many of a card or a star piece that is drawn.
struct Deal {
  // Drawn looks at these in order: Goods if present, then CardOf, and PieceOf only when CardOf is
  // None.
  Ref<Prize> Goods;
  Rarity CardOf{};
  Rarity PieceOf{};
  int32_t Count{};
  PriceType PaidIn{};
  int32_t Price{};
  FIELDS(Goods, CardOf, PieceOf, Count, PaidIn, Price)
};

// One place in the shop. DrawDeals picks one of its deals, so there are as many goods as stands.
struct Stand {
  List<Deal> Deals;
  FIELDS(Deals)
};

// Resets limits only the renewals paid with gems; the one that AdvertUsed records comes on top.
struct DealRules {
  static constexpr char File[] = "ServerDailyDeals";

  int32_t Resets{};
  int32_t ResetGems{};
  List<Stand> Stands;
  FIELDS(Resets, ResetGems, Stands)
};

struct DailyDeals {
  static constexpr char KeptAs[] = "DailyDeals";

  void OnRead() {
    for (const Ref<ShopDailyDealGoods>& goods : Goods) RenumberPiece(*goods->GoodsItem);
  }

  // Matches no present day, so the first use by an account draws its deals.
  int32_t Day = -1;
  int32_t Resets{};
  bool AdvertUsed{};
  List<Ref<ShopDailyDealGoods>> Goods;
  FIELDS(Day, Resets, AdvertUsed, Goods)
};

// Turns a deal into a definite item. Fixed goods are returned as they are; otherwise all cards or
// star pieces of the wanted rarity are gathered, each with the deal's count, and one is picked.
Ref<Item> Drawn(Call& call, const Deal& deal, Dice& dice) {
  if (deal.Goods) return deal.Goods->AsItem();
  std::vector<Prize> stock;
  if (deal.CardOf != Rarity::None) {
    // Cards that begin in a later class are left out: an account in class 3 can draw those with a
    // fromClass of up to 3.
    const int reached = +call.account->Kept<Career>()->Class;
    for (const CardFacts& card : CardsInPlay()) {
      if (card.rarity == deal.CardOf && card.fromClass <= reached) stock.push_back(card.Copies(deal.Count));
    }
  } else {
    for (const auto& piece : Tables().starPieceTable.All()) {
      if (Rarity(piece->Rarity) == deal.PieceOf) stock.push_back({ItemType::StarPiece, piece->BasicId, deal.Count});
    }
  }
  return dice.Pick(stock).AsItem();
}

// Replaces the whole list with goods that can be bought, so a renewal also replaces the deals
// already bought. The same dice choose the deal and then its item.
void DrawDeals(Call& call, DailyDeals& deals) {
  Dice dice = Dice::Of(call);
  deals.Goods = List<Ref<ShopDailyDealGoods>>::Empty();
  for (const Stand& stand : Content<DealRules>().Stands) {
    const Deal deal = dice.Pick(stand.Deals);
    deals.Goods.Add(New<ShopDailyDealGoods>(ShopDailyDealGoods{
        .GoodsItem = Drawn(call, deal, dice), .PriceType = deal.PaidIn, .PriceValue = deal.Price, .BuyAble = true}));
  }
}

// The change of day is noticed on use. The first call of a new day resets the renewals and the
// advert along with the goods; later calls return the same kept deals. Telling, renewing and
// buying all begin here, so none of them works on yesterday's state.
Ref<DailyDeals> DealsOfToday(Call& call) {
  const auto deals = call.account->Kept<DailyDeals>();
  const int32_t today = Current(call, Cycle::Day).number;
  if (deals->Day == today) return deals;
  *deals = {.Day = today};
  DrawDeals(call, *deals);
  return deals;
}

// By it a purchase names the day whose deals the player saw.
int8_t MarkOf(const DailyDeals& deals) { return deals.Day % 100 + 1; }

Ref<ShopDailyDealInfo> TellDeals(Call& call) {
  const auto deals = DealsOfToday(call);
  return New<ShopDailyDealInfo>(ShopDailyDealInfo{.RemainTime = Current(call, Cycle::Day).Left(call.now),
                                                  .CurrentResetCount = deals->Resets,
                                                  .MaxResetCount = Content<DealRules>().Resets,
                                                  .ResetCost = Content<DealRules>().ResetGems,
                                                  .Day = MarkOf(*deals),
                                                  .AdReset = deals->AdvertUsed,
                                                  .DailyDealGoodsList = deals->Goods});
}

void ListDeals(Call& call, Language, ShopGoodsListRes& answer) { answer.ShopDailyDealInfo = TellDeals(call); }

void RenewDeals(Call& call, const ShopDailyDealResetReq&, ShopDailyDealResetRes& answer) {
  const auto deals = DealsOfToday(call);
  // The first renewal of a day costs nothing and is not counted. With Resets at 3, a day therefore
  // allows four: this one and three for gems.
  if (!deals->AdvertUsed) {
    deals->AdvertUsed = true;
  } else {
    // The limit is tested before the payment, so a refused renewal takes no gems.
    if (deals->Resets >= Content<DealRules>().Resets) Refuse(Result::DailyDealResetLimitCount);
    Pay(call, Gems(Content<DealRules>().ResetGems), Result::DailyDealInsufficientPayment);
    ++deals->Resets;
  }
  DrawDeals(call, *deals);
  answer.ShopDailyDealInfo = TellDeals(call);
}

void BuyDeal(Call& call, const ShopDailyDealBuyReq& request, ShopDailyDealBuyRes& answer) {
  const auto deals = DealsOfToday(call);
  // The mark runs from 1 to 100, which fits its int8_t: day 20345 gives 45 + 1 = 46. A list from
  // before the change of day is refused here, before its goods are looked for among the new ones.
  if (request.Day != MarkOf(*deals)) Refuse(Result::DailyDealNeedToRefresh);
  // The request names goods by type and id, not by place. Count and price come from the kept deal,
  // not from the client.
  const auto deal = deals->Goods.Find([&](const Ref<ShopDailyDealGoods>& goods) {
    return goods->GoodsItem->Type == request.ItemType && goods->GoodsItem->BasicId == request.BasicId;
  });
  if (!deal) Refuse(Result::DailyDealNotExists);
  if (!deal->BuyAble) Refuse(Result::DailyDealAlreadyBuy);
  Pay(call, deal->PriceType, deal->PriceValue, Result::DailyDealInsufficientPayment);
  // This is the kept deal itself, so it stays sold until the next draw. It is marked only after
  // Pay, which refuses when the account has too little.
  deal->BuyAble = false;
  answer.RewardData = Grant(call, {{deal->GoodsItem->Type, deal->GoodsItem->BasicId, deal->GoodsItem->Count}});
}

// The deals have nothing to add to the shop's general information, so the first handler is empty.
SHELF([](Call&, Language, ShopInfoGetRes&) {}, ListDeals)
SERVE(RenewDeals, BuyDeal)

}  // namespace
}  // namespace LocalServer
