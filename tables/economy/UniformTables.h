// What players wear, and the stats that it adds: a uniform for the whole team, a costume for one card.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct Uniform {
  int32_t UniformBasicId{};
  int8_t UniformGrade{};    // 1 to 3
  int32_t UniformNameId{};  // also the team's name in a match
  Text UniformResource;     // in the names of its materials
  Text LogoResource;        // after Texture/TeamLogo/Icon_Club, and small with "_S"
  Text UniformIcon;         // in Texture/TeamLogo/
  Text BackNumberHome;      // with "_" and a digit in Player/BackNumber/
  Text BackNumberAway;
  ::Zez::ViewType ViewType{};
  FIELDS(UniformBasicId, UniformGrade, UniformNameId, UniformResource, LogoResource, UniformIcon, BackNumberHome,
         BackNumberAway, ViewType)
};

// Of two rows for one stat, the later one counts.
struct UniformStatus {
  int32_t UniformBasicId{};
  ::Zez::PositionType PositionType{};  // P or Batter, which only chooses the icon
  int8_t StatusType{};
  int8_t UpStatusValue{};
  FIELDS(UniformBasicId, PositionType, StatusType, UpStatusValue)
};

struct CostumeBasic {
  int32_t CostumeBasicId{};  // 0 stands for a card's own look, and has no row
  int32_t CostumeNameId{};
  int8_t CostumeGrade{};  // unread
  Text IconResource;      // in Texture/Costume/
  Text CostumeResource;   // the model of a card that is drawn as one body
  ::Zez::ItemType ItemType{};
  int32_t BasicId{};  // the card that it is made for
  int32_t CostumeStatusId{};
  int16_t UiPostion{};
  Text Unnamed9;  // these four are unread
  Text Unnamed10;
  Text Unnamed11;
  int8_t SaleType{};
  FIELDS(CostumeBasicId, CostumeNameId, CostumeGrade, IconResource, CostumeResource, ItemType, BasicId, CostumeStatusId,
         UiPostion, Unnamed9, Unnamed10, Unnamed11, SaleType)
};

// Rows for one stat add up.
struct CostumeStatus {
  int32_t CostumeStatusId{};
  int8_t StatusType{};
  int8_t Value{};
  FIELDS(CostumeStatusId, StatusType, Value)
};

}  // namespace QuintaroTable

class UniformTable : public ListDataBase<QuintaroTable::Uniform> {
 public:
  Row<Record> Get(int id) const { return First(&Record::UniformBasicId, id); }
};

class UniformStatusTable : public ListDataBase<QuintaroTable::UniformStatus> {
 public:
  List<Row<Record>> GetUniformStatList(int basicId) const { return All(&Record::UniformBasicId, basicId); }
  bool UniformBatterStatExist(int basicId) const { return HasStatFor(basicId, Zez::PositionType::Batter); }
  bool UniformPitcherStatExist(int basicId) const { return HasStatFor(basicId, Zez::PositionType::P); }

 private:
  bool HasStatFor(int basicId, Zez::PositionType side) const {
    return bool(First(&Record::UniformBasicId, basicId, &Record::PositionType, side));
  }
};

class CostumeBasicTable : public ListDataBase<QuintaroTable::CostumeBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::CostumeBasicId, basicId); }
  List<Row<Record>> GetPlayerCostumeList(int playerBasicId) const { return All(&Record::BasicId, playerBasicId); }
};

class CostumeStatusTable : public ListDataBase<QuintaroTable::CostumeStatus> {
 public:
  List<Row<Record>> GetData(int statusId) const { return All(&Record::CostumeStatusId, statusId); }
};
