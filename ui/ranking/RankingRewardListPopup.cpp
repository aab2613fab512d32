#include "ui/ranking/RankingRewardListPopup.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Texts.h"
#include "core/ui/Open.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/PhotoUI.h"

SCREEN(RankingRewardList, Screen,
  WIDGETS(emblem, meObj, topRankObj, perRankObj, flagUI, photoUI, lb_topRank, lb_topNext, lb_perRank, rewardObjs))
SCREEN(RankingRewardListPopup, Screen, WIDGETS(scrollGrid, rewardObj))
SCREEN_PATH(RankingRewardListPopup, "UI/Prefabs/ranking/RewardPopUpUI")

void RankingRewardList::Cell::Fill(Layout& layout) { WIDGETS(rewardItems, lb_RewardNum, tooltip) }

void RankingRewardList::Set(const RankReward& reward) {
  const UserData& user = *UserData::Instance();
  emblem->object->SetActive(!reward.emblem.empty());
  if (!reward.emblem.empty()) emblem->Load(reward.emblem);
  flagUI->object->SetActive(!reward.country.empty());
  flagUI->SetFlag(reward.country);

  topRankObj->SetActive(!reward.isPercent);
  perRankObj->SetActive(reward.isPercent);
  lb_topRank->text = ToText(reward.range);
  lb_topNext->text = SysMessageTableHelper::GetRankingLabel(reward.range);
  lb_perRank->text = Format("{0}%", reward.range);

  meObj->SetActive(reward.isOwn);
  if (reward.isOwn) photoUI->Setting(user.PhotoUrl, {}, user.rankingInfo->IsNationPlayer());

  for (int i = 0; i < std::ssize(rewardObjs); ++i) {
    const Cell& cell = rewardObjs[i];
    const bool isFilled = i < reward.items.Count();
    cell.rewardItems->object->SetActive(isFilled);
    cell.tooltip->object->SetActive(isFilled);
    cell.lb_RewardNum->text = isFilled ? "x" + Common::GetNumberFormat(reward.items[i]->Count) : "";
    if (!isFilled) continue;
    cell.rewardItems->SetItem(*reward.items[i]);
    cell.rewardItems->SetBackObj(CommonItemUI::E_BACKTYPE::NONE);
    cell.rewardItems->SetItemCountEnable(false);
    cell.tooltip->SetText(Common::GetItemName(*reward.items[i]));
  }
}

void RankingRewardListPopup::SetRewardPop(E_REWARDTYPE type) {
  if (type == E_REWARDTYPE::MYLEAGUE) SetLeagueRewards();
  if (type == E_REWARDTYPE::GLOBAL) SetGlobalRewards();
  if (type == E_REWARDTYPE::NATIONRANK) SetNationRewards();
  scrollGrid->Reposition();
}

void RankingRewardListPopup::Add(const RankReward& reward) {
  Make<RankingRewardList>(rewardObj, scrollGrid->object)->Set(reward);
}

// The first three, and then the best tenth, half, and everyone.
void RankingRewardListPopup::SetLeagueRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  if (!rankings.MyLeagueRankData) return;
  const ZezGame::MyLeagueRankGetRes& league = *rankings.MyLeagueRankData;
  const Zez::MyLeagueRewardInfo& rewards = *league.RewardInfo;
  const int rank = league.MyRank ? league.MyRank->Rank : 0;
  const int percent = league.MyRank ? RoundHalfEven(league.MyRankPercent * 100) : 0;
  const auto grade = Common::GetOwnGrade();
  const std::string emblem = grade ? "Texture/RankEmblem/" + std::string(grade->GradeEmblemResource) : "";

  const List<Ref<Zez::Item>>* places[] = {&rewards.Rewards1st, &rewards.Rewards2nd, &rewards.Rewards3rd};
  for (int place = 1; place <= 3; ++place) {
    Add({.range = place, .items = *places[place - 1], .isOwn = rank == place, .emblem = emblem});
  }
  const std::pair<int, const List<Ref<Zez::Item>>*> tiers[] = {
      {10, &rewards.RewardsTop10Percent}, {50, &rewards.RewardsTop50Percent}, {100, &rewards.RewardsTop100Percent}};
  for (int above = 0; const auto& [tier, items] : tiers) {
    const bool isOwn = rank > 3 && percent > std::exchange(above, tier) && percent <= tier;
    Add({.range = tier, .isPercent = true, .items = *items, .isOwn = isOwn, .emblem = emblem});
  }
}

void RankingRewardListPopup::SetGlobalRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  if (!rankings.GlobalRankData || !rankings.GlobalRankEndData) return;
  const int rank = rankings.GlobalRankData->MyRank;
  for (const auto& band : rankings.GlobalRankEndData->Rewards) {
    const auto row = Tables().globalRankingTable.FindData(band->RankMax);
    Add({.range = band->RankMax,
         .items = band->Rewards,
         .isOwn = band->RankMin <= rank && rank <= band->RankMax,
         .emblem = "Texture/GlobalEmblem/" + std::string(row->GlobalEmblemResource)});
  }
}

// Beside each band stands the country that holds its place. It pays one thing.
void RankingRewardListPopup::SetNationRewards() {
  const UserRankingData& rankings = *UserData::Instance()->rankingInfo;
  if (!rankings.NationRankEndData) return;
  for (int i = 0; const auto& band : rankings.NationRankEndData->Rewards) {
    RankReward reward{.range = band->RankMax};
    if (!band->Rewards.empty()) reward.items = {band->Rewards[0]};
    if (rankings.NationRankData && i < rankings.NationRankData->NationalRanks.Count()) {
      reward.country = rankings.NationRankData->NationalRanks[i]->Country;
      reward.isOwn = UserData::Instance()->Country == reward.country;
    }
    Add(reward);
    ++i;
  }
}

// The first tier that holds the player is theirs.
void RankingRewardListPopup::SetSurvivalRewards(const ZezGame::SuperSurvivalRankGetRes& runs) {
  constexpr int UpToAPlace = 1, UpToAPercentage = 2;
  const int rank = runs.MyRank->Rank;
  bool isFound = rank == 0;
  for (const auto& tier : runs.Rewards) {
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
