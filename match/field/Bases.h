// Bases count down: a runner leaves the batter's box, 4, for first base, 3, and scores at 0. Zez::Base has the same
// numbers.
#pragma once

enum BaseNumber : int { HomePlate, ThirdBase, SecondBase, FirstBase, NoBase, BattersBox = NoBase };

inline constexpr int BaseCount = 4;
