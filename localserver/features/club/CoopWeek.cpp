/*
 * Works out how clubs stand in one week by joining two sources: the players' points, stored on
 * boards, and the rivals', computed from the race up to a fixed moment. Phases and ranking are
 * derived again on each call, and only AddPoints writes. CoopPhase turns a sum of points into a
 * step, CoopPrizeOf a rank into a prize.
 */
#include "localserver/features/club/CoopWeek.h"

#include "engine/base/Format.h"
#include "tables/match/GameModifierTables.h"
#include "tables/modes/ClubModeTables.h"

namespace LocalServer {
namespace {

constexpr int DaysOfAWeek = 7;

// Each rival keeps to one team in a week.
int32_t OpponentOfRival(int64_t suid, Period week) {
  const int32_t teams = Coop().Teams.Count();
  return Period{week.cycle, week.number + int32_t(suid % teams)}.Turn(teams) + 1;
}

Board BoardAgainst(int32_t team, Period week) { return {Format("Coop {0}", team), week.number}; }

}  // namespace

CoopPhase CoopPhase::After(int32_t points) {
  CoopPhase phase{.size = Coop().FirstPhase};
  // With a first phase of 100 and 50 more for each, 270 points fill 100 and 150 and leave 20: step
  // 3, size 200, size before 150, 180 left. Exactly 100 points already open step 2.
  for (; points >= phase.size; ++phase.step) {
    points -= phase.size;
    phase.sizeBefore = std::exchange(phase.size, phase.size + Coop().MorePerPhase);
  }
  phase.left = phase.size - points;
  return phase;
}

// The moment is reckoned from Ends(), which reads the week, so the week must stay declared before
// it.
CoopWeek::CoopWeek(Call& call, Period week)
    : call(call),
      week(week),
      moment(std::min(call.now, Ends())),
      race{.name = "Coop",
           .period = week,
           .least = Coop().LeastPoints,
           .most = Coop().MostPoints,
           .rounds = Coop().TicketsPerDay * DaysOfAWeek} {}

ClubCooperationState CoopWeek::State() const {
  using enum ClubCooperationState;
  return call.now < Begins() ? Wait : call.now < Ends() ? Playing : RankCalc;
}

const CoopWeekRules& CoopWeek::Rules() const {
  const auto& weeks = Coop().Weeks;
  return weeks[week.Turn(weeks.Count())];
}

int32_t CoopWeek::MostRuns() const {
  return Rules().RunLimit > 0 ? Rules().RunLimit : int32_t(GameModifierHelper::GetFloat(GMType::MaxScore_Basic));
}

std::vector<Placing> CoopWeek::Ranking() const {
  Call then = call;
  // The ranking is taken on a copy of the call, so the caller's clock keeps running.
  then.now = moment;
  std::vector<Placing> clubs = ClubRanking(then, race, Ends());
  std::erase_if(clubs, [](const Placing& club) { return club.points <= 0; });
  return clubs;
}

CoopPhase CoopWeek::PhaseOf(const Club& club, int32_t team) const {
  int32_t points = call.server.archive->boards.ScoreOf(BoardAgainst(team, week), club.Seq).value_or(0);
  for (const Ref<ClubMate>& mate : club.Mates) {
    if (IsRival(mate->Suid) && OpponentOfRival(mate->Suid, week) == team) points += PointsOfRival(mate->Suid);
  }
  return CoopPhase::After(points);
}

void CoopWeek::AddPoints(const Club& club, int32_t team, int32_t points) const {
  Boards& boards = call.server.archive->boards;
  boards.Add(BoardAgainst(team, week), club.Seq, points);
  // Both boards need the same points: PhaseOf reads the team's, while the ranking uses the race's.
  boards.Add(race.PlayersBoard(), club.Seq, points);
}

List<int32_t> CoopWeek::TodaysScoresOfRival(int64_t suid) const {
  const int today = Period::At(Cycle::Day, moment).number - Period::At(Cycle::Day, week.Start()).number;
  List<int32_t> scores;
  // Rounds run on through the week: with 3 tickets a day, the third day starts at round 6.
  for (int round = today * Coop().TicketsPerDay; round < race.RoundsPlayed(suid, moment); ++round) {
    scores.Add(race.PointsAfter(suid, round + 1) - race.PointsAfter(suid, round));
  }
  return scores;
}

const Prize* CoopPrizeOf(int rank) {
  const auto brackets = Tables().cooperationRankingTable.All();
  for (int i = 0; i < std::min(brackets.Count(), Coop().Prizes.Count()); ++i) {
    if (rank <= brackets[i]->RankingRange) return &Coop().Prizes[i];
  }
  return nullptr;
}

}  // namespace LocalServer
