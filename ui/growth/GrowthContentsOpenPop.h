// Pages that explain the ways in which cards grow, and when each opens.
#pragma once

#include <array>

#include "ui/lobby/ModeScrollIPageUI.h"

class Label;

class GrowthContentsOpenPop : public ModeScrollIPageUI {
 public:
  void SetPop();

 private:
  void Fill(Layout& layout) override;
  void OnClick(int) override {}
  bool IsLock(int) override { return false; }

  void SetPage(int idx);

  Ref<Label> lb_title, lb_starValue, lb_resetValue;
  std::array<Ref<Label>, 5> lb_abilityValues, lb_skillValues;  // By rarity.
  std::array<Ref<Sprite>, 6> sp_PagePointArr;
};
