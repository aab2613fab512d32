// The defensive formations and their bonuses.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ShiftBasic {
  int32_t ShiftBasicId{};
  Text ShiftIcon;  // at once a sprite, a state of the banner's animation, and a marker of the score board
  int32_t ShiftNameId{};
  int32_t ShiftDescId{};
  int32_t LockType{};  // these four are unread
  int32_t LockCount{};
  int32_t ItemType{};
  int32_t ItemCount{};
  FIELDS(ShiftBasicId, ShiftIcon, ShiftNameId, ShiftDescId, LockType, LockCount, ItemType, ItemCount)
};

// One level of a formation.
struct Shift {
  int32_t ShiftId{};
  int32_t ShiftBasicId{};
  int32_t ShiftLv{};
  int32_t ItemType{};  // these three are unread
  int32_t ItemCount{};
  bool Enable{};
  FIELDS(ShiftId, ShiftBasicId, ShiftLv, ItemType, ItemCount, Enable)
};

// Who gains from a formation.
struct ShiftUpstatus {
  int32_t ShiftId{};  // a basic id, despite its name
  int32_t PositionType{};
  int32_t ShiftEffectId{};
  FIELDS(ShiftId, PositionType, ShiftEffectId)
};

struct ShiftEffect {
  int32_t ShiftEffectId{};
  int32_t StatusType{};  // 0 to 10: fielding is BatterDefence, never Defence
  int32_t UpStatusValue{};
  FIELDS(ShiftEffectId, StatusType, UpStatusValue)
};

}  // namespace QuintaroTable

class ShiftTable : public DictionaryDataBase<QuintaroTable::Shift, int32_t> {
 public:
  Row<Record> GetShift(int basicId, int level) const {
    return First(&Record::ShiftBasicId, basicId, &Record::ShiftLv, level);
  }
};

class ShiftUpstatusTable : public ListDataBase<QuintaroTable::ShiftUpstatus> {
 public:
  Row<Record> Get(int basicId) const { return First(&Record::ShiftId, basicId); }
};

class ShiftEffectTable : public ListDataBase<QuintaroTable::ShiftEffect> {
 public:
  Row<Record> Get(int effectId) const { return First(&Record::ShiftEffectId, effectId); }
};
