// The drills: a situation for each day of the week, against teams that open one after another.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/ConstantTable.h"
#include "tables/Positions.h"
#include "tables/cards/GrowthTables.h"

namespace LocalServer {
namespace {

// How many star pieces a win brings, and the chance of each number of stars: the first entry is
// for one star, the second for two.
struct DrillPieces {
  int32_t Count{};
  List<float> Chances;
  FIELDS(Count, Chances)
};

struct DrillRules {
  static constexpr char File[] = "ServerDrills";

  int8_t TicketsPerDay{};
  List<DrillPieces> Pieces;
  List<Prize> Extras;
  FIELDS(TicketsPerDay, Pieces, Extras)
};

using DrillRow = QuintaroTable::SituationTraining;

struct DrillProgress {
  static constexpr char KeptAs[] = "Drills";

  // One beyond the highest beaten is open. With 2 beaten on a weekday, difficulties 1 to 3 can be
  // played.
  bool IsOpen(const DrillRow& row) const { return row.Difficulty <= Beaten.Find(row.SituationTrainingBasicId) + 1; }

  Map<int32_t, int32_t> Beaten;  // By the weekday, the highest difficulty. It stays open for the weeks to come.
  int32_t Played{};              // The team of the match that has been started and not reported.
  int32_t PlayedOn{};            // The day of its start.
  FIELDS(Beaten, Played, PlayedOn)
};

const DrillPieces& PiecesOf(const DrillRow& row) {
  // The ids of the table begin at 1, the list at 0. The extras below are found the same way.
  return Content<DrillRules>().Pieces[row.SituationTrainingStarPieceId - 1];
}
const Prize& ExtraOf(const DrillRow& row) { return Content<DrillRules>().Extras[row.SituationTrainingRewardId - 1]; }

int WeekdayOf(Call& call) {
  // Counted from the day on which the week starts, as 1 to 7. If that was day 100 and today is day
  // 103, this gives 4. The result has to match the SituationTrainingBasicId of the drills.
  return Current(call, Cycle::Day).number - Period::At(Cycle::Day, Current(call, Cycle::Week).Start()).number + 1;
}

Ref<SituationTrainingTeam> DrillTeam(const DrillRow& row, Period today, bool isOpen) {
  // Seeded by the drill and the day, so a team keeps its players until the day is over, however
  // often it is asked for, and is the same for every account.
  const auto team = ComputerTeam(row.TeamOvr, Dice::For("Drill", row.SituationTrainingId, today.number));
  return New<SituationTrainingTeam>(SituationTrainingTeam{.SituationTrainingId = row.SituationTrainingId,
                                                          .TeamOvr = row.TeamOvr,
                                                          .Difficulty = row.Difficulty,
                                                          .Players = RosterOf<SituationTrainingPlayer>(*team),
                                                          .RewardCount = PiecesOf(row).Count,
                                                          .RewardProbabilities = PiecesOf(row).Chances.Clone(),
                                                          .IsLocked = !isOpen,
                                                          .EtcRewards = {ExtraOf(row).AsItem()}});
}

void TellDrills(Call& call, const SituationTrainingInfoGetReq&, SituationTrainingInfoGetRes& answer) {
  const Period today = Current(call, Cycle::Day);
  const auto progress = call.account->Kept<DrillProgress>();
  answer.SituationTrainingBasicId = WeekdayOf(call);
  // Reads the weekday from the answer, so it has to be set before this.
  for (const auto& row :
       Tables().situationTrainingTable.All(&DrillRow::SituationTrainingBasicId, answer.SituationTrainingBasicId)) {
    answer.Teams.Add(DrillTeam(*row, today, progress->IsOpen(*row)));
  }
  answer.TicketMax = DrillTickets().limit;
  answer.TicketCount = DrillTickets().Left(call);
  answer.RefreshRemainTime = today.Left(call.now);
}

// Only notes which drill is being played. The ticket is taken when a win is reported, so a drill
// that is lost or left costs nothing.
void StartDrill(Call& call, const SituationTrainingStartReq& request, SituationTrainingStartRes&) {
  const auto row = Tables().situationTrainingTable.GetData(request.SituationTrainingId);
  const auto progress = call.account->Kept<DrillProgress>();
  if (!row) Refuse(Result::SituationTrainingWrongId);
  // A client that still shows yesterday's drills is told to load them again. This is not the
  // refusal for an unknown id.
  if (row->SituationTrainingBasicId != WeekdayOf(call)) Refuse(Result::SituationTrainingNeedToRefresh);
  const int games = call.account->Kept<LeagueStanding>()->GamesPlayed();
  // Tested again although the client was told what is locked, since the request may name any id.
  if (games < ConstantTable::Values().ChallengeOpen_Situation || !progress->IsOpen(*row)) {
    Refuse(Result::SituationTrainingWrongId);
  }
  // One ticket has to be left to begin, even though it is not used up yet.
  if (DrillTickets().Left(call) == 0) Refuse(Result::SituationTrainingOverCount);
  // Starting another drill replaces the one noted before, which can then no longer be reported.
  progress->Played = row->SituationTrainingId;
  progress->PlayedOn = Current(call, Cycle::Day).number;
}

// Each piece is for one of the day's positions, and has its own luck with the stars.
List<Prize> DrawPieces(Call& call, const DrillRow& row) {
  const auto drill = Tables().situationTrainingBasicTable.GetData(row.SituationTrainingBasicId);
  const auto positions = Common::GetPositionTypes(SituationTrainingRewardType(drill->RewardType));
  std::vector<int> weights;
  // Chances become whole weights in thousandths, so 0.125 is 125. The half rounds to the nearest,
  // where a plain cast would cut a product just under a whole number down by one.
  for (const float chance : PiecesOf(row).Chances) weights.push_back(int(chance * 1000 + 0.5f));

  Dice dice = Dice::Of(call);
  List<Prize> pieces;
  for (int i = 0; i < PiecesOf(row).Count; ++i) {
    // The draw gives an index from 0, and the stars begin at 1.
    const int stars = dice.Weighted(weights) + 1;
    pieces.Add({ItemType::StarPiece, Tables().starPieceTable.GetStarPiece(dice.Pick(positions), stars)->BasicId});
  }
  return pieces;
}

void EndDrill(Call& call, const SituationTrainingEndReq& request, SituationTrainingEndRes& answer) {
  using enum AchievementType;
  const auto progress = call.account->Kept<DrillProgress>();
  // Played is 0 when nothing is under way, so an id of 0 has to be refused by itself or it would
  // match.
  if (request.SituationTrainingId == 0 || request.SituationTrainingId != progress->Played) {
    Refuse(Result::SituationTrainingWrongId);
  }
  // Cleared for a loss as well as a win, so one start can be reported only once.
  progress->Played = 0;
  if (request.IsSuccess) {
    const auto row = Tables().situationTrainingTable.GetData(request.SituationTrainingId);
    // A match that was started the day before is played with a ticket of that day, and those are gone.
    if (progress->PlayedOn == Current(call, Cycle::Day).number) {
      DrillTickets().Use(call, Result::SituationTrainingOverCount);
    }
    const int32_t before = progress->Beaten.Find(row->SituationTrainingBasicId);
    // Never goes down: after difficulty 3, another win at 1 leaves 3 beaten and 4 open.
    progress->Beaten.Set(row->SituationTrainingBasicId, std::max<int32_t>(before, row->Difficulty));

    List<Prize> prizes = DrawPieces(call, *row);
    prizes.Add(ExtraOf(*row));
    answer.Reward = Grant(call, prizes);
    Report(call, SituationTrainingClear);
    // The achievements of the difficulties follow the general one in the enum, so difficulty 2 is
    // two values after it. Their order there must not change.
    Report(call, AchievementType(+SituationTrainingClear + row->Difficulty));
  }
  // Read after the ticket has been used, so the client gets the new count.
  answer.TicketCount = DrillTickets().Left(call);
}

SERVE(TellDrills, StartDrill, EndDrill)

}  // namespace

// Made anew from the content each time. Showing, starting and ending all go through here, so they
// share one count for the day.
Allowance DrillTickets() { return {"Drills", Cycle::Day, Content<DrillRules>().TicketsPerDay}; }

}  // namespace LocalServer
