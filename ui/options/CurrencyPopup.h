// The wallet, split into what was bought and what was earned. Players in Japan must be able to see that.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class CurrencyPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Label> lb_ChargeGem, lb_FreeGem, lb_ChargeGold, lb_FreeGold;
};
