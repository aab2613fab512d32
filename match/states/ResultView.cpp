#include "match/states/ResultView.h"

#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/show/GameResultUI.h"

void ResultView::Start() {
  DefenceHud().SetPauseEnable(false);
  Open<GameResultUI>({.layer = UIPanelName::Default})->Setting();
  Hud().Dip();
  InGame().HidePlayers();
  InGame().TootaHide();
  Hud().TootaHide();
  InGame().PlayResultBgm();
}
