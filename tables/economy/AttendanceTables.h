// The check-in calendars. Screens take each day's reward, and the whole daily grid, from the server.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct LongTermAttendanceBasic {
  int32_t LongTermAttendanceBasicId{};
  int8_t TotalDays{};
  int8_t CompleteRewardDays{};  // attended days that earn the final reward
  Zez::ItemType CompleteRewardItemType{};
  int32_t CompleteRewardBasicId{};
  int32_t CompleteRewardCount{};
  Text LegendIds;  // the cards on show, with commas between them
  FIELDS(LongTermAttendanceBasicId, TotalDays, CompleteRewardDays, CompleteRewardItemType, CompleteRewardBasicId,
         CompleteRewardCount, LegendIds)
};

struct LongTermAttendance {
  int32_t LongTermAttendanceBasicId{};
  int8_t Day{};               // from 1
  int8_t SlotBackResource{};  // which of the slot's backgrounds, from 0
  ::Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};  // different players in a pack
  int32_t Count{};
  FIELDS(LongTermAttendanceBasicId, Day, SlotBackResource, ItemType, BasicId, CardKind, Count)
};

struct Attendance {
  int8_t AttendanceLvGroup{};
  int8_t Day{};
  FIELDS(AttendanceLvGroup, Day)
};

}  // namespace QuintaroTable

class LongTermAttendanceBasicTable : public ListDataBase<QuintaroTable::LongTermAttendanceBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::LongTermAttendanceBasicId, basicId); }
};

class LongTermAttendanceTable : public ListDataBase<QuintaroTable::LongTermAttendance> {
 public:
  Row<Record> GetData(int basicId, int day) const {
    return First(&Record::LongTermAttendanceBasicId, basicId, &Record::Day, day);
  }
};
