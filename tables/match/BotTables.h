// Not called by the game: GetRandomZoneId.
// How the computer swings and pitches.
//
// Zone1 to Zone9 are the cells of a 3 by 3 grid at the plate, in rows from the top. A zone id is a cell less 1.
#pragma once

#include "tables/CardEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

// The chances that a hit is timed late or early; the rest is on time.
struct BotBattingAngleX {
  int16_t PitchingBallSpeed{};  // for pitches faster than this
  int16_t DifficultyType{};
  float HitTimingLateRate{};
  float HitTimingMidRate{};  // unread
  float HitTimingFastRate{};
  FIELDS(PitchingBallSpeed, DifficultyType, HitTimingLateRate, HitTimingMidRate, HitTimingFastRate)
};

// The chances that a hit leaves in the upper or lower third of its angles.
struct BotBattingAngleY {
  int16_t DifficultyType{};
  float HighAngleYrate{};
  float MidAngleYrate{};  // unread
  float LowAngleYrate{};
  FIELDS(DifficultyType, HighAngleYrate, MidAngleYrate, LowAngleYrate)
};

struct BotZoneRates {
  int16_t StatusType{};  // unread
  int16_t Status{};      // the highest stat that the row serves; rows rise by it
  float Zone1{};
  float Zone2{};
  float Zone3{};
  float Zone4{};
  float Zone5{};
  float Zone6{};
  float Zone7{};
  float Zone8{};
  float Zone9{};
  FIELDS(StatusType, Status, Zone1, Zone2, Zone3, Zone4, Zone5, Zone6, Zone7, Zone8, Zone9)
};
struct BotBattingStZoneSwing : BotZoneRates {};    // by Contact: the chance of a swing at a strike in each cell
struct BotPitchingStZoneStrike : BotZoneRates {};  // by BallPower: each cell's share of the strikes
struct BotPitchingStZoneBall : BotZoneRates {};    // the same for balls

// Unread.
struct BotStrikeZone {
  int16_t StatusControl{};
  float Zone1{};
  float Zone2{};
  float Zone3{};
  float Zone4{};
  float Zone5{};
  float Zone6{};
  float Zone7{};
  float Zone8{};
  float Zone9{};
  FIELDS(StatusControl, Zone1, Zone2, Zone3, Zone4, Zone5, Zone6, Zone7, Zone8, Zone9)
};

}  // namespace QuintaroTable

namespace TableExtensions {

// Any id outside 0 to 8 reads the middle.
template <class Zones>
float GetRateFromZoneID(const Zones& row, int zoneId) {
  const float rates[] = {row.Zone1, row.Zone2, row.Zone3, row.Zone4, row.Zone5,
                         row.Zone6, row.Zone7, row.Zone8, row.Zone9};
  return zoneId >= 0 && zoneId < std::ssize(rates) ? rates[zoneId] : row.Zone5;
}

}  // namespace TableExtensions

class BotBattingAngleXTable : public ListDataBase<QuintaroTable::BotBattingAngleX> {
 public:
  // The highest band that lies below the speed; of two alike, the later.
  Row<Record> GetData(int ballSpeed, BotDifficulty difficulty) const;
};

class BotBattingAngleYTable : public ListDataBase<QuintaroTable::BotBattingAngleY> {
 public:
  Row<Record> GetData(BotDifficulty difficulty) const { return First(&Record::DifficultyType, difficulty); }
};

class BotBattingStZoneSwingTable : public ListDataBase<QuintaroTable::BotBattingStZoneSwing> {
 public:
  // For a batter with that Contact and a cell from 1 to 9; 0.1 without a row or outside the grid.
  float GetZoneRate(int contact, int cell) const;
};

// These three give the zone id on which a draw from 0 to 1 falls; the middle when it falls on none.
class BotPitchingStZoneStrikeTable : public ListDataBase<QuintaroTable::BotPitchingStZoneStrike> {
 public:
  int GetRandomZoneId(int ballPower, float randomRate) const;
};

class BotPitchingStZoneBallTable : public ListDataBase<QuintaroTable::BotPitchingStZoneBall> {
 public:
  int GetRandomZoneId(int ballPower, float randomRate) const;
};

class BotStrikeZoneTable : public ListDataBase<QuintaroTable::BotStrikeZone> {
 public:
  int GetRandomZoneId(int control, float randomRate) const;
};
