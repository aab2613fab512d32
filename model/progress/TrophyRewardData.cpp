/*
 * Finds the reward on the trophy road to show next and tells whether one can be taken, by
 * comparing the stops with the account's best count, which the constructor updates first.
 */
#include "model/progress/TrophyRewardData.h"

#include "model/account/UserData.h"

namespace {

bool WaitsOnTheRoad(const Ref<ZezGame::TrophyRewardInfo>& stop) {
  return !stop->Rewarded && UserData::Instance()->CurrentBestTrophy >= stop->TrophyCount;
}

}  // namespace

TrophyRewardData::TrophyRewardData(const ZezGame::TrophyRewardInfosGetRes& answer)
    : trophyRewardInfos(answer.TrophyRewardInfos) {
  UserData::Instance()->SetBestTrophy(answer.BestTrophy, true);
}

int TrophyRewardData::NextTrophyRewardIndex() const {
  int index = trophyRewardInfos.IndexWhere(WaitsOnTheRoad);
  if (index < 0) index = trophyRewardInfos.IndexWhere([](const auto& stop) { return !stop->Rewarded; });
  // With stops at 100, 200 and 300 and a best count of 250, the result is 1 while only the first
  // is taken, and 2 once the second is too.
  return index < 0 ? trophyRewardInfos.Count() - 1 : index;
}

bool TrophyRewardData::IsTrophyRewardAble() const { return std::ranges::any_of(trophyRewardInfos, WaitsOnTheRoad); }
