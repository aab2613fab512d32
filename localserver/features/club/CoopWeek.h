// A week of the clubs' co-op event: its hours, its numbers, and what a club has done in it. The rivals' part follows
// from their race; that of the players stands on its board, and on one for each team, under the club's number.
#pragma once

#include "localserver/features/club/Club.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "tables/CardEnums.h"

namespace LocalServer {

// By the numbers of the rules' targets.
ENUM(CoopBan, int32_t, None, Power, Bunt, StolenBase)

struct CoopTeamRules {
  int32_t Rungs{};
  int16_t StadiumBasicId{};
  int32_t GoldPerPhase{};
  FIELDS(Rungs, StadiumBasicId, GoldPerPhase)
};

struct CoopWeekRules {
  List<CoopBan> Bars;
  int32_t RunLimit{};
  StatusType Weakens{};
  int32_t By{};
  List<PitchingBallType> BansPitches;  // Two, or none.
  FIELDS(Bars, RunLimit, Weakens, By, BansPitches)
};

struct CoopRules {
  static constexpr char File[] = "ServerCoop";

  int32_t TicketsPerDay{};
  int32_t MinutesOfRest{}, MinutesOfCounting{};
  int32_t LeastPoints{}, MostPoints{};
  int32_t PointsPerRun{}, PointsForWin{};
  int32_t ChanceMultiple{}, ChancesPerTeam{};
  int32_t FirstPhase{}, MorePerPhase{};
  int32_t PercentOfLeagueGold{}, PercentPerRun{};
  List<CoopTeamRules> Teams;
  List<CoopWeekRules> Weeks;
  List<Prize> Prizes;
  FIELDS(TicketsPerDay, MinutesOfRest, MinutesOfCounting, LeastPoints, MostPoints, PointsPerRun, PointsForWin,
         ChanceMultiple, ChancesPerTeam, FirstPhase, MorePerPhase, PercentOfLeagueGold, PercentPerRun, Teams, Weeks,
         Prizes)
};

inline const CoopRules& Coop() { return Content<CoopRules>(); }

// How far a club has come against a team.
struct CoopPhase {
  static CoopPhase After(int32_t points);

  int32_t step = 1;
  int32_t size = 0, sizeBefore = 0;
  int32_t left = 0;
};

struct CoopWeek {
  CoopWeek(Call& call, Period week);

  DateTime Begins() const { return week.Start() + TimeSpan::FromMinutes(Coop().MinutesOfRest); }
  DateTime Ends() const { return week.End() - TimeSpan::FromMinutes(Coop().MinutesOfCounting); }
  ClubCooperationState State() const;
  const CoopWeekRules& Rules() const;
  int32_t MostRuns() const;

  // The clubs that have points, the best first.
  std::vector<Placing> Ranking() const;
  CoopPhase PhaseOf(const Club& club, int32_t team) const;
  // For a player of the club. They may be taken back.
  void AddPoints(const Club& club, int32_t team, int32_t points) const;

  int32_t PointsOfRival(int64_t suid) const { return race.PointsOf(suid, moment); }
  // One for each game, and less than a day's tickets before the day is over.
  List<int32_t> TodaysScoresOfRival(int64_t suid) const;

  Call& call;
  const Period week;
  const DateTime moment;  // Nothing counts after the end.
  const Race race;
};

// The bracket's, or nothing.
const Prize* CoopPrizeOf(int rank);

}  // namespace LocalServer
