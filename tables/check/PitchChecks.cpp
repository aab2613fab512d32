#include "core/CommonDefine.h"
#include "tables/cards/PitchTables.h"
#include "tables/check/Checker.h"

using QuintaroTable::PitcherSignatureBallEffect;

TABLE_CHECK(SignatureBonusChances) {
  const auto& chances = tables.pitcherSignatureBallEffectTable;
  check.Unique(chances, &PitcherSignatureBallEffect::Rarity, &PitcherSignatureBallEffect::PitcherLv);
  for (Rarity rarity : Rarities) {
    for (int level = 1; level <= CommonDefine::LEVELMAX; ++level) {
      check.At(Format("{0} at level {1}", rarity, level), [&] {
        check.InRange("the chance", chances.GetRateValue(rarity, level), 1, 100);
        REQUIRE(chances.GetRateValue(rarity, level) >= chances.GetRateValue(rarity, level - 1));
      });
    }
  }
}
