// Sells a new run to who has lost one.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class SuperSurvivalUI;

namespace ZezGame {
struct SuperSurvivalRetryRes;
}

class SuperSurvivalRetryPopupUI : public Screen {
 public:
  // The panel that shows the run.
  void Setting(Ref<SuperSurvivalUI> panel);

 private:
  void Fill(Layout& layout) override;

  void OnClickRetry();
  void RcvRetry(Ref<ZezGame::SuperSurvivalRetryRes> answer);

  Ref<Label> bestWin;
  Ref<CurrencyDcUI> btnRetry;
  Ref<SuperSurvivalUI> ui;
};
