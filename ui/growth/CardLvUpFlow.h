// The show for a card's new level, and for what that level opens.
#pragma once

#include "ui/growth/GrowthFlow.h"

class GrowthGains;

class CardLvUpFlow : public GrowthFlow {
 private:
  void Fill(Layout& layout) override;
  void Present() override;

  Ref<Label> lb_Lv;
  Ref<GrowthGains> descList;
};
