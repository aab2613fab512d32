// Where the fielders stand, by formation and stadium.
//
// A spot is an angle in degrees and a distance in metres from home plate: 45 is the first-base line, 135 the third.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

// One row places seven fielders, four in the infield and three in the outfield; the pitcher and
// catcher have no columns. An angle of 90 lies midway between the two foul lines, so a spot at 90
// and 100 is 100 metres straight out from home plate.
struct ShiftStadium {
  int32_t ShiftBasicId{};
  // Together with ShiftBasicId this is the key, so each formation needs a row for every stadium it
  // is used in.
  int32_t StadiumBasicId{};
  float DefencePosition1BAngle{};
  float DefencePosition1BDistance{};
  float DefencePosition2BAngle{};
  float DefencePosition2BDistance{};
  float DefencePosition3BAngle{};
  float DefencePosition3BDistance{};
  float DefencePositionSsAngle{};
  float DefencePositionSsDistance{};
  float DefencePositionLfAngle{};
  float DefencePositionLfDistance{};
  float DefencePositionCfAngle{};
  float DefencePositionCfDistance{};
  float DefencePositionRfAngle{};
  float DefencePositionRfDistance{};
  // The macro knows only the fields named here, so a new column has to be added in both places.
  FIELDS(ShiftBasicId, StadiumBasicId, DefencePosition1BAngle, DefencePosition1BDistance, DefencePosition2BAngle,
         DefencePosition2BDistance, DefencePosition3BAngle, DefencePosition3BDistance, DefencePositionSsAngle,
         DefencePositionSsDistance, DefencePositionLfAngle, DefencePositionLfDistance, DefencePositionCfAngle,
         DefencePositionCfDistance, DefencePositionRfAngle, DefencePositionRfDistance)
};

// Unread, like ShiftPosition: a layout for each situation.
struct ShiftSituation {
  // The outs, the batter's hand and the three base flags describe the situation; ShiftPositionId
  // is the answer, and leads to the rows of ShiftPosition.
  int8_t ShiftSituationId{};
  int8_t OutCount{};
  bool BatterHand{};
  bool Runner1B{};
  bool Runner2B{};
  bool Runner3B{};
  int8_t ShiftPositionId{};
  FIELDS(ShiftSituationId, OutCount, BatterHand, Runner1B, Runner2B, Runner3B, ShiftPositionId)
};

// Holds the same spots as ShiftStadium, but under a layout's number instead of a formation's. Its
// two ids are 8 bits wide, so they end at 127.
struct ShiftPosition {
  int8_t ShiftPositionId{};
  int8_t StadiumBasicId{};
  float DefencePosition1BAngle{};
  float DefencePosition1BDistance{};
  float DefencePosition2BAngle{};
  float DefencePosition2BDistance{};
  float DefencePosition3BAngle{};
  float DefencePosition3BDistance{};
  float DefencePositionSsAngle{};
  float DefencePositionSsDistance{};
  float DefencePositionLfAngle{};
  float DefencePositionLfDistance{};
  float DefencePositionCfAngle{};
  float DefencePositionCfDistance{};
  float DefencePositionRfAngle{};
  float DefencePositionRfDistance{};
  FIELDS(ShiftPositionId, StadiumBasicId, DefencePosition1BAngle, DefencePosition1BDistance, DefencePosition2BAngle,
         DefencePosition2BDistance, DefencePosition3BAngle, DefencePosition3BDistance, DefencePositionSsAngle,
         DefencePositionSsDistance, DefencePositionLfAngle, DefencePositionLfDistance, DefencePositionCfAngle,
         DefencePositionCfDistance, DefencePositionRfAngle, DefencePositionRfDistance)
};

}  // namespace QuintaroTable

class ShiftStadiumTable : public ListDataBase<QuintaroTable::ShiftStadium> {
 public:
  // Both ids must match. There is no fallback to another stadium, so a caller has to expect an
  // empty row.
  Row<Record> Get(int basicId, int stadiumBasicId) const {
    return First(&Record::ShiftBasicId, basicId, &Record::StadiumBasicId, stadiumBasicId);
  }
};

class ShiftSituationTable : public ListDataBase<QuintaroTable::ShiftSituation> {
 public:
  // All five values must match, and false asks for an empty base rather than ignoring it. One out
  // with runners on first and third is outCount 1 with true, false, true.
  Row<Record> Get(int outCount, bool hitHand, bool onFirst, bool onSecond, bool onThird) const {
    return First(&Record::OutCount, outCount, &Record::BatterHand, hitHand, &Record::Runner1B, onFirst,
                 &Record::Runner2B, onSecond, &Record::Runner3B, onThird);
  }
};

class ShiftPositionTable : public ListDataBase<QuintaroTable::ShiftPosition> {
 public:
  // The second step after ShiftSituationTable::Get: positionId is the ShiftPositionId of the row
  // found there, so check that row first.
  Row<Record> Get(int positionId, int stadiumBasicId) const {
    return First(&Record::ShiftPositionId, positionId, &Record::StadiumBasicId, stadiumBasicId);
  }
};
