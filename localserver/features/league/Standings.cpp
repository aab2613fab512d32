/*
 * Builds the tables of the weekly leagues and of the season by mixing the players' scores with
 * those of the computer's rivals. A Race names a board and sets the range of the rivals' points;
 * PlayersOf fetches the scores, and Race::Ranking merges both into placings. LeagueTable adds who
 * rises and falls, SeasonTable the national teams. Tables are not stored but built anew for each
 * use, so the same grade and week have to lead to the same rivals.
 */
#include "localserver/features/league/Standings.h"

#include <map>

#include "engine/base/Format.h"
#include "localserver/Server.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Content.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

std::string CountryOf(Call& call, int64_t suid) {
  // Rivals have no account to look up, so they must be told apart before BySuid is asked.
  return IsRival(suid) ? RivalsCountry(suid) : std::string(call.server.accounts.BySuid(suid)->Kept<Profile>()->Country);
}

}  // namespace

Race WeeksRace(LeagueGrade grade, Period week) {
  const RankingRules& rules = Content<RankingRules>();
  // With 20 for RivalsWeek, 5 for MorePerGrade and a grade of value 4, the usual score is 40, and
  // the race gets 20 and 60 as its limits.
  const int32_t usual = rules.RivalsWeek + rules.MorePerGrade * +grade;
  return {Format("League {0}", grade), week, usual / 2, usual * 3 / 2};
}

Race SeasonsRace(Period season) {
  const RankingRules& rules = Content<RankingRules>();
  return {"Season", season, 0, rules.RivalsSeason, rules.Steepness};
}

LeagueTable::LeagueTable(Call& call, LeagueGrade grade, Period week) : grade(grade) {
  const RankingRules& rules = Content<RankingRules>();
  const Race race = WeeksRace(grade, week);
  const auto players = PlayersOf(call, race);
  // The dice depend on grade and week alone, so each request, and the closing of the week, draws
  // from the same sequence. Rivals only fill the places that players leave free.
  Dice dice = Dice::For("League", +grade, week.number);
  ranking = race.Ranking(players, SomeRivals(rules.LeagueSize - std::ssize(players), dice), call.now);
  // Nobody rises from the grade in the table's last row or falls from Bronze1, which keeps EndWeek
  // from stepping off the ladder.
  rising = grade == Tables().myLeagueGradeTable.All().Last()->MyLeagueGradeId ? 0 : rules.Moving;
  falling = grade == LeagueGrade::Bronze1 ? 0 : rules.Moving;
}

// The pointer leads into this table's ranking and must not outlive it. It is null for an account
// without a place.
const Placing* LeagueTable::Own(Call& call) const {
  const auto own = std::ranges::find(ranking, call.account->Suid, &Placing::suid);
  return own == ranking.end() ? nullptr : &*own;
}

PromoteType LeagueTable::FateOf(int rank) const {
  return rank <= LastRising() ? PromoteType::Promote : rank >= FirstFalling() ? PromoteType::Demote : PromoteType::Stay;
}

int32_t LeagueTable::RewardIdOf(int rank) const {
  const auto row = Tables().myLeagueGradeTable.GetLeagueGradeData(+grade);
  if (rank == 1) return row->RankingRewardId1St;
  if (rank == 2) return row->RankingRewardId2Nd;
  if (rank == 3) return row->RankingRewardId3Rd;
  // Percentages matter only from rank 4 on and are rounded before the comparison, with halves
  // going to the even number. Rank 21 of 200 is 10.5, becomes 10 and still earns the top 10 prize;
  // rank 5 of 47 becomes 11 and does not.
  const int percent = RoundHalfEven(rank * 100.f / ranking.size());
  return percent <= 10   ? row->RankingRewardIdTop10Per
         : percent <= 50 ? row->RankingRewardIdTop50Per
                         : row->RankingRewardIdTop100Per;
}

std::vector<BoardEntry> PlayersOf(Call& call, const Race& race) {
  const Boards& boards = call.server.archive->boards;
  // The board's own count serves as the limit, so all players are returned.
  return boards.Top(race.PlayersBoard(), boards.Count(race.PlayersBoard()));
}

Placing PlacingOf(const std::vector<Placing>& ranking, int64_t suid) {
  // For an absent suid the index equals the size and at() throws, so callers have to make sure of
  // the rank first.
  return ranking.at(std::ranges::find(ranking, suid, &Placing::suid) - ranking.begin());
}

bool IsRanked(Call& call, const Race& race) {
  return call.server.archive->boards.ScoreOf(race.PlayersBoard(), call.account->Suid).has_value();
}

int32_t NationalTeam::Points() const {
  int32_t points = 0;
  for (const Placing& member : members) points += member.points;
  return points;
}

SeasonTable::SeasonTable(Call& call, Period season) {
  const Race race = SeasonsRace(season);
  ranking = race.Ranking(PlayersOf(call, race), AllRivals(), call.now);
  const int places = Content<RankingRules>().NationalTeam;
  std::map<std::string, std::vector<Placing>> byCountry;
  for (const Placing& placing : ranking) {
    std::vector<Placing>& team = byCountry[CountryOf(call, placing.suid)];
    // The ranking runs from the best down, so the first to arrive fill the team and later ones are
    // passed over. Only those who got a place enter nationalPlayers.
    if (std::ssize(team) == places) continue;
    team.push_back(placing);
    nationalPlayers.insert(placing.suid);
  }
  for (auto& [country, members] : byCountry) countries.push_back({country, std::move(members)});
  // The map has put the countries in order of their names, and a stable sort keeps that order
  // between teams with equal points, so ties come out the same each time.
  std::ranges::stable_sort(countries, std::greater(), &NationalTeam::Points);
}

int32_t SeasonTable::RankOf(int64_t suid) const { return RankIn(ranking, suid); }

Face FaceOf(Call& call, int64_t suid) {
  if (IsRival(suid)) {
    const Rival rival = RivalOf(suid);
    return {rival.name, rival.country, rival.photo, ClubNameOf(call, suid)};
  }
  const auto profile = call.server.accounts.BySuid(suid)->Kept<Profile>();
  return {profile->Nickname, profile->Country, profile->Photo, ClubNameOf(call, suid)};
}

}  // namespace LocalServer
