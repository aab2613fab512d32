#include "tables/cards/PitchTables.h"

int PitcherSignatureBallEffectTable::GetRateValue(Rarity rarity, int level) const {
  Row<Record> row = First(&Record::Rarity, rarity, &Record::PitcherLv, level);
  return row ? row->EffectActiveProbability : 0;
}
