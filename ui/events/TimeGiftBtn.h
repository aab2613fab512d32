// The home page's way to the timed gift, with the time until it is ready, and then until it is gone.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class TimeGiftBtn : public Screen {
 public:
  // Hides the button when there is no gift.
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  Sequence Co_Follow();
  void OnClickTimeGift();

  Ref<SceneObject> reward, rewardAble;
  Ref<Label> rewardTime, endTime;
  Running following;
};
