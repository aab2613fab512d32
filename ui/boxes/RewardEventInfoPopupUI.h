// Tells of the event that raises the rewards of league games. It fills itself.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

class RewardEventInfoPopupUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { RewardEventSetting(); }

  void RewardEventSetting();

  Ref<Texture> rewardEventIcon;
  Ref<Label> rewardEventInfo, rewardEventRemainTime, rewardEventRemainCount;
  Ref<SceneObject> countBG, timerObject;
};
