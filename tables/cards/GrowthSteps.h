// What the steps of a card's growth cost and bring, for batters and pitchers alike. Screens promise it, and the server
// keeps the promise.
#pragma once

#include <array>
#include <optional>

#include "tables/CardEnums.h"

namespace QuintaroTable {
struct Promote;
struct Upgrade;
}  // namespace QuintaroTable

struct LevelStep {
  int cards, gold;  // Its price.
  int bonusPoints;
};

// Absent for a card at its last level.
std::optional<LevelStep> NextLevelOf(int basicId, int level);
// That an upgrade or a promotion brings.
int BonusPointsOf(const QuintaroTable::Upgrade& step, int basicId);
int BonusPointsOf(const QuintaroTable::Promote& promotion);

// Where a bonus point of the card's style falls, in fractions of 1 and in the order of the status records.
struct StatChance {
  StatusType stat;
  float probability;
};
std::array<StatChance, 5> StatChancesOf(int basicId);
