/*
 * Shows the result of a finished survival event: best winning streak, rank and rewards. TellEnd
 * reads the answer that the lobby controller holds, so that answer must be there before the call,
 * and opens the popup only if it says the event has ended.
 */
#include "ui/survival/SuperSurvivalRankEndUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/SysMessageTableHelper.h"

SCREEN(SuperSurvivalRankEndUI, SeasonResultUI, WIDGETS(Win))
SCREEN_PATH(SuperSurvivalRankEndUI, "UI/Prefabs/survival/SuperSurvivalResult")

void SuperSurvivalRankEndUI::TellEnd() {
  ZezGame::SuperSurvivalEndCheckRes& end = *LobbyController::Instance()->superSurvivalEndCheckRes;
  if (end.IsEnded) {
    // Cleared in the lobby's own copy, which is held by reference, so the next call finds nothing
    // to tell.
    end.IsEnded = false;
    Open<SuperSurvivalRankEndUI>()->Setting(end);
  }
}

void SuperSurvivalRankEndUI::Setting(const ZezGame::SuperSurvivalEndCheckRes& data) {
  Win->text = ToText(data.ContinuousWinBest);
  lb_currentRank->text = SysMessageTableHelper::GetRanking(data.Rank);
  ShowRewards(data.RewardItems);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_SuperSurvival_RankingReward");
}
