// How a season goes that an account's cards play abroad. It is drawn when they leave, and told as far as it has come.
#pragma once

#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Prize.h"
#include "protocol/league/WorldLeagueRecords.h"

namespace QuintaroTable {
struct WorldLeagueTeam;
}

namespace LocalServer {

struct LeaguePrizes {
  List<Prize> Gifts;
  Prize Title;
  FIELDS(Gifts, Title)
};

struct AwardRules {
  float PerGame{};
  List<PositionType> Positions;
  FIELDS(PerGame, Positions)
};

struct WorldLeagueRules {
  static constexpr char File[] = "ServerWorldLeagues";

  int32_t TeamsHiring{};
  int32_t LiftOfGuests{};
  int32_t FameOfGuests{};
  float EdgePerPoint{}, LongestOdds{}, TieShare{};
  List<LeaguePrizes> Leagues;
  List<AwardRules> Awards;
  FIELDS(TeamsHiring, LiftOfGuests, FameOfGuests, EdgePerPoint, LongestOdds, TieShare, Leagues, Awards)
};

// Always the same players.
List<Ref<WorldLeaguePlayer>> RosterAbroad(const QuintaroTable::WorldLeagueTeam& team);

class SeasonAbroad {
 public:
  // After so many days. Every team has a game on each.
  SeasonAbroad(int64_t suid, const Tour& tour, int days);

  const WorldLeagueTeamResult& Ours() const;

  List<Ref<WorldLeagueTeamResult>> standings;  // The best first.
  List<Ref<WorldLeagueAwardPlayer>> leaders;   // One for each award, from Homerun.

 private:
  struct Contender {
    int32_t teamId, basicId, botStatusId;
    PositionType position;
    int weight;
  };

  void PlayGames(Dice dice, int days);
  void Play(WorldLeagueTeamResult& home, WorldLeagueTeamResult& away, double luck) const;
  double StrengthOf(const WorldLeagueTeamResult& team) const;
  std::vector<Contender> Contenders() const;
  void NameLeaders(Dice dice, int days);

  const Tour& tour;
};

}  // namespace LocalServer
