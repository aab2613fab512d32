/*
 * Gathers what each card adds to its unique skill mission during a league match, apart from the
 * progress the card already has, which is not changed here.
 */
#include "model/progress/UserAbilityMissionData.h"

#include "model/cards/UserPlayerData.h"
#include "model/match/GameManager.h"
#include "tables/cards/SkillTables.h"

void UserAbilityMissionData::AddMissionProgress(Zez::AbilityLevelUpMissionType type, const Ref<UserPlayerData>& player,
                                                int addCount) {
  // IsPlayingMission also makes sure that there is a next skill, which is read below without
  // another test.
  if (!GameManager::Instance()->IsLeagueMatch() || addCount <= 0 || !IsPlayingMission(type, *player)) return;
  if (!missionProgress.Contains(player->basicId)) {
    missionProgress.Add(player->basicId, New<Zez::UniqueSkillMissionProgress>(Zez::UniqueSkillMissionProgress{
                                             player->GetPlayerType(), player->basicId}));
  }
  int16_t& collected = missionProgress[player->basicId]->AddProgress;
  const int remaining = player->GetNextUniqueSkill()->AbilityLevelUpMissionCount - player->MissionProgress;
  // With a goal of 50, a card at 47 and 2 collected, adding 4 gives 3, not 6. Further calls leave
  // it at 3.
  collected = static_cast<int16_t>(std::min(collected + addCount, remaining));
}

bool UserAbilityMissionData::IsPlayingMission(Zez::AbilityLevelUpMissionType type, const UserPlayerData& player) {
  const auto next = player.GetNextUniqueSkill();
  return next && next->AbilityLevelUpMissionType == +type && player.MissionProgress < next->AbilityLevelUpMissionCount;
}
