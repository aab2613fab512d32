// What a stop of the trophy road sells, once, to whoever has reached it. Hidden at a stop that sells nothing.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class CommonItemUI;
class CurrencyUI;
class Label;
class TooltipButton;

namespace ZezGame {
struct TrophyRewardBuyRes;
struct TrophyRewardInfo;
}  // namespace ZezGame

class TrophyPayItemUI : public Screen {
 public:
  void Setting(const Ref<ZezGame::TrophyRewardInfo>& stop);

 private:
  void Fill(Layout& layout) override;

  void OnClickBuy();
  void ItemBuy();
  void RcvBuy(Ref<ZezGame::TrophyRewardBuyRes> answer);
  void RewardAni();

  Ref<CommonItemUI> itemUI;
  Ref<Label> itemCount;
  Ref<CurrencyUI> price;
  Ref<TooltipButton> tooltip;
  Ref<Animator> anim;

  Ref<ZezGame::TrophyRewardInfo> info;
};
