// The season pass: a ladder of tiers with a free and a premium prize each, and the way to the next tier.
#pragma once

#include <vector>

#include "ui/lobby/LobbyBaseUI.h"

class Grid;
class Label;
class ProgressBar;
class ScrollView;
class Sprite;
class SuperPassRewardUI;
class Template;
class TextWidthPosition;
class Texture;
class TooltipButton;

class SuperPassPage : public LobbyBaseUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnFrame() override { MoveBtnUpdate(); }

  void UpdateUI();
  void ListBaseUISet();
  void ShowProgress();
  void ShowTimeLeft();
  void MoveBtnUpdate();
  void ScrollToCurrentTier();

  void OnClickMove();
  void OnClickBack();
  void OnClickBuy();
  void OnClickToolTip();

  Ref<SceneObject> btn_Buy, btn_Left, btn_Right, specialIconTrans, tierFullObj;
  Ref<Label> lb_Stamp, lb_BarCount, lb_Tier, lb_TierFull, lb_RemainTime;
  Ref<Texture> tx_PassLogo, tx_LeftLogo, tx_RightLogo;
  Ref<ProgressBar> sp_Bar;
  Ref<TooltipButton> tierTipBtn;
  Ref<TextWidthPosition> twTime;
  Ref<ScrollView> scrollView;
  Ref<SceneObject> track;  // The tiers and the line through them. Its origin belongs at the left edge of the view.
  Ref<Grid> grid;
  Ref<Template> rewardResObj;
  Ref<Sprite> sp_scrollBar, sp_scrollBarBack;
  float buyRoom = 40;  // By which the premium track's icon makes room for the button below it.

  std::vector<Ref<SuperPassRewardUI>> rewardList;
  Running timeCo;
};
