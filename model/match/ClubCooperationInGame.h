// Whom a club's co-op match is played against, and what its rules forbid.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Enum.h"

ENUM(ClubCooperationNoRule, int32_t, Bunt, Power, StolenBase)

struct ClubCooperationInGame {
  int teamId = 0;
  std::vector<ClubCooperationNoRule> noRule;
};
