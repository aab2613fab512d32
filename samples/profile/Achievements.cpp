// The achievements, some of them waiting to be claimed.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "samples/Stage.h"
#include "tables/TableManager.h"
#include "ui/profile/AchievementPop.h"

namespace {

// Each kind is further than the one before, up to one beyond its last level.
void OpenAchievements(AchievementPop::E_LEFT_TAP tap) {
  Stage::StartInLobby();
  UserAchievementsData& achievements = *UserData::Instance()->userAchievements;
  int step = 0;
  for (const auto& [id, entry] : achievements.achievementDatas) {
    const auto record = New<Zez::Achievement>(*entry->achievement);
    record->Level = static_cast<int8_t>(step % 6 + 1);
    if (const auto row = Tables().achievementTable.FindData(id, record->Level)) {
      record->Progress = row->AchievementCount * (step % 5) / 3;
    }
    achievements.SetAchievement(record);
    ++step;
  }
  Open<AchievementPop>()->SetTap(tap);
}

}  // namespace

SAMPLE(AchievementPop) { OpenAchievements(AchievementPop::E_LEFT_TAP::CRESTMARK); }
SAMPLE(ChallengeAchievements) { OpenAchievements(AchievementPop::E_LEFT_TAP::CHALLENGE); }
SAMPLE(TeamAchievements) { OpenAchievements(AchievementPop::E_LEFT_TAP::TEAMMANAGE); }
