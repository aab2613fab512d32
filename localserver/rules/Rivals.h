// The computer's managers, who fill rankings, leagues and clubs. None is stored: all follows from a rival's number,
// which is its Suid. They are never online.
#pragma once

#include <string>
#include <vector>

#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "localserver/storage/Boards.h"

namespace LocalServer {

inline constexpr int RivalCount = 2000;
inline constexpr int RivalClubCount = 100;

struct Rival {
  int64_t suid;
  std::string name;  // It begins with "CPU ", and no player's name has a blank.
  std::string country;
  std::string photo;  // "PicId:7"
  int32_t trophies;
};

inline bool IsRival(int64_t suid) { return suid >= 1 && suid <= RivalCount; }
Rival RivalOf(int64_t suid);
// These alone, for who asks them of all.
std::string RivalsCountry(int64_t suid);
int32_t RivalsTrophies(int64_t suid);
std::string RivalClubName(int number);  // From 1.

// One of the few that are nearest, but not the one that was just met.
Rival RivalNear(int32_t trophies, int64_t justMet, Dice& dice);
// So many Suids, none twice.
std::vector<int64_t> SomeRivals(int count, Dice& dice);
std::vector<int64_t> AllRivals();

struct Placing {
  int64_t suid;
  int32_t points;
  int32_t rank = 0;  // From 1; no two have the same.
};

// 0 for whoever has no place.
int32_t RankIn(const std::vector<Placing>& ranking, int64_t suid);

// A contest over one period, in which each rival gathers points at a pace of its own.
struct Race {
  // Where the players' points are kept.
  Board PlayersBoard() const { return {name, period.number}; }
  int32_t PointsOf(int64_t rival, DateTime now) const;
  // Of a race with rounds.
  int RoundsPlayed(int64_t rival, DateTime now) const;
  int32_t PointsAfter(int64_t rival, int played) const;
  // The best first. Of equals a player comes before a rival, and players keep their order.
  std::vector<Placing> Ranking(const std::vector<BoardEntry>& players, const std::vector<int64_t>& rivals,
                               DateTime now) const;

  std::string name;
  Period period;
  int32_t least, most;   // What a rival has in the end.
  double steepness = 1;  // At 1 they spread evenly; the higher, the fewer come near the most.
  int rounds = 0;        // With some, a rival's points come in by them, in tens. Else they trickle in.

 private:
  int PaceOf(int64_t rival) const;
};

}  // namespace LocalServer
