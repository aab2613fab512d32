// The beginner's missions, in the order of play. The last one is only the reward for all the others.
#pragma once

#include "protocol/records/User.h"

struct UserOpeningMissionData {
  explicit UserOpeningMissionData(List<Ref<Zez::OpeningMissionData>> missions) : Missions(std::move(missions)) {}

  // All those before it are cleared.
  bool Playable(int missionId) const;
  bool Rewardable(int missionId) const;
  bool AllClear() const;
  // They stay on offer until every reward has been taken.
  bool Enable() const;

  List<Ref<Zez::OpeningMissionData>> Missions;
};
