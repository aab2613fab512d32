// A countdown on the UTC clock, so that it goes on while the game is paused. A clock that goes back lengthens it.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Time.h"

class RemainTime {
 public:
  RemainTime() = default;
  explicit RemainTime(TimeSpan span) { SetTime(span); }
  // Absent for no time span.
  static Ref<RemainTime> IfAny(std::optional<TimeSpan> span) { return span ? New<RemainTime>(*span) : nullptr; }

  // What is left, never negative. Once a read has given zero it stays zero.
  TimeSpan Time() const;
  bool NoTime() const { return Time() == TimeSpan::Zero(); }
  // Starts again, from now.
  void SetTime(TimeSpan span);

 private:
  mutable TimeSpan left;
  mutable DateTime lastRead;
};
