// One drill in Spring Camp's list: locked, to be played, with a reward to claim, or stamped.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "protocol/records/User.h"

class Animator;
class CommonItemUI;
class Label;
class OpeningMissionPopupUI;
class Sprite;

class OpeningMissionItemUI : public Screen {
 public:
  void Setting(const Ref<Zez::OpeningMissionData>& mission, const Ref<OpeningMissionPopupUI>& list);
  void HideRewardButton() { btnReward->Hide(); }
  void Stamp();

  Ref<Zez::OpeningMissionData> data;

 private:
  void Fill(Layout& layout) override;

  void OnClickPlay();
  void OnClickReward();

  Ref<SceneObject> btnPlay, btnReward, mask;
  Ref<Animator> clear;
  Ref<Sprite> missionType, missionTypeBg;
  Ref<Label> title, desc;
  std::array<Ref<CommonItemUI>, 2> rewards;

  Ref<OpeningMissionPopupUI> ui;
};
