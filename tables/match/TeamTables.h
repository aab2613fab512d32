// Preset teams and matchmaking. The client loads them and reads none.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

// One row of the preset team table. FIELDS repeats every member in declaration order, so a column
// added or renamed here has to change in both places.
struct Team {
  int32_t TeamId{};
  Text TeamName;
  Text Uniform;
  Text BackNumberHome;
  Text BackNumberAway;
  int32_t BatterId1{};
  int32_t BatterId2{};
  int32_t BatterId3{};
  int32_t BatterId4{};
  int32_t BatterId5{};
  int32_t BatterId6{};
  int32_t BatterId7{};
  int32_t BatterId8{};
  int32_t BatterId9{};
  int32_t PitcherId{};
  int32_t TeamPower{};
  int32_t TeamContact{};
  int32_t TeamSpeed{};
  int32_t TeamDefence{};
  int32_t TeamThrowing{};
  int32_t TeamAgility{};
  int32_t Ovr{};
  bool DefenceType{};
  int32_t Leader{};
  FIELDS(TeamId, TeamName, Uniform, BackNumberHome, BackNumberAway, BatterId1, BatterId2, BatterId3, BatterId4,
         BatterId5, BatterId6, BatterId7, BatterId8, BatterId9, PitcherId, TeamPower, TeamContact, TeamSpeed,
         TeamDefence, TeamThrowing, TeamAgility, Ovr, DefenceType, Leader)
};

// Holds no columns: the FIELDS list is empty, so nothing of a row is kept.
struct Matching {
  FIELDS()
};

// Without columns too, like Matching.
struct MatchingPool {
  FIELDS()
};

}  // namespace QuintaroTable

// Keeps the rows as a list, so row order matters to lookups.
class TeamTable : public ListDataBase<QuintaroTable::Team> {
 public:
  // If two rows share an id, the earlier one is returned. The row is absent for an unknown id, so
  // test it before use.
  Row<Record> Get(int id) const { return First(&Record::TeamId, id); }
};
