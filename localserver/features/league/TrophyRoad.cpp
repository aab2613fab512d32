// The trophy road. The table says what lies at each stop, and content/LocalServer/ServerTrophyRoad.xml how much of it.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tables/economy/RewardCardTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

// How much lies at stops of one item type, and for card packs of one rarity. Rows for other types
// have to carry Rarity::None to be found.
struct RoadAmount {
  ItemType Of{};
  Rarity OfRarity{};
  int32_t Count{};
  int32_t MorePerClass{};
  int8_t CardKind{};
  FIELDS(Of, OfRarity, Count, MorePerClass, CardKind)
};

// The price in gems of one box, wherever on the road it is offered.
struct RoadOffer {
  int32_t RewardBoxBasicId{};
  int32_t Gems{};
  FIELDS(RewardBoxBasicId, Gems)
};

struct TrophyRoad {
  static constexpr char File[] = "ServerTrophyRoad";

  List<RoadAmount> Amounts;
  List<RoadOffer> Offers;
  FIELDS(Amounts, Offers)
};

// The stops, by their trophies.
struct RoadBehind {
  static constexpr char KeptAs[] = "TrophyRoad";

  // A stop's prize and its offer are noted apart, so taking one leaves the other open.
  List<int32_t> Claimed, Bought;
  FIELDS(Claimed, Bought)
};

Prize PrizeAt(const QuintaroTable::RewardTrophy& stop) {
  const bool isPack = stop.ItemType == ItemType::RewardCard;
  // RewardId is a key of the card table only for packs, so nothing else is looked up there.
  const Rarity rarity = isPack ? Tables().rewardCardBasicTable.GetData(stop.RewardId)->Rarity : Rarity::None;
  for (const RoadAmount& amount : Content<TrophyRoad>().Amounts) {
    // The first row that fits decides.
    if (amount.Of != stop.ItemType || amount.OfRarity != rarity) continue;
    // The first class gets the bare Count. With Count 100 and MorePerClass 50, a stop of class 3
    // holds 100 + 50 * 2 = 200.
    return {stop.ItemType, stop.RewardId, amount.Count + amount.MorePerClass * (stop.ClassId - 1), amount.CardKind};
  }
  // A stop without a row in the content keeps the count that a Prize has by default.
  return {stop.ItemType, stop.RewardId};
}

int32_t GemsAskedAt(const QuintaroTable::RewardTrophy& stop) {
  const List<RoadOffer>& offers = Content<TrophyRoad>().Offers;
  // Takes for granted that the content has an offer for this box, so it is to be called only for
  // stops that sell something.
  return offers[offers.IndexWhere([&](const RoadOffer& offer) { return offer.RewardBoxBasicId == stop.SaleBasicId; })]
      .Gems;
}

Prize OfferAt(const QuintaroTable::RewardTrophy& stop) { return {stop.SaleItemType, stop.SaleBasicId}; }

// The client shows a class at every stop that names one, so only the stop where it begins does.
UserClass ClassBegunAt(const QuintaroTable::RewardTrophy& stop) {
  // If class 3 opens at 400 trophies, the stop at 400 names it, and one at 450 of the same class
  // names none.
  const bool begins = Tables().classTable.Get(stop.ClassId)->ClassOpenTrophy == stop.TrophyCount;
  return begins ? UserClass(stop.ClassId) : UserClass::None;
}

void TellTrophyRoad(Call& call, const TrophyRewardInfosGetReq&, TrophyRewardInfosGetRes& answer) {
  const auto behind = call.account->Kept<RoadBehind>();
  // The best ever reached, which is also what ReachedStop goes by, so the client and the claims
  // agree on which stops are open.
  answer.BestTrophy = call.account->Kept<LeagueStanding>()->BestTrophies;
  for (const auto& stop : Tables().rewardTrophyTable.All()) {
    const Prize prize = PrizeAt(*stop);
    const auto info = New<TrophyRewardInfo>(TrophyRewardInfo{.TrophyCount = stop->TrophyCount,
                                                             .ClassId = ClassBegunAt(*stop),
                                                             .Item = prize.AsItem(),
                                                             .CardKind = prize.CardKind,
                                                             .Rewarded = behind->Claimed.Contains(stop->TrophyCount),
                                                             .Purchased = behind->Bought.Contains(stop->TrophyCount)});
    // Stops without an offer leave the three sale fields at their defaults.
    if (stop->SaleItemType != ItemType::None) {
      info->SalesItem = OfferAt(*stop).AsItem();
      info->PriceType = PriceType::Gem;
      info->PriceValue = GemsAskedAt(*stop);
    }
    answer.TrophyRewardInfos.Add(info);
  }
}

// Shared by claiming and buying. The table is keyed by trophies, so the number has to be exactly
// that of a stop. Since the best count decides, a stop once reached stays open after trophies are
// lost.
Row<QuintaroTable::RewardTrophy> ReachedStop(Call& call, int32_t trophies) {
  const auto stop = Tables().rewardTrophyTable.Get(trophies);
  if (!stop) Refuse(Result::TrophyRewardWrongTrophy);
  if (call.account->Kept<LeagueStanding>()->BestTrophies < trophies) Refuse(Result::TrophyRewardInsufficientTrophy);
  return stop;
}

void ClaimRoadPrize(Call& call, const TrophyRewardGetReq& request, TrophyRewardGetRes& answer) {
  const auto stop = ReachedStop(call, request.Trophy);
  // A reference into what is kept, so that adding to it marks the stop for good.
  auto& claimed = call.account->Kept<RoadBehind>()->Claimed;
  if (claimed.Contains(stop->TrophyCount)) Refuse(Result::TrophyRewardAlreadyGet);
  claimed.Add(stop->TrophyCount);
  // The prize is worked out again here by the same method that filled the list, so what is granted
  // matches what was shown.
  answer.Reward = GrantOpened(call, PrizeAt(*stop));
}

void BuyRoadOffer(Call& call, const TrophyRewardBuyReq& request, TrophyRewardBuyRes& answer) {
  const auto stop = ReachedStop(call, request.TrophyCount);
  // A stop that sells nothing is answered like one that does not exist. This also keeps
  // GemsAskedAt from being asked about it.
  if (stop->SaleItemType == ItemType::None) Refuse(Result::TrophyRewardWrongTrophy);
  auto& bought = call.account->Kept<RoadBehind>()->Bought;
  // Each offer is sold once per account. Whether the prize of the stop has been claimed does not
  // matter.
  if (bought.Contains(stop->TrophyCount)) Refuse(Result::TrophyRewardAlreadyBought);
  bought.Add(stop->TrophyCount);
  Pay(call, Gems(GemsAskedAt(*stop)), Result::TrophyRewardInsufficientPayment);
  answer.Reward = GrantOpened(call, OfferAt(*stop));
}

SERVE(TellTrophyRoad, ClaimRoadPrize, BuyRoadOffer)

}  // namespace
}  // namespace LocalServer
