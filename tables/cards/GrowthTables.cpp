/*
 * Works out how clovers raise the chance of an upgrade or a promotion, and looks up the steps and
 * opening conditions of a card's growth. A CloverChance takes its two ends from a row as
 * percentages, and the gain of one clover from ConstantTable at each call, so the same row gives
 * other numbers when that constant changes. The counts and shares are all derived from those three
 * numbers. The table methods below search by rarity together with a step or a kind of content.
 */
#include "tables/cards/GrowthTables.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "tables/ConstantTable.h"
#include "tables/pack/Vocabulary.h"

using QuintaroTable::ContentsOpen;
using QuintaroTable::Upgrade;

TABLE_VOCABULARY(E_CONTENTS_OPEN_TYPE);

// In percent, and not capped at the highest chance, so callers keep to MostClovers. With a lowest
// chance of 20 and a CloverProbability of 0.5, 10 clovers give 20 + 0.5 * 10 = 25.
float CloverChance::With(int clovers) const {
  return lowest + ConstantTable::Values().CloverProbability * static_cast<float>(clovers);
}

// The whole range, a share of 1, turned into clovers. A chance without a range, such as the
// default one, takes 0 clovers.
int CloverChance::MostClovers() const { return CloversAt(1); }

// From 20 to 30, a chance of 25 is a share of 0.5. Where both ends are equal there is no range to
// divide by, and the share counts as full.
float CloverChance::ShareOf(int clovers) const {
  return highest > lowest ? (With(clovers) - lowest) / (highest - lowest) : 1;
}

// Rounds down, so that the last clover does not carry the chance past the highest: from 20 to 31
// at 2 a clover, a share of 1 is 5.5, hence 5 clovers and a chance of 30. CloverProbability must
// be above 0, as it divides.
int CloverChance::CloversAt(float share) const {
  return Trunc(share * (highest - lowest) / ConstantTable::Values().CloverProbability);
}

// Takes the first match in table order, so it is the nearest step only while the rows of a rarity
// stand with rising UpgradeStep. With steps 1, 3 and 5, asking for 2 gives 3, and asking for 6
// gives no row.
Row<Upgrade> UpgradeTable::GetUpgradeStep(int rarity, int step) const {
  return First([&](const Upgrade& row) { return row.Rarity == rarity && row.UpgradeStep >= step; });
}

// Compares all rows of the rarity, so unlike GetUpgradeStep it does not depend on their order.
// Empty for a rarity without rows.
Row<Upgrade> UpgradeTable::GetLastUpgrade(int rarity) const {
  Row<Upgrade> last;
  for (const Row<Upgrade>& row : All(&Upgrade::Rarity, rarity)) {
    // The test for an empty row comes first because last is dereferenced after it. Of two equal
    // steps the earlier row stays.
    if (!last || row->UpgradeStep > last->UpgradeStep) last = row;
  }
  return last;
}

int ContentsOpenTable::GetContentsOpenLv(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const {
  const Row<ContentsOpen> row = FindOrLog(type, rarity);
  return row ? row->ConditionLevel : 0;
}

int ContentsOpenTable::GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const {
  const Row<ContentsOpen> row = FindOrLog(type, rarity);
  return row ? row->UpgradStep : 0;
}

// Both getters search through here, so a missing pair is reported in the same words whichever
// value was wanted. The row may be empty, and the getters turn that into 0.
Row<ContentsOpen> ContentsOpenTable::FindOrLog(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const {
  const Row<ContentsOpen> row = First(&ContentsOpen::ContentsOpenType, type, &ContentsOpen::Rarity, rarity);
  if (!row) Log::Error(Format("not found contentsOpen, type:{0},rarity:{1}", type, rarity));
  return row;
}
