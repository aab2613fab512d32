/*
 * Turns a stat or a pitch's speed, and for zones a random draw, into the numbers behind the
 * computer's play. The zone methods share RowForStat, which picks a row by the stat; a swing then
 * reads one cell's rate, while a pitch goes on to PickZoneId. Nothing here sorts the rows, so they
 * must already rise by their stat.
 */
#include "tables/match/BotTables.h"

using QuintaroTable::BotBattingAngleX;

namespace {

constexpr int ZoneCount = 9;
constexpr int MiddleZoneId = 4;
constexpr float DefaultSwingRate = 0.1f;

// The first of the last rows whose bounds all cover the stat.
template <class T>
Row<T> RowForStat(const TableOf<T>& table, auto bound, int stat) {
  const List<Row<T>> rows = table.All();
  Row<T> chosen;
  // Walks back from the last row and stops at the first bound below the stat. With bounds 50, 80
  // and 100, a stat of 60 ends on 80; a stat of 101 leaves the row empty.
  for (int i = rows.Count() - 1; i >= 0 && (*rows[i]).*bound >= stat; --i) chosen = rows[i];
  return chosen;
}

template <class T>
int PickZoneId(const Row<T>& row, float draw) {
  if (!row) return MiddleZoneId;
  float sum = 0;
  for (int zoneId = 0; zoneId < ZoneCount; ++zoneId) {
    sum += TableExtensions::GetRateFromZoneID(*row, zoneId);
    // The rates are laid end to end: with 0.2 and 0.3 first, a draw of 0.4 passes zone 0 and falls
    // in zone 1, which ends at 0.5.
    if (draw <= sum) return zoneId;
  }
  return MiddleZoneId;
}

}  // namespace

Row<BotBattingAngleX> BotBattingAngleXTable::GetData(int ballSpeed, BotDifficulty difficulty) const {
  Row<Record> best;
  for (const Row<Record>& band : All(&Record::DifficultyType, difficulty)) {
    const int bestSpeed = best ? best->PitchingBallSpeed : 0;
    // The speed must be strictly above the band, so a pitch at exactly 120 doesn't use the band of
    // 120.
    if (band->PitchingBallSpeed < ballSpeed && band->PitchingBallSpeed >= bestSpeed) best = band;
  }
  return best;
}

float BotBattingStZoneSwingTable::GetZoneRate(int contact, int cell) const {
  const Row<Record> row = RowForStat(*this, &Record::Status, contact);
  if (!row || cell < 1 || cell > ZoneCount) return DefaultSwingRate;
  return TableExtensions::GetRateFromZoneID(*row, cell - 1);
}

int BotPitchingStZoneStrikeTable::GetRandomZoneId(int ballPower, float randomRate) const {
  return PickZoneId(RowForStat(*this, &Record::Status, ballPower), randomRate);
}

int BotPitchingStZoneBallTable::GetRandomZoneId(int ballPower, float randomRate) const {
  return PickZoneId(RowForStat(*this, &Record::Status, ballPower), randomRate);
}

int BotStrikeZoneTable::GetRandomZoneId(int control, float randomRate) const {
  return PickZoneId(RowForStat(*this, &Record::StatusControl, control), randomRate);
}
