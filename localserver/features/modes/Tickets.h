// The tickets with which the challenges are played. They come back with time, and an item of the storage restores one.
#pragma once

#include "localserver/rules/Calendar.h"

namespace LocalServer {

// Those of the scrapbook return one by one.
struct ScrapbookTickets {
  static constexpr char KeptAs[] = "ScrapbookTickets";

  int Missing(DateTime now) const;
  TimeSpan UntilNext(DateTime now) const;
  // Each refuses when there is none to spend, or to restore.
  void Spend(DateTime now);
  void Restore(DateTime now);

  DateTime FullAt;  // When the last one that was spent is back.
  FIELDS(FullAt)
};

// Those of the drills are there again each day.
Allowance DrillTickets();

}  // namespace LocalServer
