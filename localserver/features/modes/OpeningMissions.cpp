// Spring Camp: a new player's first tasks, in the order in which they are played.
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "protocol/modes/BeginnerMessages.h"
#include "tables/modes/OpeningMissionTables.h"

namespace LocalServer {
namespace {

struct CampPrizes {
  static constexpr char File[] = "ServerOpeningMissions";

  List<Prize> Prizes;
  FIELDS(Prizes)
};

void ListOpeningMissions(Call&, const OpeningMissionGetReq&, OpeningMissionGetRes& answer) {
  for (const auto& row : Tables().openingMissionTable.All()) {
    const Prize& prize = Content<CampPrizes>().Prizes[row->RewardId - 1];
    answer.Missions.Add(
        New<OpeningMissionData>(OpeningMissionData{.MissionId = row->OpeningMissionId, .Rewards = {prize.AsItem()}}));
  }
}

SERVE(ListOpeningMissions)

}  // namespace
}  // namespace LocalServer
