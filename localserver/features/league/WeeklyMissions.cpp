// The week's three missions, the same for everybody, in seven steps each.
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "tables/modes/SuperSevenTables.h"

namespace LocalServer {
namespace {

constexpr int MissionsOfAWeek = 3;

struct MissionPrizes {
  static constexpr char File[] = "ServerWeeklyMissions";

  // In the order of the reward ids, which begin at 1.
  List<Prize> Steps;
  Prize AllClear;
  FIELDS(Steps, AllClear)
};

struct WeeklyMission {
  MissionType Type{};
  int8_t Step = 1;  // 0 when all are done.
  // Counts towards the present step only, and may run past its goal until that step is claimed.
  int32_t Value{};
  FIELDS(Type, Step, Value)
};

struct WeeklyMissions {
  static constexpr char KeptAs[] = "WeeklyMissions";

  int32_t Week = -1;
  List<WeeklyMission> Missions;
  bool IsRewarded{};
  FIELDS(Week, Missions, IsRewarded)
};

// This week's.
Ref<WeeklyMissions> MissionsOf(Call& call) {
  const auto kept = call.account->Kept<WeeklyMissions>();
  const Period week = Current(call, Cycle::Week);
  // Anything kept from another week is replaced whole, with its steps, counts and the mark of the
  // reward. Every handler but the closing of the week goes through here.
  if (kept->Week == week.number) return kept;
  *kept = WeeklyMissions{.Week = week.number, .Missions = List<WeeklyMission>::Empty()};
  // The account is not part of the seed, which is why everybody gets the same missions in a week.
  Dice dice = Dice::For("WeeklyMissions", 0, week.number);
  // One row per mission type, as only the first steps are drawn from.
  auto firstSteps = Tables().superSevenTable.All(&QuintaroTable::SuperSeven::Step, 1).ToVector();
  while (kept->Missions.Count() < MissionsOfAWeek) kept->Missions.Add({.Type = dice.Take(firstSteps)->MissionType});
  return kept;
}

const Prize& PrizeOf(const QuintaroTable::SuperSeven& step) {
  // Reward id 3 is the third entry, at index 2.
  return Content<MissionPrizes>().Steps[step.SuperSevenRewardId - 1];
}

Ref<SuperSevenInfo> ShownMission(const WeeklyMission& mission) {
  const auto info = New<SuperSevenInfo>(SuperSevenInfo{.MissionType = mission.Type, .Step = mission.Step});
  const auto step = Tables().superSevenTable.GetData(mission.Type, mission.Step);
  // A mission that is done has step 0 and no row, so it is shown by its type and step alone.
  if (!step) return info;
  info->MissionValue = step->MissionValue;
  // Capped at the goal, so 12 of 10 is shown as 10. The cap comes before the narrowing, so a large
  // count cannot wrap.
  info->CurrentValue = int16_t(std::min<int>(mission.Value, step->MissionValue));
  info->Item = PrizeOf(*step).AsItem();
  return info;
}

void TellWeeklyMissions(Call& call, const SuperSevenGetReq&, SuperSevenGetRes& answer) {
  const auto kept = MissionsOf(call);
  for (const WeeklyMission& mission : kept->Missions) answer.Infos.Add(ShownMission(mission));
  answer.RemainTime = Current(call, Cycle::Week).Left(call.now);
  answer.IsRewarded = kept->IsRewarded;
  answer.ClearReward = Content<MissionPrizes>().AllClear.AsItem();
}

// Each step begins anew: what was done beyond its goal is not carried over.
void PayMissionStep(Call& call, const SuperSevenRewardReq& request, SuperSevenRewardRes& answer) {
  // By reference, since the step that is paid is moved on in place.
  for (WeeklyMission& mission : MissionsOf(call)->Missions) {
    if (mission.Type != request.MissionType) continue;
    const auto step = Tables().superSevenTable.GetData(mission.Type, mission.Step);
    // Leaves the loop for the refusal below, as does a type that is not among this week's.
    if (!step || mission.Value < step->MissionValue) break;
    const bool hasNext = bool(Tables().superSevenTable.GetData(mission.Type, mission.Step + 1));
    // Value goes back to 0 with the new step. A count of 12 against a goal of 10 leaves nothing
    // for the next one.
    mission = {.Type = mission.Type, .Step = int8_t(hasNext ? mission.Step + 1 : 0)};
    // The row was fetched before the mission moved on, so this is still the prize of the finished
    // step.
    answer.Reward = GrantOpened(call, PrizeOf(*step));
    answer.Info = ShownMission(mission);
    return;
  }
  Refuse(Result::InvalidParameter);
}

bool IsAllDone(const WeeklyMissions& week) {
  // True for an empty list as well, so the callers have to pass missions that have been drawn.
  return std::ranges::all_of(week.Missions, [](const WeeklyMission& mission) { return mission.Step == 0; });
}

void PayAllMissions(Call& call, const SuperSevenClearReq&, SuperSevenClearRes& answer) {
  const auto kept = MissionsOf(call);
  // The mark makes this a reward of once a week. It goes when the next week's missions replace it.
  if (!IsAllDone(*kept) || kept->IsRewarded) Refuse(Result::InvalidParameter);
  kept->IsRewarded = true;
  answer.Reward = GrantOpened(call, Content<MissionPrizes>().AllClear);
}

// What was done and not claimed comes by mail.
void MailFinishedMissions(Call& call, Period ended) {
  // Read as kept, not through MissionsOf, which would put the new week's missions in place of
  // those to be paid.
  const auto kept = call.account->Kept<WeeklyMissions>();
  // An account that did not touch its missions in the week that ended has nothing to get.
  if (kept->Week != ended.number) return;
  for (WeeklyMission& mission : kept->Missions) {
    const auto step = Tables().superSevenTable.GetData(mission.Type, mission.Step);
    // At most one step per mission is owed, as counting stops mattering beyond the goal of the
    // present one.
    if (!step || mission.Value < step->MissionValue) continue;
    GrantByMail(call, MailTitle::UnPaidReward, {PrizeOf(*step)});
    // The last step counts as claimed now, so that the check below can find the whole week done.
    if (!Tables().superSevenTable.GetData(mission.Type, mission.Step + 1)) mission.Step = 0;
  }
  // Also reached when all steps were claimed by hand and only the final reward was left.
  if (IsAllDone(*kept) && !kept->IsRewarded) {
    GrantByMail(call, MailTitle::UnPaidReward, {Content<MissionPrizes>().AllClear});
  }
}

void AdvanceWeeklyMission(Call& call, MissionType kind, int count) {
  for (WeeklyMission& mission : MissionsOf(call)->Missions) {
    // A finished mission takes no more. The goal is not tested here but when the step is claimed
    // or the week closes.
    if (mission.Type == kind && mission.Step > 0) mission.Value += count;
  }
}

SERVE(TellWeeklyMissions, PayMissionStep, PayAllMissions)
LISTEN(AdvanceWeeklyMission)
ON_CLOSE(Cycle::Week, MailFinishedMissions)

}  // namespace
}  // namespace LocalServer
