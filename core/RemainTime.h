// A countdown on the UTC clock, so that it goes on while the game is paused. A clock that goes back lengthens it.
#pragma once

#include "engine/base/Time.h"

class RemainTime {
 public:
  RemainTime() = default;
  explicit RemainTime(TimeSpan span) { SetTime(span); }

  // What is left, never negative. Once a read has given zero it stays zero.
  TimeSpan Time() const;
  bool NoTime() const { return Time() == TimeSpan::Zero(); }
  // Starts again, from now.
  void SetTime(TimeSpan span);

 private:
  mutable TimeSpan left;
  mutable DateTime lastRead;
};
