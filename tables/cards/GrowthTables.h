// How a card grows: experience, upgrades, stars, and what opens on the way.
#pragma once

#include "tables/CardEnums.h"
#include "tables/Table.h"

ENUM(E_CONTENTS_OPEN_TYPE, int32_t, NONE, PROMOTE, RESET, ABILITYSKILL, OFFENSESKILL, UTILITYSKILL, PITCHINGSKILL,
     BALLCONTROLLSKILL, MAX)
ENUM(XpGetType, int32_t, None, PlayerXpGet_KX_Win, PlayerXpGet_KX_Dlaw, PlayerXpGet_KX_Defeat,
     PlayerXpGet_KX_ingameBatterbox, PlayerXpGet_KX_ingameMound, End)

namespace QuintaroTable {

struct PlayerXp {
  int8_t Rarity{};
  int16_t XpGauge{};  // the XP that earns one more copy of the card
  FIELDS(Rarity, XpGauge)
};

// What one card gives when it is fed to another.
struct PlayerXpFill {
  int8_t TargetRarity{};
  int8_t MaterialRarity{};
  int32_t Xp{};
  FIELDS(TargetRarity, MaterialRarity, Xp)
};

struct PlayerXpFillCost {
  int8_t TargetRarity{};
  int16_t Gold{};  // for each card that is fed
  FIELDS(TargetRarity, Gold)
};

// Unread.
struct PlayerXpGet {
  int8_t XpGetType{};
  FIELDS(XpGetType)
};

// The promotion that reaches a star grade. Clovers raise its chance from Min to Max, both fractions of 1.
struct Promote {
  int8_t Rarity{};
  int8_t StarGrade{};
  int16_t ItemType{};
  int32_t ItemCount{};
  int32_t PieceCount{};
  float ProbabilityMin{};
  float ProbabilityMax{};
  int16_t BonusStatus{};  // a running total
  FIELDS(Rarity, StarGrade, ItemType, ItemCount, PieceCount, ProbabilityMin, ProbabilityMax, BonusStatus)
};

// The upgrade that reaches a step, with chances like those of a promotion.
struct Upgrade {
  int8_t Rarity{};
  int8_t UpgradeStep{};
  int8_t CardLv{};  // the level that it needs
  int16_t ItemType{};
  int32_t ItemCount{};
  float ProbabilityMin{};
  float ProbabilityMax{};
  FIELDS(Rarity, UpgradeStep, CardLv, ItemType, ItemCount, ProbabilityMin, ProbabilityMax)
};

struct StarPiece {
  int32_t BasicId{};
  Text Resource;  // under Texture/puzzle/
  int32_t NameId{};
  int8_t PositionType{};
  int8_t StarGrade{};  // the grade that it promotes to
  int8_t Rarity{};
  FIELDS(BasicId, Resource, NameId, PositionType, StarGrade, Rarity)
};

struct ContentsOpen {
  int8_t ContentsOpenType{};  // E_CONTENTS_OPEN_TYPE
  int8_t Rarity{};
  int8_t ConditionLevel{};  // opens the skills
  int8_t UpgradStep{};      // opens PROMOTE and RESET
  FIELDS(ContentsOpenType, Rarity, ConditionLevel, UpgradStep)
};

}  // namespace QuintaroTable

// The chance of an upgrade or a promotion, in percent. In single precision, as players see it.
class CloverChance {
 public:
  CloverChance() = default;  // Certain.
  template <class Attempt>
  explicit CloverChance(const Attempt& row) : lowest(row.ProbabilityMin * 100), highest(row.ProbabilityMax * 100) {}

  float With(int clovers) const;
  // More would be wasted.
  int MostClovers() const;
  // From 0 to 1, between the lowest chance and the highest; and back again.
  float ShareOf(int clovers) const;
  int CloversAt(float share) const;

 private:
  float lowest = 100, highest = 100;
};

// These three have a row for every rarity.
class PlayerXpTable : public ListDataBase<QuintaroTable::PlayerXp> {
 public:
  int GetMaxXP(int rarity) const { return First(&Record::Rarity, rarity)->XpGauge; }
};

class PlayerXpFillTable : public ListDataBase<QuintaroTable::PlayerXpFill> {
 public:
  int FillXp(Rarity target, Rarity material) const {
    return First(&Record::TargetRarity, target, &Record::MaterialRarity, material)->Xp;
  }
};

class PlayerXpFillCostTable : public ListDataBase<QuintaroTable::PlayerXpFillCost> {
 public:
  int GetCost(int rarity) const { return First(&Record::TargetRarity, rarity)->Gold; }
};

class PromoteTable : public ListDataBase<QuintaroTable::Promote> {
 public:
  // Absent above the highest grade.
  Row<Record> GetData(int rarity, int starGrade) const {
    return First(&Record::Rarity, rarity, &Record::StarGrade, starGrade);
  }
};

class UpgradeTable : public ListDataBase<QuintaroTable::Upgrade> {
 public:
  // The step that this card level opens, if any.
  Row<Record> GetUpgrade(int rarity, int level) const { return First(&Record::Rarity, rarity, &Record::CardLv, level); }
  // The first at or above the step.
  Row<Record> GetUpgradeStep(int rarity, int step) const;
  Row<Record> GetLastUpgrade(int rarity) const;
};

class StarPieceTable : public DictionaryDataBase<QuintaroTable::StarPiece, int32_t> {
 public:
  Row<Record> GetStarPiece(PositionType position, int grade) const {
    return First(&Record::PositionType, position, &Record::StarGrade, grade);
  }
};

class ContentsOpenTable : public ListDataBase<QuintaroTable::ContentsOpen> {
 public:
  // A pair without a row is logged, and reads 0.
  int GetContentsOpenLv(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const;
  int GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const;

 private:
  Row<Record> FindOrLog(E_CONTENTS_OPEN_TYPE type, Rarity rarity) const;
};
