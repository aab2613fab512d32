#include "localserver/features/league/Standings.h"

#include "engine/base/Format.h"
#include "localserver/Server.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Content.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

std::string CountryOf(Call& call, int64_t suid) {
  return IsRival(suid) ? RivalsCountry(suid) : std::string(call.server.accounts.BySuid(suid)->Kept<Profile>()->Country);
}

}  // namespace

Race WeeksRace(LeagueGrade grade, Period week) {
  const RankingRules& rules = Content<RankingRules>();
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
  Dice dice = Dice::For("League", +grade, week.number);
  ranking = race.Ranking(players, SomeRivals(rules.LeagueSize - std::ssize(players), dice), call.now);
  rising = grade == Tables().myLeagueGradeTable.All().Last()->MyLeagueGradeId ? 0 : rules.Moving;
  falling = grade == LeagueGrade::Bronze1 ? 0 : rules.Moving;
}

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
  const int percent = RoundHalfEven(rank * 100.f / ranking.size());
  return percent <= 10   ? row->RankingRewardIdTop10Per
         : percent <= 50 ? row->RankingRewardIdTop50Per
                         : row->RankingRewardIdTop100Per;
}

std::vector<BoardEntry> PlayersOf(Call& call, const Race& race) {
  const Boards& boards = call.server.archive->boards;
  return boards.Top(race.PlayersBoard(), boards.Count(race.PlayersBoard()));
}

std::vector<Placing> SeasonsRanking(Call& call, Period season) {
  const Race race = SeasonsRace(season);
  return race.Ranking(PlayersOf(call, race), AllRivals(), call.now);
}

Placing PlacingOf(const std::vector<Placing>& ranking, int64_t suid) {
  return ranking.at(std::ranges::find(ranking, suid, &Placing::suid) - ranking.begin());
}

bool IsRanked(Call& call, const Race& race, int64_t suid) {
  return IsRival(suid) || call.server.archive->boards.ScoreOf(race.PlayersBoard(), suid);
}

int32_t NationalTeam::Points() const {
  int32_t points = 0;
  for (const Placing& member : members) points += member.points;
  return points;
}

std::vector<NationalTeam> NationalTeams(Call& call, Period season) {
  const int places = Content<RankingRules>().NationalTeam;
  std::map<std::string, std::vector<Placing>> byCountry;
  for (const Placing& placing : SeasonsRanking(call, season)) {
    std::vector<Placing>& team = byCountry[CountryOf(call, placing.suid)];
    if (std::ssize(team) < places) team.push_back(placing);
  }
  std::vector<NationalTeam> teams;
  for (auto& [country, members] : byCountry) teams.push_back({country, std::move(members)});
  std::ranges::stable_sort(teams, std::greater(), &NationalTeam::Points);
  return teams;
}

std::set<int64_t> NationalPlayers(const std::vector<NationalTeam>& teams) {
  std::set<int64_t> players;
  for (const NationalTeam& team : teams) {
    for (const Placing& member : team.members) players.insert(member.suid);
  }
  return players;
}

Face FaceOf(Call& call, int64_t suid) {
  if (IsRival(suid)) {
    const Rival rival = RivalOf(suid);
    return {rival.name, rival.country, rival.photo};
  }
  const auto profile = call.server.accounts.BySuid(suid)->Kept<Profile>();
  return {profile->Nickname, profile->Country, profile->Photo};
}

}  // namespace LocalServer
