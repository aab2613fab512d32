#include "localserver/ServerClock.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "localserver/rules/Calendar.h"

namespace LocalServer {
namespace {

constexpr TimeSpan BetweenNotes{TimeSpan::TicksPerMinute};
constexpr TimeSpan Week{7 * TimeSpan::TicksPerDay};

int32_t DayOf(DateTime time) { return Period::At(Cycle::Day, time).number; }

}  // namespace

ServerClock::ServerClock(Archive& archive, Accounts& accounts)
    : computers(Clock::Current()),
      archive(archive),
      accounts(accounts),
      seen(*accounts.Kept<Seen>()),
      noted(seen.Latest) {
  if (accounts.Count() == 0) seen.DayOffset = Period::OffsetHere();
  Period::Offset() = seen.DayOffset;
  if (seen.Latest == DateTime()) seen.Latest = LatestPlay(accounts);
  if (computers.utc < seen.Latest - seen.Ahead) seen.Latest += BetweenNotes;  // It may have run on without a note.
}

// Whole weeks lie between the two clocks, none as a rule, so that days and weeks begin when the player's do. Where this
// one would go back, it runs on from where it was, until the next day.
//
// If the computer's clock is still behind then, it is right, and was ahead before: that adds weeks. But where both
// show the same weekday by then, the hours between are waited for, since many a clock is hours ahead at each start. No
// more than a week passes at once, since it may not be right yet. One that has leapt forward nearly all the way is
// being put right, and adds none.
DateTime ServerClock::Now() {
  const TimeSpan missing = seen.Latest - computers.utc;
  const bool isNextDay = DayOf(seen.Latest - seen.Ahead) < DayOf(computers.utc);
  if (isNextDay) {
    const int32_t days = DayOf(seen.Latest) - DayOf(computers.utc), most = (days + 7) / 7;
    if (missing.ticks >= seen.Ahead.ticks / 10) {
      seen.Weeks = std::clamp(seen.Weeks, (days + 6) / 7, most);
    } else if (seen.Weeks > most) {
      seen.Weeks = 0;
    }
  }
  if (isNextDay || missing < Week * seen.Weeks) seen.Ahead = Week * seen.Weeks;
  seen.Ahead = std::max(seen.Ahead, missing);
  seen.Latest = computers.utc + seen.Ahead;
  return seen.Latest;
}

void ServerClock::Note() {
  if (Now() < noted + BetweenNotes) return;
  noted = seen.Latest;
  Guard([this] {
    *accounts.Kept<Seen>() = seen;
    archive.Save();
  });
}

}  // namespace LocalServer
