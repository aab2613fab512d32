/*
 * Runs no timer: each read of Time takes the UTC time since the last read off what is left.
 */
#include "core/RemainTime.h"

#include <algorithm>

#include "engine/scene/Clock.h"

TimeSpan RemainTime::Time() const {
  if (left <= TimeSpan::Zero()) return TimeSpan::Zero();
  const DateTime now = Clock::Current().utc;
  left = std::max(left - (now - lastRead), TimeSpan::Zero());
  lastRead = now;
  return left;
}

void RemainTime::SetTime(TimeSpan span) {
  left = span;
  lastRead = Clock::Current().utc;
}
