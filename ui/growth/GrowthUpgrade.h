// The hub's page for a card that needs an upgrade before its next level.
#pragma once

#include "ui/growth/GrowthPage.h"

class CloverSelector;
class CurrencyUI;
class GrowthGains;
class Label;

namespace ZezGame {
struct PlayerUpgradeRes;
}

class GrowthUpgrade : public GrowthPage {
 private:
  void Fill(Layout& layout) override;

  void UpdateUI() override;
  void UpgradeClk();
  void RcvUpgrade(Ref<ZezGame::PlayerUpgradeRes> answer);

  Ref<Label> lb_Now, lb_Next;
  Ref<GrowthGains> descList;
  Ref<CloverSelector> clovers;
  Ref<CurrencyUI> price;
  Ref<SceneObject> btnMaskObj;
};
