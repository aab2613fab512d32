#include "match/hud/buttons/MatchButtons.h"

#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/rules/InGameRule.h"

SCREEN(InGamePauseBtn, Screen, EVENTS(OnClickPause))
SCREEN(IngameAutoBtn, Screen, WIDGETS(onObj, offObj, activeObj) EVENTS(OnClickAuto))

bool InGamePauseBtn::OnBackKey() {
  OnClickPause();
  return true;
}

void InGamePauseBtn::OnPause(bool paused) {
  if (!paused && UIManager::Instance()->GetPopupCount() == 0) OnClickPause();
}

void InGamePauseBtn::OnClickPause() { InGame().Rule->AskToGiveUp(); }

void IngameAutoBtn::Show(bool active) {
  object->SetActive(active);
  if (active) Refresh();
}

void IngameAutoBtn::OnClickAuto() {
  InGame().UserAutoClk = !InGame().UserAutoClk;
  Refresh();
}

void IngameAutoBtn::Refresh() {
  onObj->SetActive(InGame().UserAutoClk);
  offObj->SetActive(!InGame().UserAutoClk);
  activeObj->SetActive(Game().IsUserAutoPlay);
}
