// One slot of a truck. A tap opens a box that has arrived, and tells about any other.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class RewardBoxCoreUI;
class Sprite;
class TextWidthPosition;
class Texture;
struct UserRewardBox;

class RewardBoxUI : public Screen {
 public:
  // Absent for an empty slot, which shows a lock if its truck takes no boxes.
  void Setting(const Ref<UserRewardBox>& shown, bool truckIsLocked = false);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  Ref<RewardBoxCoreUI> CoreUI() const;
  Sequence Co_CountDown();
  void OnClickItem();

  Ref<SceneObject> Empty, EmptySlotLock, Locked, Processing, Openable;
  Ref<Label> Locked_Time, Locked_Class, Processing_Time, Processing_Gem;
  Ref<Texture> Locked_Texture, Processing_Texture, Openable_Texture;
  Ref<Sprite> BoxNameBack;
  Ref<TextWidthPosition> Processing_TimerIcon;

  Ref<UserRewardBox> box;
  Running countdown;
};
