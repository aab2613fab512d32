// The club league, as the rest of the server sees it.
#pragma once

#include "localserver/rules/Prize.h"
#include "localserver/rules/Rivals.h"
#include "protocol/core/ClubEnums.h"

namespace Zez {
struct ConfrontationReward;
}

namespace LocalServer {

struct Club;

struct LeagueTier {
  List<Prize> Prizes;
  FIELDS(Prizes)
};

struct ClubLeagueRules {
  static constexpr char File[] = "ServerClubLeague";

  int32_t MinutesBetweenRounds{}, MinutesOfCounting{};
  int32_t PointsForWin{}, PointsForDraw{};
  int32_t PercentOfLeagueGold{};
  Prize RosterPrize;
  List<LeagueTier> Tiers;         // One for each row of the table ConfrontationRanking.
  List<ConfrontationType> Weeks;  // Their rules.
  int32_t RivalsWeek{};
  double Steepness{};
  int32_t StandInsRung{};
  int32_t Listed{}, Neighbours{};
  FIELDS(MinutesBetweenRounds, MinutesOfCounting, PointsForWin, PointsForDraw, PercentOfLeagueGold, RosterPrize, Tiers,
         Weeks, RivalsWeek, Steepness, StandInsRung, Listed, Neighbours)
};

// The roster is built on Monday, there is a round a day to Saturday, and on Sunday the ranks are told.
struct LeagueWeek {
  static constexpr int Rounds = 5;

  struct Phase {
    ConfrontationState state;
    DateTime end;
  };

  // The account's.
  static LeagueWeek Of(Call& call);

  int32_t Number() const { return week.number; }
  DateTime RoundBegins(int round) const { return week.Start() + TimeSpan::FromDays(round + 1); }  // From 0.
  DateTime RoundEnds(int round) const;
  DateTime RanksAreTold() const;
  Phase PhaseAt(DateTime now) const;
  ConfrontationType Rule() const;

  Period week;
};

ConfrontationState LeaguePhase(DateTime now);
// This week's, by the clubs' numbers. A club without a point has no place.
std::vector<Placing> LeagueRanking(Call& call);
// Of a week that has ended, for a club that the account has played for.
bool HasLeagueReward(Call& call);
// By mail, and once. Absent when there is none.
Ref<ConfrontationReward> PayLeagueRank(Call& call);

Prize PrizeOfLeagueGame(Call& call, WinLoseType outcome);
// One game of the account for a club, in that week. It gives the points that the club gets.
int32_t CountLeagueGame(Call& call, const LeagueWeek& week, int64_t club, WinLoseType outcome);
// The next better one that a rival can lead; for the first, the next.
Ref<Club> NextClubInRank(Call& call, const Club& club);

}  // namespace LocalServer
