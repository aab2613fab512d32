#include "localserver/ServerClock.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "localserver/rules/Calendar.h"

namespace LocalServer {
namespace {

constexpr TimeSpan BetweenNotes{TimeSpan::TicksPerMinute};
constexpr TimeSpan LongestAbsence{2 * TimeSpan::TicksPerDay};

}  // namespace

ServerClock::ServerClock(Archive& archive, Accounts& accounts)
    : computers(Clock::Current()),
      archive(archive),
      accounts(accounts),
      seen(*accounts.Kept<Seen>()),
      noted(seen.Latest) {
  if (accounts.Count() == 0) seen.DayOffset = computers.localOffset;
  Period::Offset() = seen.DayOffset;
  if (seen.Latest == DateTime()) seen.Latest = LatestPlay(accounts);
  if (computers.utc < seen.Latest) seen.Latest += BetweenNotes;  // It may have run on without a note.
}

// A clock that stands behind and leaps forward is being put right, perhaps in several steps, or nobody has played for
// long: it can't be told which. In the end a little may be missing, because it was fast before.
DateTime ServerClock::Now() {
  const TimeSpan missing = seen.Latest - computers.utc;
  const bool isRight = missing.ticks < seen.Ahead.ticks / 10;
  seen.Ahead =
      isRight ? std::max(missing, TimeSpan::Zero()) : std::clamp(seen.Ahead, missing, missing + LongestAbsence);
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
