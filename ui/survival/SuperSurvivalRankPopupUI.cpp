/*
 * Shows the ranking of a survival event from the server's answer, with the player's own line, the
 * time left and a way to the rewards. Setting keeps the answer, because the reward button passes
 * it on later; it must therefore run before the button can be used.
 */
#include "ui/survival/SuperSurvivalRankPopupUI.h"

#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/progress/SuperSurvivalData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/ranking/RankListUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

namespace {

// Builds the player's line from the local account data. Fields not named here, such as a rank,
// keep their defaults.
Ref<Zez::SuperSurvivalRankInfo> LineWithoutARank() {
  const UserData& user = *UserData::Instance();
  return New<Zez::SuperSurvivalRankInfo>(
      Zez::SuperSurvivalRankInfo{.Suid = user.Suid,
                                 .Nickname = user.NickName,
                                 .Country = user.Country,
                                 .PhotoUrl = user.PhotoUrl,
                                 .IsNationalPlayer = user.rankingInfo->IsNationPlayer(),
                                 .WinningBreak = user.superSurvivalData->Info->WinningBreak});
}

}  // namespace

SCREEN(SuperSurvivalRankPopupUI, Screen, WIDGETS(list, Empty, remainTime) EVENTS(OnClickReward))
SCREEN_PATH(SuperSurvivalRankPopupUI, "UI/Prefabs/survival/SuperSurvivalRanking")

void SuperSurvivalRankPopupUI::Setting(Ref<ZezGame::SuperSurvivalRankGetRes> answer) {
  res = answer;
  // Put into the answer itself, so the list finds a line for the player even when the server sent
  // none.
  if (!res->MyRank) res->MyRank = LineWithoutARank();
  // Judged by the top ranks alone; the player's own line doesn't count.
  Empty->SetActive(res->TopRanks.empty());
  list->UpdateUI(*res);
  Start(Common::Co_RemainTime(remainTime, UserData::Instance()->superSurvivalData->EndRemainTime,
                              SysMessageType::Common_RemainTime));
}

void SuperSurvivalRankPopupUI::OnClickReward() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<RankingRewardListPopup>()->SetSurvivalRewards(*res);
}
