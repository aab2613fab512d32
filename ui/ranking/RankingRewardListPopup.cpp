/*
 * Lists what the places of a ranking earn, a row for each band or tier. The sources differ, from
 * league tiers to bands sent by the server, but each is turned into RankReward values, from which
 * Add makes a row out of the template and fills it. The grid is arranged once the rows are made.
 * Nothing here removes rows, so filling the same popup twice would show both sets.
 */
#include "ui/ranking/RankingRewardListPopup.h"

#include "app/common/Emblems.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/club/CooperationRecords.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"
#include "ui/common/PhotoUI.h"
#include "ui/ranking/LeagueTiers.h"

SCREEN(RankingRewardList, Screen,
  WIDGETS(emblem, meObj, topRankObj, perRankObj, flagUI, photoUI, lb_topRank, lb_topNext, lb_perRank, rewardObjs))
SCREEN(RankingRewardListPopup, Screen, WIDGETS(scrollGrid, rewardObj))
SCREEN_PATH(RankingRewardListPopup, "UI/Prefabs/ranking/RewardPopUpUI")

void RankingRewardList::Set(const RankReward& reward) {
  const UserData& user = *UserData::Instance();
  // An empty name means that there is no picture, and the widget is hidden. The country below
  // follows the same rule.
  emblem->object->SetActive(!reward.emblem.empty());
  if (!reward.emblem.empty()) emblem->Load(reward.emblem);
  flagUI->object->SetActive(!reward.country.empty());
  flagUI->SetFlag(reward.country);

  // One range serves both forms: 10 is either a place or the best 10%. All labels are written, and
  // the active object tells which form applies.
  topRankObj->SetActive(!reward.isPercent);
  perRankObj->SetActive(reward.isPercent);
  lb_topRank->text = SysMessageTableHelper::GetRankingNumber(reward.range);
  lb_topNext->text = SysMessageTableHelper::GetRankingLabel(reward.range);
  lb_perRank->text = Format("{0}%", reward.range);

  meObj->SetActive(reward.isOwn);
  if (reward.isOwn) photoUI->Setting(user.PhotoUrl, {}, user.rankingInfo->IsNationPlayer());

  RewardCell::ShowAll(rewardObjs, reward.items);
}

// CLUBCOOPERATIONRANK matches no branch and adds no rows; those of the co-op event come through
// the overload that takes the places.
void RankingRewardListPopup::SetRewardPop(E_REWARDTYPE type) {
  if (type == E_REWARDTYPE::MYLEAGUE) SetLeagueRewards();
  if (type == E_REWARDTYPE::GLOBAL) SetGlobalRewards();
  if (type == E_REWARDTYPE::NATIONRANK) SetNationRewards();
  scrollGrid->Reposition();
}

void RankingRewardListPopup::Add(const RankReward& reward) {
  Make<RankingRewardList>(rewardObj, scrollGrid->object)->Set(reward);
}

void RankingRewardListPopup::SetLeagueRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  if (!rankings.MyLeagueRankData) return;
  const ZezGame::MyLeagueRankGetRes& league = *rankings.MyLeagueRankData;
  // Stays null without a rank, and then no row is marked. The loop compares addresses, so
  // LeagueTierOf has to return an element of LeagueTiers itself, not a copy.
  const LeagueTier* own = league.MyRank ? &LeagueTierOf(league.MyRank->Rank, league.MyRankPercent * 100) : nullptr;
  const auto grade = Common::GetOwnGrade();
  // The rows share the emblem of the player's own grade. Without a grade the name is empty and the
  // emblem hidden.
  const std::string emblem = grade ? "Texture/RankEmblem/" + std::string(grade->GradeEmblemResource) : "";

  for (const LeagueTier& tier : LeagueTiers) {
    Add({.range = tier.range,
         .isPercent = tier.isPercent,
         .items = (*league.RewardInfo).*tier.items,
         .isOwn = &tier == own,
         .emblem = emblem});
  }
}

void RankingRewardListPopup::SetGlobalRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  // Both answers are needed: one has the player's rank, the other the bands and their rewards.
  if (!rankings.GlobalRankData || !rankings.GlobalRankEndData) return;
  const int rank = rankings.GlobalRankData->MyRank;
  for (const auto& band : rankings.GlobalRankEndData->Rewards) {
    // The table is keyed by the last place of a band, so each band needs a row under its RankMax.
    const auto row = Tables().globalRankingTable.FindData(band->RankMax);
    Add({.range = band->RankMax,
         .items = band->Rewards,
         .isOwn = band->RankMin <= rank && rank <= band->RankMax,
         .emblem = "Texture/GlobalEmblem/" + std::string(row->GlobalEmblemResource)});
  }
}

// Beside a band of one place stands the country that holds it. Each pays one thing.
void RankingRewardListPopup::SetNationRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  if (!rankings.NationRankEndData) return;
  const auto countries = rankings.NationRankData;
  // Without the current ranking the bands are still listed. Rank 0 then lies in no band that
  // starts at 1 or later, so none is marked.
  const int rank = countries ? countries->MyRank : 0;
  for (const auto& band : rankings.NationRankEndData->Rewards) {
    RankReward reward{.range = band->RankMax, .isOwn = band->RankMin <= rank && rank <= band->RankMax};
    if (!band->Rewards.empty()) reward.items = {band->Rewards[0]};
    if (countries && band->RankMin == band->RankMax) {
      // A band from 2 to 2 looks for the country ranked 2. If there is none, the country stays
      // empty and no flag is shown.
      const auto holder = countries->NationalRanks.Find([&](const auto& one) { return one->Rank == band->RankMax; });
      if (holder) reward.country = holder->Country;
    }
    Add(reward);
  }
}

void RankingRewardListPopup::SetRewardPop(const List<Ref<Zez::ClubCooperationRankRewardInfo>>& places) {
  for (const auto& place : places) {
    // A place comes with the id and number of a box, which are wrapped into an item so that the
    // row can show them like other rewards.
    const auto box = New<Zez::Item>(Zez::ItemType::RewardBox, place->RewardBasicId, place->RewardCount);
    Add({.range = place->RankingRange, .items = {box}, .emblem = "Texture/Club/Emblem_Gold5"});
  }
  scrollGrid->Reposition();
}

// The first tier that holds the player is theirs.
void RankingRewardListPopup::SetSurvivalRewards(const ZezGame::SuperSurvivalRankGetRes& runs) {
  constexpr int UpToAPlace = 1, UpToAPercentage = 2;
  const int rank = runs.MyRank->Rank;
  // Rank 0 means no rank. Counting the tier as found from the start keeps 0 <= RankingRange from
  // marking the first one.
  bool isFound = rank == 0;
  for (const auto& tier : runs.Rewards) {
    // With tiers for place 1, place 10 and the best 5%, rank 7 fails the first and takes the
    // second. The third may hold the player too, but isFound is set by then, so the order of the
    // tiers matters. A tier of another type holds nobody.
    const bool holdsPlayer = tier->RangeType == UpToAPlace        ? rank <= tier->RankingRange
                             : tier->RangeType == UpToAPercentage ? runs.MyRankPer <= tier->RankingRange
                                                                  : false;
    const bool isOwn = !isFound && holdsPlayer;
    isFound = isFound || isOwn;
    Add({.range = tier->RankingRange,
         .isPercent = tier->RangeType == UpToAPercentage,
         .items = tier->Rewards,
         .isOwn = isOwn});
  }
  scrollGrid->Reposition();
}
