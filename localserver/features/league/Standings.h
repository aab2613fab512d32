// The races behind the rankings: a week of one league grade, and a season of all managers. They can be asked for long
// after they have ended.
#pragma once

#include <set>
#include <vector>

#include "localserver/rules/Rivals.h"
#include "protocol/core/LeagueEnums.h"

namespace LocalServer {

struct RankingRules {
  static constexpr char File[] = "ServerRankings";

  int32_t LeagueSize{}, Moving{};
  int32_t PointsForWin{}, PointsForDraw{};
  int32_t RivalsWeek{}, MorePerGrade{};
  int32_t RivalsSeason{};
  double Steepness{};
  int32_t NationalTeam{};
  int32_t Listed{}, Neighbours{};
  FIELDS(LeagueSize, Moving, PointsForWin, PointsForDraw, RivalsWeek, MorePerGrade, RivalsSeason, Steepness,
         NationalTeam, Listed, Neighbours)
};

// Of the account's own group. Who has not played has no place in it.
struct LeagueTable {
  LeagueTable(Call& call, LeagueGrade grade, Period week);

  // Absent without a game.
  const Placing* Own(Call& call) const;
  // Nobody rises from the highest grade, or falls from the lowest.
  PromoteType FateOf(int rank) const;
  int LastRising() const { return rising; }
  int FirstFalling() const { return int(ranking.size()) - falling + 1; }
  // The reward of a place, by its id in the table of rewards.
  int32_t RewardIdOf(int rank) const;

  LeagueGrade grade;
  std::vector<Placing> ranking;
  int rising, falling;
};

// The league races of the account's grade, and the season's.
Race WeeksRace(LeagueGrade grade, Period week);
Race SeasonsRace(Period season);

std::vector<BoardEntry> PlayersOf(Call& call, const Race& race);
Placing PlacingOf(const std::vector<Placing>& ranking, int64_t suid);
// The account's player.
bool IsRanked(Call& call, const Race& race);

struct NationalTeam {
  int32_t Points() const;

  std::string country;
  std::vector<Placing> members;  // The best of the season, with their place among all.
};

// Of all managers, and of the countries. Who has not played has no place in it.
struct SeasonTable {
  // Of the season that runs.
  explicit SeasonTable(Call& call) : SeasonTable(call, Current(call, Cycle::Season)) {}
  SeasonTable(Call& call, Period season);

  int32_t RankOf(int64_t suid) const;  // 0 without a place.

  std::vector<Placing> ranking;
  std::vector<NationalTeam> countries;  // The best first.
  std::set<int64_t> nationalPlayers;
};

struct Face {
  Text Nickname, Country, Photo, Club;
};
Face FaceOf(Call& call, int64_t suid);

// A line of a ranking, but for its points.
template <class Entry>
Ref<Entry> EntryOf(Call& call, const Placing& placing, const std::set<int64_t>& nationalPlayers) {
  const Face face = FaceOf(call, placing.suid);
  const auto entry = New<Entry>(Entry{.Rank = placing.rank,
                                      .Suid = placing.suid,
                                      .Nickname = face.Nickname,
                                      .Country = face.Country,
                                      .PhotoUrl = face.Photo,
                                      .IsNationalPlayer = nationalPlayers.contains(placing.suid)});
  entry->ClubName = face.Club;  // Its place among the others differs.
  return entry;
}

}  // namespace LocalServer
