// The week's three missions, the same for everybody, in seven steps each.
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "tables/modes/SuperSevenTables.h"

namespace LocalServer {
namespace {

constexpr int MissionsOfAWeek = 3;

struct MissionPrizes {
  static constexpr char File[] = "ServerWeeklyMissions";

  List<Prize> Steps;
  Prize AllClear;
  FIELDS(Steps, AllClear)
};

void TellWeeklyMissions(Call& call, const SuperSevenGetReq&, SuperSevenGetRes& answer) {
  const MissionPrizes& prizes = Content<MissionPrizes>();
  const Period week = Current(call, Cycle::Week);
  Dice dice = Dice::For("WeeklyMissions", 0, week.number);
  auto firstSteps = Tables().superSevenTable.All(&QuintaroTable::SuperSeven::Step, 1).ToVector();
  while (answer.Infos.Count() < MissionsOfAWeek) {
    const auto step = dice.Take(firstSteps);
    answer.Infos.Add(New<SuperSevenInfo>(SuperSevenInfo{.MissionType = step->MissionType,
                                                        .MissionValue = step->MissionValue,
                                                        .Step = step->Step,
                                                        .Item = prizes.Steps[step->SuperSevenRewardId - 1].AsItem()}));
  }
  answer.RemainTime = week.Left(call.now);
  answer.ClearReward = prizes.AllClear.AsItem();
}

SERVE(TellWeeklyMissions)

}  // namespace
}  // namespace LocalServer
