// A row of the achievements: in progress, to be claimed, or cleared with its last level.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CommonItemUI;
class Label;
class ProgressBar;
class TweenScale;
struct AchievementData;

class AchievementItemUI : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  void ShowLevel(const AchievementData& data);
  void ShowCleared();
  void SetClaimable(bool claimable);
  void RewardClk() { ItemClk(); }

  Ref<Label> lb_Lv, lb_Desc1, lb_Desc2, lb_Progress, lb_RewardCount;
  Ref<ProgressBar> gaugeSlider;
  Ref<SceneObject> maxBarObj, clearObj, getAbleObj;
  Ref<CommonItemUI> itemUI;
  Ref<TweenScale> pulse;  // Of the reward.
};
