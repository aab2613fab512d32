// Spring Camp: a new player's first tasks, in the order in which they are played.
#include "localserver/features/modes/SpringCamp.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "protocol/modes/BeginnerMessages.h"
#include "tables/modes/OpeningMissionTables.h"

namespace LocalServer {
namespace {

struct CampPrizes {
  static constexpr char File[] = "ServerOpeningMissions";

  List<Prize> Prizes;
  FIELDS(Prizes)
};

using CampMission = QuintaroTable::OpeningMission;

bool IsCampDrill(const CampMission& mission) { return mission.OpeningMissionGroup != OpeningMissionGroup::AllClear; }
// RewardId counts from 1 and the list from 0, so a mission with RewardId 3 is paid with Prizes[2].
// The content needs an entry for every RewardId in the table.
const Prize& PrizeOf(const CampMission& mission) { return Content<CampPrizes>().Prizes[mission.RewardId - 1]; }

Row<CampMission> KnownCampMission(int id) {
  const auto mission = Tables().openingMissionTable.Get(id);
  if (!mission) Refuse(Result::InvalidParameter);
  return mission;
}

// Whether all drills before it are among those. The prize for all comes last.
bool FollowsOnly(const CampMission& mission, const List<int32_t>& ids) {
  for (const auto& row : Tables().openingMissionTable.All()) {
    // This skip comes before the test for the mission itself, so the row of the prize for all does
    // not end the walk, and every drill is required of it. With drills 1, 2 and 3 in that order,
    // drill 3 needs 1 and 2, and the last prize needs all three.
    if (!IsCampDrill(*row)) continue;
    if (row->OpeningMissionId == mission.OpeningMissionId) break;
    if (!ids.Contains(row->OpeningMissionId)) return false;
  }
  return true;
}

void ListOpeningMissions(Call& call, const OpeningMissionGetReq&, OpeningMissionGetRes& answer) {
  const auto camp = call.account->Kept<CampProgress>();
  for (const auto& row : Tables().openingMissionTable.All()) {
    const int32_t id = row->OpeningMissionId;
    // The mission for all has no entry in Cleared. It shows as cleared once every drill is.
    answer.Missions.Add(New<OpeningMissionData>(
        OpeningMissionData{.MissionId = id,
                           .Rewards = {PrizeOf(*row).AsItem()},
                           .Cleared = IsCampDrill(*row) ? camp->Cleared.Contains(id) : FollowsOnly(*row, camp->Cleared),
                           .Rewarded = camp->Rewarded.Contains(id)}));
  }
}

void ClearOpeningMission(Call& call, const OpeningMissionClearReq& request, OpeningMissionClearRes&) {
  const auto mission = KnownCampMission(request.MissionId);
  const auto camp = call.account->Kept<CampProgress>();
  // The mission for all follows from the drills and cannot be reported, so this method adds only
  // drills to Cleared.
  if (!IsCampDrill(*mission)) Refuse(Result::InvalidParameter);
  if (!FollowsOnly(*mission, camp->Cleared)) Refuse(Result::OpeningMissionNotCleared);
  // Whoever missed the answer plays it again, and must get on.
  if (!camp->Cleared.Contains(request.MissionId)) camp->Cleared.Add(request.MissionId);
}

void RewardOpeningMission(Call& call, const OpeningMissionRewardReq& request, OpeningMissionRewardRes& answer) {
  const auto mission = KnownCampMission(request.MissionId);
  const auto camp = call.account->Kept<CampProgress>();
  if (camp->Rewarded.Contains(request.MissionId)) Refuse(Result::OpeningMissionAlreadyRewarded);
  if (IsCampDrill(*mission) && !camp->Cleared.Contains(request.MissionId)) Refuse(Result::OpeningMissionNotCleared);
  // The last prize looks at Rewarded, not at Cleared: the prize of every drill must be taken
  // first, although the list may already show this mission as cleared.
  if (!IsCampDrill(*mission) && !FollowsOnly(*mission, camp->Rewarded)) Refuse(Result::OpeningMissionNotAllCleared);
  camp->Rewarded.Add(request.MissionId);
  // The client opens only the last.
  answer.Reward = IsCampDrill(*mission) ? Grant(call, {PrizeOf(*mission)}) : GrantOpened(call, PrizeOf(*mission));
}

SERVE(ListOpeningMissions, ClearOpeningMission, RewardOpeningMission)

}  // namespace

bool IsCampOver(Call& call) {
  // Comparing counts is enough, because RewardOpeningMission adds an id at most once, and only one
  // that the table knows.
  return call.account->Kept<CampProgress>()->Rewarded.Count() == Tables().openingMissionTable.Count();
}

}  // namespace LocalServer
