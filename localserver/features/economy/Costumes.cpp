// Costumes: which are on sale, buying one, and dressing a card.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/CostumeMessages.h"
#include "tables/cards/CardTables.h"
#include "tables/economy/UniformTables.h"

namespace LocalServer {
namespace {

// Costumes that share one price. ListCostumes makes a separate entry for each of them.
struct CostumeOffer {
  List<int32_t> CostumeBasicIds;
  PriceType PaidIn{};
  int32_t Price{};
  FIELDS(CostumeBasicIds, PaidIn, Price)
};

struct CostumeShop {
  static constexpr char File[] = "ServerCostumes";

  List<CostumeOffer> Offers;
  FIELDS(Offers)
};

// They are always on sale, but an offer has to end: it is renewed every day.
void ListCostumes(Call& call, const CostumeGoodsListReq&, CostumeGoodsListRes& answer) {
  for (const CostumeOffer& offer : Content<CostumeShop>().Offers) {
    for (const int32_t costume : offer.CostumeBasicIds) {
      // There are no reductions here, so the basic price and the price to pay are the same.
      answer.CostumeGoodsList.Add(
          New<CostumeGoodsData>(CostumeGoodsData{.RemainTime = Current(call, Cycle::Day).Left(call.now),
                                                 .CostumeBasicId = costume,
                                                 .PriceType = offer.PaidIn,
                                                 .PriceBasicValue = offer.Price,
                                                 .PriceValue = offer.Price}));
    }
  }
}

// Looks the costume up in the answer to the client's own list request, so only what is listed can
// be bought, at the price listed. All the checks come before Pay, so a refused purchase costs
// nothing.
void BuyCostume(Call& call, const BuyCostumeReq& request, BuyCostumeRes&) {
  const auto goods = call.Ask<CostumeGoodsListReq>()->CostumeGoodsList.Find(
      [&](const auto& offer) { return offer->CostumeBasicId == request.CostumeId; });
  if (!goods) Refuse(Result::ShopProductNotExists);
  if (call.account->Kept<Locker>()->Costumes.Contains(request.CostumeId)) Refuse(Result::CostumeAlreadyOwned);
  // The costume's row names the card that wears it, and that card has to be in the collection
  // already.
  const int32_t wearer = Tables().costumeBasicTable.GetData(request.CostumeId)->BasicId;
  if (!call.account->Kept<Collection>()->Find(wearer)) Refuse(Result::PlayerNotOwned);
  Pay(call, goods->PriceType, goods->PriceValue, Result::ShopBuyInsufficientPayment);
  Grant(call, {{ItemType::Costume, request.CostumeId}});
}

// The costume named in the card's own row, which DressCard accepts without looking in the Locker.
// Whatever is not a batter is looked up among the pitchers.
int32_t OwnCostumeOf(const Player& card) {
  return card.Type == ItemType::Batter ? Tables().batterBasicTable[card.BasicId]->CostumeBasicId
                                       : Tables().pitcherBasicTable[card.BasicId]->CostumeBasicId;
}

// 0 is the team's uniform.
void DressCard(Call& call, const EquipCostumeReq& request, EquipCostumeRes&) {
  const Ref<Player> card = call.account->Kept<Collection>()->Find(request.PlayerBasicId);
  if (!card) Refuse(Result::PlayerNotOwned);
  // The uniform and the card's own costume need no purchase, so they skip the test of ownership.
  if (request.CostumeId != 0 && request.CostumeId != OwnCostumeOf(*card)) {
    const auto costume = Tables().costumeBasicTable.GetData(request.CostumeId);
    const bool isOwned = call.account->Kept<Locker>()->Costumes.Contains(request.CostumeId);
    // Ownership is tested first, so the row of a costume that is not owned is never read here. The
    // second half keeps a costume off any card but its own.
    if (!isOwned || costume->BasicId != card->BasicId) Refuse(Result::CostumeNotOwned);
  }
  // Changes the card in the Collection itself, not a copy for the answer.
  card->EquippedCostume = request.CostumeId;
}

SERVE(ListCostumes, BuyCostume, DressCard)

}  // namespace
}  // namespace LocalServer
