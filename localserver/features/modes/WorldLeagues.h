// The cards that an account has lent to teams abroad.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

// A season with a team. All that happens in it follows from this record.
struct Tour {
  int RatingsInAll() const;

  int32_t Number{};  // Among the account's tours: its games are drawn from this.
  int32_t TeamId{};
  List<int32_t> Players;
  List<int32_t> Ratings;  // Theirs, when they left.
  DateTime Start, End;
  FIELDS(Number, TeamId, Players, Ratings, Start, End)
};

struct Vacancies {
  int32_t TeamId{};
  List<PositionType> Positions;  // Empty for a team that needs nobody.
  FIELDS(TeamId, Positions)
};

struct LeagueAbroad {
  int32_t LeagueId{};
  Ref<Tour> Running;  // Until its reward is collected.
  List<Ref<Vacancies>> Teams;
  int32_t DayOfOffer = -1;
  bool IsInReach{};  // Whether the player had the players for one of them.
  FIELDS(LeagueId, Running, Teams, DayOfOffer, IsInReach)
};

struct Travels {
  static constexpr char KeptAs[] = "WorldLeagues";

  bool Has(int32_t cardId) const;

  List<Ref<LeagueAbroad>> Leagues;
  int32_t Tours{};
  FIELDS(Leagues, Tours)
};

}  // namespace LocalServer
