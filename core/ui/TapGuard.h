// Holds off the second tap of a double tap, where the first one has put something else under the finger.
#pragma once

#include "engine/scene/Clock.h"

class TapGuard {
 public:
  void Raise(float seconds = 0.3f) { until = Clock::Current().realTime + Clock::Span(seconds); }
  bool IsUp() const { return Clock::Current().realTime < until; }

 private:
  TimeSpan until;  // Not by the time of day, which may be put back.
};
