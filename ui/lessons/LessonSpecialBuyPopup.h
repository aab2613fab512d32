// Sells a ticket for a master class, some of which may be bought in a day.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class UIColorChanger;

namespace ZezGame {
struct LessonSpecialTicketBuyRes;
}

class LessonSpecialBuyPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(); }

  void Setting();
  Sequence Proc();
  void OnClickBuy();
  void RcvBuy(Ref<ZezGame::LessonSpecialTicketBuyRes> answer);

  Ref<Label> buyCount;
  Ref<CurrencyDcUI> buyBtn;
  Ref<UIColorChanger> buyTint;
};
