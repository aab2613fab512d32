/*
 * Checks the pitches themselves, the pitches that each pitcher's card holds, the price of rest and
 * the chances of the signature bonus. Pitches compares the variants of a pitch in the order of
 * their rows, while Repertoires looks at one card at a time. The last two ask for each rarity and
 * level, so a gap in a table shows as well as a bad value.
 */
#include <map>

#include "core/CommonDefine.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/PitchTables.h"
#include "tables/check/Cards.h"
#include "tables/match/GameModifierTables.h"

using QuintaroTable::PitcherSignatureBallEffect;
using QuintaroTable::PitchingBall;

// Skills and items widen the good ranges of the gauge by this much at most.
constexpr double WidestRanges = 1.7;

TABLE_CHECK(Pitches) {
  const float steps = GameModifierHelper::GetFloat(GMPitching::PitchingBallTimingBar_BasicStep);
  std::map<std::pair<int, int>, int> lastThresholds;
  check.Each(tables.pitchingBallTable, [&](const PitchingBall& row) {
    check.HasText(row.BallNameId);
    check.HasText(row.BallNameinitialId);
    check.InRange("PitchingBallType", row.PitchingBallType, 1, +PitchingBallType::MissFourseamFastball);
    check.InRange("PitchingBallGroupType", row.PitchingBallGroupType, 1, 2);
    check.InRange("BallSpeed", row.BallSpeed, 80, 165);
    check.InRange("AimLongAxisLength", row.AimLongAxisLength, 0.05, 0.8);
    check.InRange("AimShotAxisRatio", row.AimShotAxisRatio, 0.1, 1);
    REQUIRE(!row.PathAssetName.empty());

    REQUIRE(row.TimingBarCriticalRange > 0 && row.TimingBarPerfectRange > 0 && row.TimingBarBadRange > 0);
    // The good ranges count twice and at their widest, the bad one once and as it stands. With 4,
    // 6 and 10 that makes 2 * 1.7 * 10 + 10 = 44, and the gauge needs more than 44 steps.
    const double ends =
        2 * WidestRanges * (row.TimingBarCriticalRange + row.TimingBarPerfectRange) + row.TimingBarBadRange;
    check.That(ends < steps, "its ranges leave the gauge no room for a plain pitch");

    // The first row of a type and special type is inserted and has nothing to beat. For a later
    // one try_emplace leaves the stored threshold alone, so thresholds of 0, 50 and 50 fail at the
    // third row.
    const auto [last, isFirst] = lastThresholds.try_emplace({row.PitchingBallType, row.SpecialType});
    check.That(isFirst || row.PitchingBallBasicStatus > last->second, "the variants of a pitch must rise");
    // Must come after the comparison, which would otherwise set the row against itself.
    last->second = row.PitchingBallBasicStatus;
  });
}

TABLE_CHECK(Repertoires) {
  check.Each(tables.pitcherBasicTable, [&](const QuintaroTable::PitcherBasic& card) {
    REQUIRE(tables.pitchingBallTable[card.PitchingBallId0]->PitchingBallType ==
            +PitchingBallType::MissFourseamFastball);
    std::set<int> kinds;
    for (int id : PitchSlotsOf(card)) {
      // A slot without a positive id is empty, which is allowed.
      if (id <= 0) continue;
      const Row<PitchingBall> pitch = tables.pitchingBallTable.GetBallDataFromStat(id, 0);
      // The set holds types, not ids, so two ids of the same type count as a repeat. An id without
      // a row fails before its type is read.
      check.That(pitch && kinds.insert(pitch->PitchingBallType).second, Format("pitch {0} is unknown or a repeat", id));
    }
    // The club league can ban the four-seam, or all else; and the computer avoids the pitch that it threw last.
    REQUIRE(kinds.contains(+PitchingBallType::FourseamFastball) && kinds.size() >= 3);
  });
}

TABLE_CHECK(RestHasAPrice) {
  ForEachRarity(check, [&](Rarity rarity) {
    for (int level = 1; level <= CommonDefine::LEVELMAX; ++level) {
      const auto price = tables.pitcherBallRecoverTable.GetRecoverData(+rarity, level);
      check.That(price && price->ItemValue > 0, Format("level {0} rests for nothing", level));
    }
  });
}

TABLE_CHECK(SignatureBonusChances) {
  const auto& chances = tables.pitcherSignatureBallEffectTable;
  check.Unique(chances, &PitcherSignatureBallEffect::Rarity, &PitcherSignatureBallEffect::PitcherLv);
  for (Rarity rarity : Rarities) {
    for (int level = 1; level <= CommonDefine::LEVELMAX; ++level) {
      check.At(Format("{0} at level {1}", rarity, level), [&] {
        check.InRange("the chance", chances.GetRateValue(rarity, level), 1, 100);
        // The chance may stand still but not fall: 5, 5, 8 passes and 5, 4 does not. For level 1
        // this asks for level 0, which GetRateValue has to answer.
        REQUIRE(chances.GetRateValue(rarity, level) >= chances.GetRateValue(rarity, level - 1));
      });
    }
  }
}
