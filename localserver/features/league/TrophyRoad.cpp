// The trophy road. The table says what lies at each stop, and content/LocalServer/ServerTrophyRoad.xml how much of it.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Content.h"
#include "protocol/economy/RewardMessages.h"
#include "tables/economy/RewardCardTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

struct RoadAmount {
  ItemType Of{};
  Rarity OfRarity{};
  int32_t Count{};
  int32_t MorePerClass{};
  int8_t CardKind{};
  FIELDS(Of, OfRarity, Count, MorePerClass, CardKind)
};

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

Prize PrizeAt(const QuintaroTable::RewardTrophy& stop) {
  const bool isPack = stop.ItemType == ItemType::RewardCard;
  const Rarity rarity = isPack ? Tables().rewardCardBasicTable.GetData(stop.RewardId)->Rarity : Rarity::None;
  for (const RoadAmount& amount : Content<TrophyRoad>().Amounts) {
    if (amount.Of != stop.ItemType || amount.OfRarity != rarity) continue;
    return {stop.ItemType, stop.RewardId, amount.Count + amount.MorePerClass * (stop.ClassId - 1), amount.CardKind};
  }
  return {stop.ItemType, stop.RewardId};
}

int32_t GemsAskedAt(const QuintaroTable::RewardTrophy& stop) {
  const List<RoadOffer>& offers = Content<TrophyRoad>().Offers;
  return offers[offers.IndexWhere([&](const RoadOffer& offer) { return offer.RewardBoxBasicId == stop.SaleBasicId; })]
      .Gems;
}

void TellTrophyRoad(Call& call, const TrophyRewardInfosGetReq&, TrophyRewardInfosGetRes& answer) {
  answer.BestTrophy = call.account->Kept<LeagueStanding>()->BestTrophies;
  for (const auto& stop : Tables().rewardTrophyTable.All()) {
    const Prize prize = PrizeAt(*stop);
    const auto info = New<TrophyRewardInfo>(TrophyRewardInfo{.TrophyCount = stop->TrophyCount,
                                                             .ClassId = UserClass(stop->ClassId),
                                                             .Item = prize.AsItem(),
                                                             .CardKind = prize.CardKind});
    if (stop->SaleItemType != ItemType::None) {
      info->SalesItem = Prize{stop->SaleItemType, stop->SaleBasicId}.AsItem();
      info->PriceType = PriceType::Gem;
      info->PriceValue = GemsAskedAt(*stop);
    }
    answer.TrophyRewardInfos.Add(info);
  }
}

SERVE(TellTrophyRoad)

}  // namespace
}  // namespace LocalServer
