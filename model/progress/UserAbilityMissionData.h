// What the cards have done in a league match toward the next level of their unique skills, for the battle server.
#pragma once

#include "engine/base/Map.h"
#include "protocol/records/PlayerStatus.h"

class UserPlayerData;

struct UserAbilityMissionData {
  // Counts only in a league match, for the card's own mission, and up to its goal.
  void AddMissionProgress(Zez::AbilityLevelUpMissionType type, const Ref<UserPlayerData>& player, int addCount);
  static bool IsPlayingMission(Zez::AbilityLevelUpMissionType type, const UserPlayerData& player);
  void ClearAddProgress() { missionProgress.Clear(); }

  Map<int, Ref<Zez::UniqueSkillMissionProgress>> missionProgress;  // By basic id.
};
