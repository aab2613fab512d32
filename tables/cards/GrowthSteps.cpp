/*
 * Works out what a card gains from its next level, an upgrade or a promotion, and how likely each
 * stat is to be raised. Gains are differences between two rows, because the tables hold running
 * totals. Batters and pitchers share the code: a basic id found among the batters is a batter's,
 * and any other is taken for a pitcher's.
 */
#include "tables/cards/GrowthSteps.h"

#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/StatusTables.h"

namespace {

// The rows of two levels of a card, which are a batter's or a pitcher's.
template <class Read>
auto WithLevels(int basicId, int lower, int higher, Read read) {
  // The two kinds have different row types, so the reader must be generic and return one type for
  // both.
  const auto& batters = Tables().batterTable;
  const auto& pitchers = Tables().pitcherTable;
  return Tables().batterBasicTable[basicId]
             ? read(batters.GetLevel(basicId, lower), batters.GetLevel(basicId, higher))
             : read(pitchers.GetLevel(basicId, lower), pitchers.GetLevel(basicId, higher));
}

}  // namespace

std::optional<LevelStep> NextLevelOf(int basicId, int level) {
  return WithLevels(basicId, level, level + 1, [](const auto& now, const auto& next) -> std::optional<LevelStep> {
    // No row for the next level means that the card is at its last one.
    if (!next) return {};
    // The costs belong to the next row alone, but the points are a total: 30 now and 35 next give
    // 5.
    return LevelStep{next->LvUpCardCount, next->LvUpGold, next->BonusStatusLvUp - now->BonusStatusLvUp};
  });
}

int BonusPointsOf(const QuintaroTable::Upgrade& step, int basicId) {
  // CardLv is the level that the upgrade reaches; rows must exist for it and for the level below.
  return WithLevels(basicId, step.CardLv - 1, step.CardLv, [](const auto& before, const auto& row) {
    return row->BonusStatusUpgrade - before->BonusStatusUpgrade;
  });
}

int BonusPointsOf(const QuintaroTable::Promote& promotion) {
  const auto before = Tables().promoteTable.GetData(promotion.Rarity, promotion.StarGrade - 1);
  // Without a lower grade the whole total counts as the gain.
  return promotion.BonusStatus - (before ? before->BonusStatus : 0);
}

std::array<StatChance, 5> StatChancesOf(int basicId) {
  using enum StatusType;
  if (const auto batter = Tables().batterBasicTable[basicId]) {
    const auto row = Tables().batterBonusStatusSelectTable.GetData(batter->BatterStatusType);
    return {{{Power, row->PowerProbability},
             {Contact, row->ContactProbability},
             {Agility, row->AgilityProbability},
             {Defence, row->DefenceProbability},
             {Throwing, row->ThrowingProbability}}};
  }
  const auto row =
      Tables().pitcherBonusStatusSelectTable.GetData(Tables().pitcherBasicTable[basicId]->PitcherStatusType);
  // A pitcher's Throwing and Agility get no entry, though his level rows hold them.
  return {{{Control, row->ControlProbability},
           {BallPower, row->BallPowerProbability},
           {BallVelocity, row->BallVelocityProbability},
           {BallAngle, row->BallAngleProbability},
           {Defence, row->DefenceProbability}}};
}
