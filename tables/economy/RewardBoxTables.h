// The kinds of reward box. What a box holds comes from the server; screens read only RewardBoxBasic.
#pragma once

#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct RewardBox {
  FIELDS()
};

struct RewardBoxBasic {
  int32_t RewardBoxBasicId{};
  Text BoxResource;  // in Texture/3DBox/, and with "_L" in Texture/Box/
  int32_t BoxNameId{};
  ::Zez::BoxType BoxType{};
  int32_t OpenCoolTime{};  // seconds
  int32_t OpenGem{};       // for skipping all of that time
  Text Nameplate;          // the sprite behind a locked box's name, if any
  FIELDS(RewardBoxBasicId, BoxResource, BoxNameId, BoxType, OpenCoolTime, OpenGem, Nameplate)
};

struct RewardBoxClassRatio {
  FIELDS()
};

struct RewardBoxItem {
  FIELDS()
};

struct RewardBoxSlot {  // unread
  Zez::RewardBoxSlotStep SlotStep{};
  int8_t SlotMax{};
  ::Zez::ItemType ItemType{};
  int32_t ItemCount{};
  FIELDS(SlotStep, SlotMax, ItemType, ItemCount)
};

struct RewardBoxStarPiece {
  FIELDS()
};

struct QuickDeliveryTicket {
  int32_t BasicId{};
  Text Resource;
  int32_t NameId{};
  FIELDS(BasicId, Resource, NameId)
};

}  // namespace QuintaroTable

class RewardBoxBasicTable : public ListDataBase<QuintaroTable::RewardBoxBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::RewardBoxBasicId, basicId); }
  // The box that the league's stars fill.
  Row<Record> GetCrestmakrBox() const { return First(&Record::BoxType, Zez::BoxType::CrestmarkStar); }
};

namespace RewardBoxEx {

inline constexpr int SlotsPerRow = 5;
inline constexpr int StarsPerBox = 20, StarBoxesPerPeriod = 2;

// The share of OpenGem for the time that is left, rounded up.
int GemsToOpen(const QuintaroTable::RewardBoxBasic& box, TimeSpan left);
int GemsForSecondRow(int checkInsLacking);

// Whether the grade in the weekly league adds to what is in it. Not without a row.
bool HasLeagueBonus(Row<QuintaroTable::RewardBoxBasic> box);

// The name of a box's picture in Texture/Box/; just "_L" without a row.
std::string GetBox2DName(Row<QuintaroTable::RewardBoxBasic> box);

}  // namespace RewardBoxEx
