/*
 * Picks the variant of a pitch that a pitcher's stat reaches, and reads the chance of the
 * signature bonus for a rarity and level. The first search depends on the order of the rows in the
 * table, the second on an exact match of its keys.
 */
#include "tables/cards/PitchTables.h"

#include <algorithm>

Row<QuintaroTable::PitchingBall> PitchingBallTable::GetBallDataFromStat(int ballId, int stat) const {
  // The id may be that of any variant: it serves to find the kind, and the stat alone then decides
  // which variant of that kind is returned.
  const Row<Record> listed = (*this)[ballId];
  if (!listed) return nullptr;

  Row<Record> choice;
  // Type and SpecialType together make the kind, so a signature pitch is not mixed with the plain
  // pitch of the same type. With variants from 0, 50 and 80, a stat of 60 takes 0, then 50, and
  // stops at 80.
  for (const Row<Record>& variant :
       All(&Record::PitchingBallType, listed->PitchingBallType, &Record::SpecialType, listed->SpecialType)) {
    // Stopping here relies on the rising order of the variants. The test of choice lets the first
    // one through even when the stat is below it, so a known pitch has a variant at the lowest
    // stat too.
    if (choice && variant->PitchingBallBasicStatus > stat) break;
    if (!choice || variant->PitchingBallBasicStatus > choice->PitchingBallBasicStatus) choice = variant;
  }
  return choice;
}

int PitcherSignatureBallEffectTable::GetRateValue(Rarity rarity, int level) const {
  // The level must match a row exactly; one between or above the listed levels gives 0, not the
  // nearest row's chance. Raising it to 1 lets a level of 0 find the row of the first level.
  Row<Record> row = First(&Record::Rarity, rarity, &Record::PitcherLv, std::max(level, 1));
  return row ? row->EffectActiveProbability : 0;
}
