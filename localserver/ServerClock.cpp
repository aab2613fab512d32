#include "localserver/ServerClock.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "localserver/rules/Calendar.h"

namespace LocalServer {
namespace {

constexpr TimeSpan BetweenNotes{TimeSpan::TicksPerMinute};
constexpr TimeSpan LongestAbsence{2 * TimeSpan::TicksPerDay};
constexpr TimeSpan Day{TimeSpan::TicksPerDay}, Week = {7 * Day.ticks};

// What is over them by less than an hour stays: time doesn't go back.
TimeSpan WholeWeeks(TimeSpan ahead) {
  const int64_t weeks = (ahead.ticks - TimeSpan::TicksPerHour) / Week.ticks + 1;
  return std::max(ahead, Week * weeks);
}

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

// A clock that stands behind and leaps forward is being put right, perhaps in several steps, or nobody has played for
// long: it can't be told which. In the end a little may be missing, because it was fast before.
//
// One that still stands behind the next morning is right, and was ahead before. From then on whole weeks lie between
// the two, so that days and weeks begin when the player's do.
DateTime ServerClock::Now() {
  const TimeSpan missing = seen.Latest - computers.utc, before = seen.Ahead;
  const DateTime shown = seen.Latest - before;
  if (missing.ticks < before.ticks / 10) {
    seen.Ahead = std::max(missing, TimeSpan::Zero());
  } else {
    seen.Ahead = std::clamp(before, missing, missing + LongestAbsence);
    const bool isNextDay =
        seen.Ahead == before && Period::At(Cycle::Day, shown) != Period::At(Cycle::Day, computers.utc);
    const bool isAfterAbsence = seen.Ahead < before && WholeWeeks(before) == before;
    if (seen.Ahead > Day && (isNextDay || isAfterAbsence)) seen.Ahead = WholeWeeks(seen.Ahead);
  }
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
