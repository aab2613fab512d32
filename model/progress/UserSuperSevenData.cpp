/*
 * Holds the server's answer in fixed slots and tells from them what is cleared, rewarded or being
 * played. InitData fills the slots through SetData. A later SetData changes one slot alone, so
 * IsCleared is out of date until IsClearCheck runs. AddMissionProgress writes to progressList and
 * not to the missions, so RewardExist moves only when new infos come in.
 */
#include "model/progress/UserSuperSevenData.h"

#include "model/match/GameManager.h"
#include "tables/TableManager.h"

void UserSuperSevenData::InitData(const ZezGame::SuperSevenGetRes& answer) {
  RemainTime->SetTime(answer.RemainTime);
  IsCleared = answer.IsCleared();
  IsRewarded = answer.IsRewarded;
  clearReward = answer.ClearReward;
  missionList = {};
  // Two infos leave the third slot without a mission, and a fourth info would be dropped.
  for (int i = 0; i < std::min(MISSIONCOUNT, answer.Infos.Count()); ++i) SetData(answer.Infos[i], i);
}

void UserSuperSevenData::SetData(const Ref<Zez::SuperSevenInfo>& info, int idx) {
  missionList.at(idx) = {info, Tables().superSevenTable.GetData(info->MissionType, info->Step)};
}

// A slot without a mission has no step left either, so an empty list counts as cleared.
void UserSuperSevenData::IsClearCheck() { IsCleared = std::ranges::none_of(missionList, &SuperSevenData::HasStepLeft); }

bool UserSuperSevenData::RewardExist() const {
  return (IsCleared && !IsRewarded) || std::ranges::any_of(missionList, [](const SuperSevenData& slot) {
           return slot.HasStepLeft() && slot.mission->CurrentValue >= slot.mission->MissionValue;
         });
}

bool UserSuperSevenData::IsPlayingMissionType(Zez::MissionType type) const {
  return std::ranges::any_of(missionList, [type](const SuperSevenData& slot) {
    return slot.HasStepLeft() && slot.mission->MissionType == type;
  });
}

void UserSuperSevenData::AddMissionProgress(Zez::MissionType type, int addCount) {
  if (!GameManager::Instance()->IsLeagueMatch() || !IsPlayingMissionType(type)) return;
  progressList.Set(type, progressList.Find(type) + addCount);
}
