// The achievements: counters with levels. What a league match adds is collected apart, for the battle server.
#pragma once

#include <vector>

#include "protocol/records/User.h"
#include "tables/economy/AchievementTables.h"

struct AchievementData {
  // May exceed 1.
  float GetProgressPer() const { return table ? float(achievement->Progress) / float(table->AchievementCount) : 0; }
  bool IsRewardGetAble() const { return table && achievement->Progress >= table->AchievementCount; }

  Ref<Zez::Achievement> achievement;
  Row<QuintaroTable::AchievementBasic> basic;
  Row<QuintaroTable::Achievement> table;  // Of its level; absent after the last.
};

struct UserAchievementsData {
  void InitData(const List<Ref<Zez::Achievement>>& achievements);
  void SetAchievement(const Ref<Zez::Achievement>& achievement);
  // For what is done in the lobby, until the server's next word.
  void AddProgress(Zez::AchievementType type, int add);
  bool IsExistReward() const;
  std::vector<Ref<AchievementData>> GetCategoryList(int categoryMain, int categorySub) const;

  // Only a league match counts.
  void AddProgress_Ingame(Zez::AchievementType type, int add);
  List<Ref<Zez::AchievementProgress>> GetInGameProgress() const;
  void ClearInGameProgress() { achievementIngame.Clear(); }

  Map<int, Ref<AchievementData>> achievementDatas;  // By basic id, which is the number of its type.
  Map<Zez::AchievementType, int> achievementIngame;
};
