// The time by which the server lives. It follows the computer's clock, and never goes back: while that stands before
// the latest time that the server has seen, this one runs on from there at the usual pace. The next start keeps the
// distance, until the computer's clock has caught up.
#pragma once

#include "localserver/Accounts.h"

class Clock;

namespace LocalServer {

class ServerClock {
 public:
  explicit ServerClock(Accounts& accounts);

  DateTime Now();

 private:
  struct Seen {
    static constexpr char KeptAs[] = "Clock";

    DateTime Latest;
    TimeSpan Ahead;  // Of the computer's clock.
    FIELDS(Latest, Ahead)
  };

  const Clock& computers;
  const Ref<Seen> kept;  // A minute old at most. What a step notes here is undone with it, and noted again.
  Seen seen;
};

}  // namespace LocalServer
