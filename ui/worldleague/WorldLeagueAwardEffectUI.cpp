/*
 * Hands each award of a finished season to its own panel, and leads on to the reward screen. The
 * answer is kept in res, because OnClickNext passes it on.
 */
#include "ui/worldleague/WorldLeagueAwardEffectUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "ui/worldleague/WorldLeagueAwardEffectPlayer.h"
#include "ui/worldleague/WorldLeagueRewardUI.h"

SCREEN(WorldLeagueAwardEffectUI, Screen, WIDGETS(players) EVENTS(OnClickNext, OnClickAwardInfo))
SCREEN_PATH(WorldLeagueAwardEffectUI, "UI/Prefabs/worldleague/WorldLeagueAwards")

void WorldLeagueAwardEffectUI::Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& answer) {
  res = answer;
  nextAbleTime.SetTime(TimeSpan::FromSeconds(1));
  // The smaller count wins: 4 awards for 5 panels fill 4, and no index runs past either list.
  for (int i = 0; i < std::min<int>(std::ssize(players), res->AwardPlayers.Count()); ++i) {
    players[i]->Setting(*res->AwardPlayers[i]);
  }
}

void WorldLeagueAwardEffectUI::OnClickNext() {
  // Taps in the first second after Setting are dropped without a sound.
  if (!nextAbleTime.NoTime()) return;
  object->Destroy();  // First, or a result that cannot be shown would leave no way on.
  Open<WorldLeagueRewardUI>({.back = BackKeyAction::OnlyBackDestroy})->Setting(res);
  AudioManager::Instance()->PlayUIConfirmClk();
}

void WorldLeagueAwardEffectUI::OnClickAwardInfo() {
  Open({.path = "UI/Prefabs/worldleague/WorldLeagueLeadPopupUI"});
  AudioManager::Instance()->PlayUINormalClk();
}
