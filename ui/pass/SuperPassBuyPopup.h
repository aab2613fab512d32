// What the premium half of the season pass brings, and its price.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class Texture;

namespace ZezGame {
struct ShopSuperPassGoodsBuyRes;
}

class SuperPassBuyPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickInfo();
  void OnClickBuy();
  void RcvBuy(Ref<ZezGame::ShopSuperPassGoodsBuyRes> answer);

  Ref<Texture> tx_Logo;
  Ref<Label> lb_StampValue;
  std::vector<Ref<Texture>> tx_Benefits;  // In the order of SuperPassBenefitType, from Reward.
  std::vector<Ref<Label>> lb_Infos;
  Ref<CurrencyDcUI> currency;
};
