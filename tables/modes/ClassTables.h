// The ladder of trophy classes, the trophy road and user levels. Screens read only the first.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct Class {
  int32_t ClassId{};        // a Zez::UserClass
  int32_t ClassNumberId{};  // a text, whose name goes into analytics
  int32_t ClassNameId{};
  Text ClassResource;  // in Texture/LeagueEmblem/, like the group's
  int16_t ClassGroup{};
  Text ClassGroupResource;
  int32_t ClassGroupNameId{};
  Text ClassNumber;
  int32_t ClassOpenTrophy{};
  int16_t WinTrophy{};
  int16_t DefeatTrophy{};  // lost, so not negative
  int32_t WinGold{};
  int32_t DefeatGold{};
  int32_t RewardBoxBasicId1{};
  int32_t RewardBoxBasicId2{};
  int32_t RewardBoxBasicId3{};
  int32_t RewardBoxBasicId4{};
  int32_t RewardBoxBasicId5{};
  int32_t QuickDeliveryTicketDayMax{};
  int32_t QuickDeliveryTicketMaxHold{};
  bool Uienable{};  // else it is "coming soon"
  FIELDS(ClassId, ClassNumberId, ClassNameId, ClassResource, ClassGroup, ClassGroupResource, ClassGroupNameId,
         ClassNumber, ClassOpenTrophy, WinTrophy, DefeatTrophy, WinGold, DefeatGold, RewardBoxBasicId1,
         RewardBoxBasicId2, RewardBoxBasicId3, RewardBoxBasicId4, RewardBoxBasicId5, QuickDeliveryTicketDayMax,
         QuickDeliveryTicketMaxHold, Uienable)
};

struct RewardTrophy {
  int32_t TrophyCount{};
  int32_t ClassId{};
  ::Zez::ItemType ItemType{};
  int32_t RewardId{};
  Zez::ItemType SaleItemType{};
  int32_t SaleBasicId{};
  FIELDS(TrophyCount, ClassId, ItemType, RewardId, SaleItemType, SaleBasicId)
};

struct UserLv {  // unread
  int16_t UserLevel{};
  int32_t UserExp{};
  FIELDS(UserLevel, UserExp)
};

struct UserLvReward {
  FIELDS()
};

}  // namespace QuintaroTable

class ClassTable : public ListDataBase<QuintaroTable::Class> {
 public:
  Row<Record> Get(int id) const { return First(&Record::ClassId, id); }
};

class RewardTrophyTable : public ListDataBase<QuintaroTable::RewardTrophy> {
 public:
  Row<Record> Get(int trophyCount) const { return First(&Record::TrophyCount, trophyCount); }
};
