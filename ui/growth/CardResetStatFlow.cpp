/*
 * Shows the stats before and after the bonus points were dealt out anew, with their total and the
 * player's style. PitcherInfoClk flips between the two pages, and ShowPitcherInfo keeps the flag,
 * the pages and their icons in step.
 */
#include "ui/growth/CardResetStatFlow.h"

#include "app/common/Cards.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/growth/CardStats.h"

SCREEN(CardResetStatFlow, GrowthFlow,
  WIDGETS(lb_PlayerStyle, lb_Bonus, btn_PitcherInfo, statPage, pitchPage, statIcon, pitchIcon)
  EVENTS(PitcherInfoClk))
SCREEN_PATH(CardResetStatFlow, "UI/Prefabs/growth/Redistribution")

void CardResetStatFlow::Present() {
  lb_PlayerStyle->text = SysMessageTableHelper::GetStyleType(*upPlayer);
  lb_Bonus->text = ToText(BonusPointsIn(*upPlayer));
  StatList()->SetResetStats(*upPlayer, *beforePlayer);
  btn_PitcherInfo->SetActive(upPlayer->IsPitcher());
  // Runs for batters too: their button is hidden, so they could not leave the pitch page if the
  // layout had it active.
  ShowPitcherInfo(false);
}

void CardResetStatFlow::PitcherInfoClk() {
  AudioManager::Instance()->PlayUINormalClk();
  ShowPitcherInfo(!showsPitches);
}

void CardResetStatFlow::ShowPitcherInfo(bool pitches) {
  showsPitches = pitches;
  statPage->SetActive(!pitches);
  statIcon->SetActive(!pitches);
  pitchPage->SetActive(pitches);
  pitchIcon->SetActive(pitches);
}
