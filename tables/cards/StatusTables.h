// The limits of stats, the bonus stats of a level, and what rerolling them costs.
#pragma once

#include "tables/CardEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

// The full scale of the stat bars.
struct BatterMaxStatus {
  int8_t Rarity{};
  int32_t PowerMax{};
  int32_t ContactMax{};
  int32_t AgilityMax{};
  int32_t DefenceMax{};
  int32_t ThrowingMax{};
  FIELDS(Rarity, PowerMax, ContactMax, AgilityMax, DefenceMax, ThrowingMax)
};

struct PitcherMaxStatus {
  int8_t Rarity{};
  int32_t ControlMax{};
  int32_t BallPowerMax{};
  int32_t BallVelocityMax{};
  int32_t BallAngleMax{};
  int32_t DefenceMax{};
  FIELDS(Rarity, ControlMax, BallPowerMax, BallVelocityMax, BallAngleMax, DefenceMax)
};

// Where a bonus point of a style falls, in fractions of 1. Its main stats name defence as BatterDefence.
struct BatterBonusStatusSelect {
  int8_t BatterStatusType{};
  float PowerProbability{};
  float ContactProbability{};
  float AgilityProbability{};
  float DefenceProbability{};
  float ThrowingProbability{};
  int8_t MainStat1{};
  int8_t MainStat2{};
  int8_t MainStat3{};
  FIELDS(BatterStatusType, PowerProbability, ContactProbability, AgilityProbability, DefenceProbability,
         ThrowingProbability, MainStat1, MainStat2, MainStat3)
};

// The same, with PitcherDefence.
struct PitcherBonusStatusSelect {
  int8_t PitcherStatusType{};
  float ControlProbability{};
  float BallPowerProbability{};
  float BallVelocityProbability{};
  float BallAngleProbability{};
  float DefenceProbability{};
  int8_t MainStat1{};
  int8_t MainStat2{};
  int8_t MainStat3{};
  FIELDS(PitcherStatusType, ControlProbability, BallPowerProbability, BallVelocityProbability, BallAngleProbability,
         DefenceProbability, MainStat1, MainStat2, MainStat3)
};

struct BonusStatusReset {
  int8_t Rarity{};
  int32_t BonusStatusRange{};  // the most bonus points that this price covers
  int16_t ItemType{};
  int32_t Value{};
  int16_t StatusResetTicket{};  // so many tickets pay instead
  FIELDS(Rarity, BonusStatusRange, ItemType, Value, StatusResetTicket)
};

struct StatusResetTicket {
  int32_t BasicId{};
  Text Resource;  // under Texture/CardThumbnail/
  int32_t NameId{};
  FIELDS(BasicId, Resource, NameId)
};

struct ResetCost {
  int8_t ResetType{};    // 1 a new nickname, 2 a new country
  int32_t ResetCount{};  // which change this is, from 1
  int8_t PriceType{};
  Decimal PriceValue;
  FIELDS(ResetType, ResetCount, PriceType, PriceValue)
};

}  // namespace QuintaroTable

template <class T>
class MaxStatusTable : public ListDataBase<T> {
 public:
  Row<T> GetMaxStatus(int rarity) const { return this->First(&T::Rarity, rarity); }
};

class BatterMaxStatusTable : public MaxStatusTable<QuintaroTable::BatterMaxStatus> {};
class PitcherMaxStatusTable : public MaxStatusTable<QuintaroTable::PitcherMaxStatus> {};

template <class T, int8_t T::*Style>
class BonusStatusSelectTable : public ListDataBase<T> {
 public:
  Row<T> GetData(int style) const { return this->First(Style, style); }

  // Whether it is a main stat of the style. A style without a row has none.
  bool IsStatusType(int style, StatusType stat) const {
    const Row<T> row = GetData(style);
    return row && (+stat == row->MainStat1 || +stat == row->MainStat2 || +stat == row->MainStat3);
  }
};

class BatterBonusStatusSelectTable
    : public BonusStatusSelectTable<QuintaroTable::BatterBonusStatusSelect,
                                    &QuintaroTable::BatterBonusStatusSelect::BatterStatusType> {};
class PitcherBonusStatusSelectTable
    : public BonusStatusSelectTable<QuintaroTable::PitcherBonusStatusSelect,
                                    &QuintaroTable::PitcherBonusStatusSelect::PitcherStatusType> {};

class BonusStatusResetTable : public ListDataBase<QuintaroTable::BonusStatusReset> {
 public:
  // The smallest range that covers so many bonus points.
  Row<Record> GetData(int rarity, int bonusPoints) const;
};

class ResetCostTable : public ListDataBase<QuintaroTable::ResetCost> {
 public:
  List<Row<Record>> GetResetList(int type) const { return All(&Record::ResetType, type); }
  // The row of the highest count prices every later change as well.
  Row<Record> GetResetData(int type, int count) const;

 private:
  static Row<Record> GetMaxCountData(const List<Row<Record>>& rows);
};
