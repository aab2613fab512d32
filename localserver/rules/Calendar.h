// Days, weeks and seasons. Each begins at four in the morning where the accounts began, and its times are in UTC. There
// are no timers: what has ended is closed when the account plays again.
#pragma once

#include <string>

#include "localserver/Feature.h"

namespace LocalServer {

// Weeks begin on Monday, and seasons every four weeks.
ENUM(Cycle, int8_t, Day, Week, Season)

// For an answer: at least a second, since the client asks again and again while a countdown stands at zero.
TimeSpan Countdown(DateTime now, DateTime end);

struct Period {
  static Period At(Cycle cycle, DateTime time);
  // Of the time of day at which they begin, from UTC. The one of this place, until the accounts say otherwise.
  static TimeSpan& Offset();
  static TimeSpan OffsetHere();

  DateTime Start() const;
  DateTime End() const { return Period{cycle, number + 1}.Start(); }
  TimeSpan Left(DateTime now) const { return Countdown(now, End()); }
  double ShareElapsed(DateTime now) const;  // 0 to 1
  int Turn(int count) const;                // Of so many that take turns, from 0.
  bool operator==(const Period&) const = default;

  Cycle cycle;
  int32_t number;  // 0 began on 2024-01-01.
};

inline Period Current(const Call& call, Cycle cycle) { return Period::At(cycle, call.now); }

// So many times in a period, for each account.
//
//   Allowance{"DailyPick", Cycle::Day, 1}.Use(call, Result::…);
struct Allowance {
  int Used(Call& call) const;
  int Left(Call& call) const { return std::max(0, limit - Used(call)); }
  void Use(Call& call, Result usedUp) const;
  // False when it is used up.
  [[nodiscard]] bool TryToUse(Call& call) const;
  void TakeBack(Call& call, Result unused) const;

  std::string name;  // What it is kept as.
  Cycle cycle;
  int limit;
};

// Is told the period that the account last played in, once, before the first handler of a later one. Periods without
// play are not closed. Days are closed first, seasons last. It does not refuse.
using Closer = void (*)(Call& call, Period ended);
bool RegisterCloser(Cycle cycle, Closer closer);
// The server's call.
void ClosePeriods(Call& call);
// For a database that knows no time yet: the latest that its accounts have seen. In no cycle's first period, since 0
// often stands for none.
DateTime LatestPlay(Accounts& accounts);

}  // namespace LocalServer

#define ON_CLOSE(cycle, closer) AT_START(::LocalServer::RegisterCloser(cycle, closer))
