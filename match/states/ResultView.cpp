#include "match/states/ResultView.h"

#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/show/GameResultUI.h"

void ResultView::Start() {
  Open<GameResultUI>({.layer = UIPanelName::Default})->Setting();
  ClearField();
}

void ResultView::ClearField() {
  DefenceHud().SetPauseEnable(false);
  InGame().EmptyTheField();
  InGame().TootaHide();
  Hud().TootaHide();
  InGame().PlayResultBgm();
}
