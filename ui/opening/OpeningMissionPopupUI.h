// Spring Camp's list: a row for each drill, and the prize for all of them.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/modes/BeginnerMessages.h"

class Button;
class CommonItemUI;
class Label;
class OpeningMissionItemUI;
class ProgressBar;
class TooltipButton;

class OpeningMissionPopupUI : public Screen {
 public:
  void Setting();
  // Asks for the reward of a drill, or for the prize, if it is due.
  void Claim(int missionId);

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;

  void ShowProgress();
  void ShowPrize();
  void OnClickAllClear() { Claim(allClearMission->MissionId); }
  void RcvReward(Ref<ZezGame::OpeningMissionRewardReq> request, Ref<ZezGame::OpeningMissionRewardRes> answer);
  Sequence ResettingUI(Ref<OpeningMissionItemUI> row);

  std::vector<Ref<OpeningMissionItemUI>> items;
  Ref<ProgressBar> slider;
  Ref<Label> sliderLabel;
  Ref<SceneObject> maxGauge;
  Ref<CommonItemUI> allclearReward;
  Ref<Button> allclearRewardBtn;
  Ref<TooltipButton> allclearTooltip;

  Ref<Zez::OpeningMissionData> allClearMission;
};
