#include "localserver/ServerClock.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "localserver/rules/Calendar.h"

namespace LocalServer {
namespace {

constexpr TimeSpan BetweenNotes{TimeSpan::TicksPerMinute};

}  // namespace

ServerClock::ServerClock(Archive& archive, Accounts& accounts)
    : computers(Clock::Current()),
      archive(archive),
      accounts(accounts),
      seen(*accounts.Kept<Seen>()),
      noted(seen.Latest) {
  if (seen.Latest == DateTime()) seen.Latest = LatestPlay(accounts);
  if (computers.utc < seen.Latest) seen.Latest += BetweenNotes;  // So long it may have run on without a note.
}

// Of a clock that has been put right, a little may be missing: it was fast before. That is no long holiday.
DateTime ServerClock::Now() {
  const TimeSpan missing = seen.Latest - computers.utc;
  const bool isRight = missing.ticks < seen.Ahead.ticks / 10;
  if (isRight || missing > seen.Ahead) seen.Ahead = std::max(missing, TimeSpan::Zero());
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
