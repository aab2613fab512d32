// The achievements, some of them waiting to be claimed.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/rules/Deeds.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "protocol/economy/RewardMessages.h"
#include "samples/Stage.h"
#include "tables/TableManager.h"
#include "ui/profile/AchievementPop.h"

namespace {

// Some levels of each kind are paid, and every third waits to be claimed.
void AchieveThisAndThat(LocalServer::Call& call) {
  UserAchievementsData& achievements = *UserData::Instance()->userAchievements;
  int kinds = 0;
  for (const auto& [id, entry] : achievements.achievementDatas) {
    // Runs from 0 to 5 and starts again. Kind 3 has 3 paid and one waiting, so levels 1 to 4 are
    // reported and the first three claimed; kind 4 has 4 paid and none waiting.
    const int paid = kinds % 6;
    const bool waits = kinds++ % 3 == 0;
    ZezGame::AchievementRewardGetReq claim;
    claim.AchievementType = Zez::AchievementType(id);
    for (int level = 1; level <= paid + waits; ++level) {
      const auto row = Tables().achievementTable.FindData(id, level);
      // A kind with fewer levels ends early, and may then have none waiting.
      if (!row) break;
      Report(call, claim.AchievementType, row->AchievementCount);
      // Claimed right after its own report, before the next level is reached.
      if (level <= paid) call.Ask(claim);
    }
  }
  // The claims changed only the server's side, so the client's list and wallet are brought up to
  // date. This waits for the end of the loop, which walks the very list being renewed.
  achievements.InitData(call.Ask<ZezGame::AchievementInfoGetReq>()->Achievements);
  UserData::Instance()->money->UpdateMoney(New<Zez::Money>(*call.account->Wallet));
}

void OpenAchievements(AchievementPop::E_LEFT_TAP tap) {
  Stage::OnServer(Stage::StartInLobby(), AchieveThisAndThat);
  Open<AchievementPop>()->SetTap(tap);
}

}  // namespace

SAMPLE(AchievementPop) { OpenAchievements(AchievementPop::E_LEFT_TAP::CRESTMARK); }
SAMPLE(ChallengeAchievements) { OpenAchievements(AchievementPop::E_LEFT_TAP::CHALLENGE); }
SAMPLE(TeamAchievements) { OpenAchievements(AchievementPop::E_LEFT_TAP::TEAMMANAGE); }
