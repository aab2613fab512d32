/*
 * Joins each achievement record with its two table rows and keeps the result under the basic id.
 * InitData rebuilds the map through SetAchievement, which also replaces a single entry.
 * AddProgress raises a record at once and notifies, while AddProgress_Ingame only sums in a second
 * map, which GetInGameProgress copies out and ClearInGameProgress empties.
 */
#include "model/progress/UserAchievementsData.h"

#include "model/account/AccountChange.h"
#include "model/match/GameManager.h"
#include "tables/TableManager.h"

void UserAchievementsData::InitData(const List<Ref<Zez::Achievement>>& achievements) {
  achievementDatas.Clear();
  for (const Ref<Zez::Achievement>& achievement : achievements) SetAchievement(achievement);
}

void UserAchievementsData::SetAchievement(const Ref<Zez::Achievement>& achievement) {
  const int basicId = achievement->BasicId;
  // The entry object stays and is overwritten in place, so a Ref taken earlier from
  // GetCategoryList shows the new record and rows too.
  if (!achievementDatas.Contains(basicId)) achievementDatas.Add(basicId, New<AchievementData>());
  *achievementDatas[basicId] = {achievement, Tables().achievementBasicTable[basicId],
                                Tables().achievementTable.FindData(basicId, achievement->Level)};
}

void UserAchievementsData::AddProgress(Zez::AchievementType type, int add) {
  const Ref<AchievementData> entry = achievementDatas.Find(+type);
  // Without a row for its level an achievement has no goal left, so nothing is added and nobody is
  // notified.
  if (!entry || !entry->table) return;
  // Nothing caps the sum: 8 of 10 and 3 more make 11, and IsRewardGetAble turns true.
  entry->achievement->Progress += add;
  (*accountChanged)(AccountChange::Achievements);
}

bool UserAchievementsData::IsExistReward() const {
  return std::ranges::any_of(achievementDatas.Values(), &AchievementData::IsRewardGetAble);
}

std::vector<Ref<AchievementData>> UserAchievementsData::GetCategoryList(int categoryMain, int categorySub) const {
  auto belongs = [=](const Ref<AchievementData>& entry) {
    return entry->basic->AchievementCategory1 == categoryMain && entry->basic->AchievementCategory2 == categorySub;
  };
  return achievementDatas.Values().FindAll(belongs).ToVector();
}

void UserAchievementsData::AddProgress_Ingame(Zez::AchievementType type, int add) {
  // One sum per type: with 2 held, adding 3 leaves a single entry of 5.
  if (GameManager::Instance()->IsLeagueMatch()) achievementIngame.Set(type, achievementIngame.Find(type) + add);
}

List<Ref<Zez::AchievementProgress>> UserAchievementsData::GetInGameProgress() const {
  // The list is a copy and the map stays filled, so a second call before ClearInGameProgress
  // reports the same amounts again.
  auto all = List<Ref<Zez::AchievementProgress>>::Empty();
  for (const auto& [type, added] : achievementIngame)
    all.Add(New<Zez::AchievementProgress>(Zez::AchievementProgress{type, added}));
  return all;
}
