// The pitches, the bonus of a signature pitch, and the price of a pitcher's rest.
#pragma once

#include "tables/CardEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct PitchingBall {
  FIELDS()
};

struct PitcherSignatureBallEffect {
  int8_t Rarity{};
  int8_t PitcherLv{};
  int32_t EffectActiveProbability{};  // percent
  FIELDS(Rarity, PitcherLv, EffectActiveProbability)
};

struct PitcherBallRecover {
  FIELDS()
};

}  // namespace QuintaroTable

class PitcherSignatureBallEffectTable : public ListDataBase<QuintaroTable::PitcherSignatureBallEffect> {
 public:
  // The chance, in percent, that a signature pitch earns its bonus; 0 without a row.
  int GetRateValue(Rarity rarity, int level) const;
};
