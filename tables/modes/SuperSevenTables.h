// The seven-mission event. Its screen shows the server's targets and rewards.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct SuperSeven {
  int32_t SuperSevenId{};
  ::Zez::MissionType MissionType{};
  int16_t MissionValue{};
  int8_t Step{};  // 1 to 7
  int32_t SuperSevenRewardId{};
  FIELDS(SuperSevenId, MissionType, MissionValue, Step, SuperSevenRewardId)
};

struct SuperSevenReward {
  FIELDS()
};

}  // namespace QuintaroTable

class SuperSevenTable : public ListDataBase<QuintaroTable::SuperSeven> {
 public:
  Row<Record> GetData(int id) const { return First(&Record::SuperSevenId, id); }
  Row<Record> GetData(Zez::MissionType type, int step) const {
    return First(&Record::MissionType, type, &Record::Step, step);
  }
  // By step. Of two rows for one step, it has the one that GetData finds.
  Map<int, Row<Record>> GetStepDatas(Zez::MissionType type) const;
};
