// The delivery trucks with the boxes on them, and the express tickets that the player holds.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class ProgressBar;
class RewardBoxCoreUI;
class TooltipButton;

class RewardBoxesPopupUI : public Screen {
 public:
  // The first time on a phone, it also explains express tickets.
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  void UpdateUI();
  void SetQuickDeliverGauge();

  std::vector<Ref<RewardBoxCoreUI>> coreUI;
  Ref<ProgressBar> quickDeliverGauge;
  Ref<Label> quickDeliverCount;
  Ref<TooltipButton> quickDeliverTooltip;
};
