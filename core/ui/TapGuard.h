// Holds off the second tap of a double tap, where the first one has put something else under the finger.
#pragma once

#include "core/RemainTime.h"

class TapGuard {
 public:
  void Raise() { left.SetTime(TimeSpan::FromMilliseconds(300)); }
  bool IsUp() const { return !left.NoTime(); }

 private:
  RemainTime left;
};
