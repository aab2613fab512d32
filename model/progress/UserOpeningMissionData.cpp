/*
 * Decides from the order and the flags of the missions which can be played or rewarded.
 * IsToBePlayed sets the AllClear group apart, as its reward depends on the others.
 */
#include "model/progress/UserOpeningMissionData.h"

#include "tables/TableManager.h"
#include "tables/modes/OpeningMissionTables.h"

namespace {

bool IsToBePlayed(const Ref<Zez::OpeningMissionData>& mission) {
  return Tables().openingMissionTable.Get(mission->MissionId)->OpeningMissionGroup != OpeningMissionGroup::AllClear;
}

}  // namespace

bool UserOpeningMissionData::Playable(int missionId) const {
  for (const auto& mission : Missions) {
    // The mission's own state does not matter, only that of those before it.
    if (mission->MissionId == missionId) break;
    if (!mission->Cleared) return false;
  }
  return true;
}

bool UserOpeningMissionData::Rewardable(int missionId) const {
  const auto mission = Missions.Find([=](const auto& one) { return one->MissionId == missionId; });
  if (IsToBePlayed(mission)) return mission->Cleared && !mission->Rewarded;
  // For the AllClear mission it is not enough that the others are cleared: their rewards must have
  // been taken.
  return std::ranges::all_of(Missions.FindAll(IsToBePlayed), &Zez::OpeningMissionData::Rewarded);
}

bool UserOpeningMissionData::AllClear() const {
  return std::ranges::all_of(Missions.FindAll(IsToBePlayed), &Zez::OpeningMissionData::Cleared);
}

bool UserOpeningMissionData::Enable() const {
  // This includes the AllClear mission. An empty list counts as all rewarded, so nothing is on
  // offer.
  return !std::ranges::all_of(Missions, &Zez::OpeningMissionData::Rewarded);
}
