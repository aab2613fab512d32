/*
 * Joins the super pass tables in info with the player's state. SetState takes the new state, sets
 * both timers and picks basic, the row of the current pass. Rewards, benefits and tasks are then
 * found by the ids in that row, so info must be there before SetState, and basic before those
 * lookups.
 */
#include "model/progress/UserSuperPassData.h"

void UserSuperPassData::SetState(const Ref<ZezGame::SuperPassStateGetRes>& answer) {
  // Without an answer the former state, timers and pass stay.
  if (!answer) return;
  state = answer;
  remainTime->SetTime(answer->RemainTime);
  seasonRemainTime->SetTime(answer->SeasonRemainTime);
  basic = info->Basics.Find([&](const auto& pass) { return pass->SuperPassBasicId == answer->SuperPassBasicId; });
}

bool UserSuperPassData::IsRewardExist() const {
  if (!IsSuperPassExist()) return false;
  auto oneWaits = [this](const List<bool>& taken) {
    // The index in the list is compared with the tier. With the first false at index 2, a reward
    // waits at CurrentTier 2 but not at 1. If all are taken, the index is negative.
    const int first = taken.IndexOf(false);
    return first >= 0 && first <= state->CurrentTier;
  };
  // The special rewards count only while the special pass is active.
  return oneWaits(state->IsRewardedFree) || (state->IsSpecialActive && oneWaits(state->IsRewardedSpecial));
}

int UserSuperPassData::GetPassPointFromTier(int tier) const {
  const auto found = info->Tiers.Find([tier](const auto& one) { return one->SuperPassTierId == tier; });
  // A tier without a row counts as 0 points, which WayToNextTier then uses as its start.
  return found ? found->SuperPassPoint : 0;
}

Ref<Zez::SuperPassFreeReward> UserSuperPassData::GetFreeReward(int tier) const {
  return info->FreeRewards.Find([&](const auto& reward) {
    // Both ids are needed, as the list holds the rewards of more than one tier.
    return reward->SuperPassFreeRewardId == basic->SuperPassFreeRewardId && reward->SuperPassTierId == tier;
  });
}

Ref<Zez::SuperPassReward> UserSuperPassData::GetSpecialReward(int tier) const {
  return info->SpecialRewards.Find([&](const auto& reward) {
    return reward->SuperPassRewardId == basic->SuperPassRewardId && reward->SuperPassTierId == tier;
  });
}

Ref<Zez::SuperPassBenefit> UserSuperPassData::GetSuperPassBenefit(Zez::SuperPassBenefitType type) const {
  return info->Benefits.Find([&](const auto& benefit) {
    return benefit->SuperPassBenefitId == basic->SuperPassBenefitId && benefit->SuperPassBenefitType == type;
  });
}

List<Ref<Zez::SuperPassTask>> UserSuperPassData::GetSuperPassTasks() const {
  return info->Tasks.FindAll([this](const auto& task) { return task->SuperPassTaskId == basic->SuperPassTaskId; });
}

std::optional<UserSuperPassData::Way> UserSuperPassData::WayToNextTier() const {
  // At the top there is no next tier to measure against, so the result is empty.
  if (state->CurrentTier >= GetPassMaxTier()) return {};
  const int reached = GetPassPointFromTier(state->CurrentTier);
  // Points are running totals. With tiers at 100 and 250 and 180 points, the way is 80 of 150.
  return Way{state->CurrentPoint - reached, GetPassPointFromTier(state->CurrentTier + 1) - reached};
}

Ref<Zez::SuperPassTask> UserSuperPassData::TaskOf(Zez::TaskType result) const {
  // Searches only the tasks of the current pass, and takes the first of that type.
  return GetSuperPassTasks().Find([result](const auto& task) { return task->TaskType == result; });
}
