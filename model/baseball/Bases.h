// The bases, and which runners the rules send on. Bases count down: a runner leaves the batter's box, 4, for first
// base, 3, and scores at 0. Zez::Base has the same numbers.
#pragma once

#include <array>

enum BaseNumber : int { HomePlate, ThirdBase, SecondBase, FirstBase, NoBase, BattersBox = NoBase };

inline constexpr int BaseCount = 4;
inline constexpr int ScoringBases[] = {FirstBase, SecondBase, ThirdBase};  // Where a runner may stand between plays.

// A runner must go on to the next base if he and those behind him, the batter included, need all the bases up to it.
constexpr bool IsForcedTo(int base, int runnersFromHimOn) { return runnersFromHimOn >= BaseCount - base; }

// No run counts on a third out by a force or a catch. So those who are home wait for their run until neither can come.
constexpr bool MayStillBeTakenBack(int outsToGo, bool isBatterSettled, int forcedRunners) {
  return !isBatterSettled || forcedRunners >= outsToGo;
}
