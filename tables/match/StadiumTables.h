// The stadiums, their playable variants, and the choice of a home.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct StadiumBasic {
  int16_t StadiumBasicId{};
  int32_t StaduimNameId{};
  int32_t ClassIdStadiumOpen{};
  Text StadiumIcon;  // "Thu_Stadium01" under Texture/StadiumImage/; the names of the other pictures are made from it
  Text StadiumBg;
  int32_t StadiumLocationTxtId{};
  int32_t StadiumInfoTxtId{};
  Text StadiumBgmResource;  // unread
  int32_t AreaSizeTextId{};
  Text LeftLength;  // the four are shown as they stand, with their unit
  Text CenterLength;
  Text RightLength;
  Text LongestLength;
  bool Enable{};
  FIELDS(StadiumBasicId, StaduimNameId, ClassIdStadiumOpen, StadiumIcon, StadiumBg, StadiumLocationTxtId,
         StadiumInfoTxtId, StadiumBgmResource, AreaSizeTextId, LeftLength, CenterLength, RightLength, LongestLength,
         Enable)
};

// What a match is played in: a stadium by day or by night.
struct StadiumResource {
  int16_t StadiumResourceId{};
  int16_t StadiumBasicId{};
  int16_t StadiumVariationType{};  // unread
  Text StadiumResourceName;        // the scene, whose fence is the object "FenceNode_" + this
  FIELDS(StadiumResourceId, StadiumBasicId, StadiumVariationType, StadiumResourceName)
};

struct HomeStadiumSet {
  int16_t HomeStadiumId{};  // the place in the chooser, from 1
  int16_t StadiumBasicId{};
  FIELDS(HomeStadiumId, StadiumBasicId)
};

// Unread.
struct ClassStadiumSelect {
  int32_t ClassId{};
  int16_t StadiumBasicId{};
  float SelectRatio{};
  FIELDS(ClassId, StadiumBasicId, SelectRatio)
};

}  // namespace QuintaroTable

class StadiumBasicTable : public ListDataBase<QuintaroTable::StadiumBasic> {
 public:
  Row<Record> GetDataFromBasicID(int basicId) const { return First(&Record::StadiumBasicId, basicId); }
};

class StadiumResourceTable : public ListDataBase<QuintaroTable::StadiumResource> {
 public:
  Row<Record> Get(int id) const { return First(&Record::StadiumResourceId, id); }
  // A stadium's first variant, and the stadium of a variant.
  Row<Record> GetFromBasicID(int basicId) const { return First(&Record::StadiumBasicId, basicId); }
  Row<QuintaroTable::StadiumBasic> GetBasic(int id) const;
};

class HomeStadiumSetTable : public ListDataBase<QuintaroTable::HomeStadiumSet> {
 public:
  // The stadium at a place of the chooser, from 1; 0 where there is none.
  int GetHomeStadiumBasicID(int place) const;
};
