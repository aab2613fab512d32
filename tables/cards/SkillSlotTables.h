// The skill slots of a card: what may stand in them, and when it opens.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

// A group lists the skills of one slot in the order in which they open. SkillOpenCount is the place in it, from 1.
struct BatterPlayerSkillOffenseGroup {
  int8_t BatterPlayerSkillOffenceGroupId{};
  int8_t SkillOpenCount{};
  int32_t SkillBasicId{};
  FIELDS(BatterPlayerSkillOffenceGroupId, SkillOpenCount, SkillBasicId)
};

struct BatterPlayerSkillUtilityGroup {
  int8_t BatterPlyerSkillUtilityGroupId{};
  int8_t SkillOpenCount{};
  int32_t SkillBasicId{};
  FIELDS(BatterPlyerSkillUtilityGroupId, SkillOpenCount, SkillBasicId)
};

struct PitcherPlayerSkillPitchingGroup {
  int8_t PitcherPlayerSkillPitchingGroupId{};
  int8_t SkillOpenCount{};
  int32_t SkillBasicId{};
  FIELDS(PitcherPlayerSkillPitchingGroupId, SkillOpenCount, SkillBasicId)
};

struct PitcherPlayerSkillBallGroup {
  int8_t PitcherPlayerSkillBallGroupId{};
  int8_t SkillOpenCount{};
  int32_t SkillBasicId{};
  FIELDS(PitcherPlayerSkillBallGroupId, SkillOpenCount, SkillBasicId)
};

struct SkillOpenCountSet {
  int8_t Rarity{};
  int8_t SkillOpenCount{};
  int8_t OpenUpgradeCount{};  // the upgrade that opens the skill in this place
  FIELDS(Rarity, SkillOpenCount, OpenUpgradeCount)
};

// The price of not waiting for that upgrade.
struct SkillOpenPrice {
  int32_t GetClass{};
  int8_t Rarity{};
  int8_t OpenUpgradeCount{};  // unread
  int8_t SkillOpenCount{};
  int32_t SkillImmediatelyOpenValue{};  // gems
  FIELDS(GetClass, Rarity, OpenUpgradeCount, SkillOpenCount, SkillImmediatelyOpenValue)
};
struct BatterSkillOpenCountSet : SkillOpenPrice {};
struct PitcherSkillOpenCountSet : SkillOpenPrice {};

}  // namespace QuintaroTable

template <class T, int8_t T::*GroupId>
class SkillGroupTable : public ListDataBase<T> {
 public:
  List<Row<T>> GetGropSkills(int groupId) const { return this->All(GroupId, groupId); }
};

class BatterPlayerSkillOffenseGroupTable
    : public SkillGroupTable<QuintaroTable::BatterPlayerSkillOffenseGroup,
                             &QuintaroTable::BatterPlayerSkillOffenseGroup::BatterPlayerSkillOffenceGroupId> {};
class BatterPlayerSkillUtilityGroupTable
    : public SkillGroupTable<QuintaroTable::BatterPlayerSkillUtilityGroup,
                             &QuintaroTable::BatterPlayerSkillUtilityGroup::BatterPlyerSkillUtilityGroupId> {};
class PitcherPlayerSkillPitchingGroupTable
    : public SkillGroupTable<QuintaroTable::PitcherPlayerSkillPitchingGroup,
                             &QuintaroTable::PitcherPlayerSkillPitchingGroup::PitcherPlayerSkillPitchingGroupId> {};
class PitcherPlayerSkillBallGroupTable
    : public SkillGroupTable<QuintaroTable::PitcherPlayerSkillBallGroup,
                             &QuintaroTable::PitcherPlayerSkillBallGroup::PitcherPlayerSkillBallGroupId> {};

class SkillOpenCountSetTable : public ListDataBase<QuintaroTable::SkillOpenCountSet> {
 public:
  // Without a row it is more upgrades than any card has, so that the skill stays closed.
  int GetOpenCount(int rarity, int skillOpenCount) const {
    const Row<Record> row = First(&Record::Rarity, rarity, &Record::SkillOpenCount, skillOpenCount);
    return row ? row->OpenUpgradeCount : INT8_MAX;
  }
};

template <class T>
class SkillOpenPriceTable : public ListDataBase<T> {
 public:
  Row<T> GetData(int getClass, int rarity, int skillOpenCount) const {
    return this->First([&](const T& row) {
      return row.GetClass == getClass && row.Rarity == rarity && row.SkillOpenCount == skillOpenCount;
    });
  }
};

class BatterSkillOpenCountSetTable : public SkillOpenPriceTable<QuintaroTable::BatterSkillOpenCountSet> {};
class PitcherSkillOpenCountSetTable : public SkillOpenPriceTable<QuintaroTable::PitcherSkillOpenCountSet> {};
