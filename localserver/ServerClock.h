// The time by which the server lives. It follows the computer's clock, and never goes back: while that stands before
// the latest time that the server has seen, this one runs on from there at the usual pace. The next start keeps the
// distance, until the computer's clock has caught up. From the next day on it counts whole weeks, so that both clocks
// show the same weekday.
#pragma once

#include "localserver/Accounts.h"

class Clock;

namespace LocalServer {

class ServerClock {
 public:
  ServerClock(Archive& archive, Accounts& accounts);

  DateTime Now();
  // Once a minute at most, for the next start. In a step of its own, so that a full disk hinders nobody who only reads.
  void Note();

 private:
  struct Seen {
    static constexpr char KeptAs[] = "Clock";

    DateTime Latest;
    TimeSpan Ahead;      // Of the computer's clock.
    TimeSpan DayOffset;  // The Period's: that of this place, as long as there are no accounts.
    int32_t Weeks{};     // By which it stays ahead.
    FIELDS(Latest, Ahead, DayOffset, Weeks)
  };

  const Clock& computers;
  Archive& archive;
  Accounts& accounts;
  Seen seen;
  DateTime noted;
};

}  // namespace LocalServer
