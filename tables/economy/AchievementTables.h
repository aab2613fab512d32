// The achievements and their levels.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct AchievementBasic {
  int32_t AchievementBasicId{};   // a Zez::AchievementType
  int8_t AchievementCategory1{};  // the list, from 1
  int8_t AchievementCategory2{};  // the tab of the second list, from 1, else 0
  int32_t AchievementName{};
  int32_t AchievementDesc{};
  bool Enable{};
  FIELDS(AchievementBasicId, AchievementCategory1, AchievementCategory2, AchievementName, AchievementDesc, Enable)
};

struct Achievement {
  int32_t AchievementId{};
  int32_t AchievementBasicId{};
  int8_t AchievementLv{};
  int32_t AchievementCount{};      // the progress that completes the level
  Zez::ItemType RewardItemType{};  // always with the basic id 1
  int16_t RewardCount{};
  bool Enable{};
  FIELDS(AchievementId, AchievementBasicId, AchievementLv, AchievementCount, RewardItemType, RewardCount, Enable)
};

}  // namespace QuintaroTable

class AchievementTable : public DictionaryDataBase<QuintaroTable::Achievement, int32_t> {
 public:
  // Absent above the last level: the achievement is finished.
  Row<Record> FindData(int basicId, int level) const {
    return First(&Record::AchievementBasicId, basicId, &Record::AchievementLv, level);
  }
};
