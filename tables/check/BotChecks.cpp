/*
 * Holds the tables of computer players to the shapes that a lookup by stat or difficulty needs.
 * Zone rows must rise and cover every stat, pairs of chances must fit into a whole, and stats must
 * stay within fixed bounds. Complaints gather in the Checker, so one bad row does not hide the
 * next.
 */
#include "tables/check/Checker.h"
#include "tables/match/BotRosterTables.h"
#include "tables/match/BotTables.h"

namespace {

template <class T>
void CheckZones(Checker& check, const ListDataBase<T>& table, bool areShares) {
  // Starting from 0 also requires the first row's Status to be at least 1.
  int lastStatus = 0;
  check.Each(table, [&](const T& row) {
    // Status is the upper bound of a row's band, so an equal or lower one would leave the later
    // row with no stats of its own.
    REQUIRE(row.Status > lastStatus);
    lastStatus = row.Status;
    float sum = 0;
    for (int zoneId = 0; zoneId < 9; ++zoneId) {
      const float rate = TableExtensions::GetRateFromZoneID(row, zoneId);
      check.InRange(Format("Zone{0}", zoneId + 1), rate, 0, 1);
      sum += rate;
    }
    // Shares split one whole among nine zones, with some room for float rounding. Swing rates are
    // separate chances for each zone, so their sum is left free.
    if (areShares) check.InRange("the sum of the zones", sum, 0.999, 1.001);
  });
  check.That(lastStatus == INT16_MAX, table.name + " does not end with a row for every higher stat");
}

// What the two leave of 1 is the chance of neither: 0.3 and 0.5 leave 0.2, while 0.6 and 0.5 are
// refused.
void CheckChances(Checker& check, float one, float other) { REQUIRE(one >= 0 && other >= 0 && one + other <= 1); }

}  // namespace

TABLE_CHECK(BotZones) {
  CheckZones(check, tables.botBattingStZoneSwingTable, false);
  CheckZones(check, tables.botPitchingStZoneStrikeTable, true);
  CheckZones(check, tables.botPitchingStZoneBallTable, true);
}

TABLE_CHECK(BotAngles) {
  for (int level = +BotDifficulty::VeryEasy; level <= +BotDifficulty::VeryHard; ++level) {
    const BotDifficulty difficulty{int8_t(level)};
    check.At(Format("{0}", difficulty), [&] {
      // Asking with 1 tests the low end of the bands for each difficulty.
      check.That(bool(tables.botBattingAngleXTable.GetData(1, difficulty)), "the slowest pitches have no band");
      REQUIRE(tables.botBattingAngleYTable.GetData(difficulty));
    });
  }
  check.Each(tables.botBattingAngleXTable,
             [&](const auto& row) { CheckChances(check, row.HitTimingLateRate, row.HitTimingFastRate); });
  check.Each(tables.botBattingAngleYTable,
             [&](const auto& row) { CheckChances(check, row.HighAngleYrate, row.LowAngleYrate); });
}

TABLE_CHECK(BotStats) {
  check.Numbered(tables.botStatusTable, &QuintaroTable::BotStatus::BotStatusId);
  check.Each(tables.botStatusTable, [&](const auto& row) {
    for (int stat : {row.Status16, row.Status27, row.Status38, row.Status49, row.Status510})
      check.InRange("a stat", stat, 20, 220);
  });
}
