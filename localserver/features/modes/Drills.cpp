// The drills: a situation for each day of the week, against teams that open one after another.
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/modes/SituationTrainingTables.h"

namespace LocalServer {
namespace {

struct DrillPieces {
  int32_t Count{};
  List<float> Chances;
  FIELDS(Count, Chances)
};

struct DrillRules {
  static constexpr char File[] = "ServerDrills";

  int8_t TicketsPerDay{};
  List<DrillPieces> Pieces;
  FIELDS(TicketsPerDay, Pieces)
};

Ref<SituationTrainingTeam> DrillTeam(const QuintaroTable::SituationTraining& row, Period today) {
  const DrillPieces& pieces = Content<DrillRules>().Pieces[row.SituationTrainingStarPieceId - 1];
  const auto team = ComputerTeam(row.TeamOvr, Dice::For("Drill", row.SituationTrainingId, today.number));
  return New<SituationTrainingTeam>(SituationTrainingTeam{.SituationTrainingId = row.SituationTrainingId,
                                                          .TeamOvr = row.TeamOvr,
                                                          .Difficulty = row.Difficulty,
                                                          .Players = RosterOf<SituationTrainingPlayer>(*team),
                                                          .RewardCount = pieces.Count,
                                                          .RewardProbabilities = pieces.Chances.Clone(),
                                                          .IsLocked = row.Difficulty > 1});
}

void TellDrills(Call& call, const SituationTrainingInfoGetReq&, SituationTrainingInfoGetRes& answer) {
  const Period today = Current(call, Cycle::Day);
  const int weekday = today.number - Period::At(Cycle::Day, Current(call, Cycle::Week).Start()).number + 1;
  answer.SituationTrainingBasicId = weekday;
  for (const auto& row :
       Tables().situationTrainingTable.All(&QuintaroTable::SituationTraining::SituationTrainingBasicId, weekday)) {
    answer.Teams.Add(DrillTeam(*row, today));
  }
  answer.TicketMax = DrillTickets().limit;
  answer.TicketCount = DrillTickets().Left(call);
  answer.RefreshRemainTime = today.Left(call.now);
}

SERVE(TellDrills)

}  // namespace

Allowance DrillTickets() { return {"Drills", Cycle::Day, Content<DrillRules>().TicketsPerDay}; }

}  // namespace LocalServer
