// The home page's way to the delivery trucks, which tells at a glance how things stand there.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;
class LobbyRightUI;

class RewardBoxLobbyBtn : public Screen {
 public:
  void Setting();
  void OnClickBtn();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  Ref<SceneObject> redPoint, deliveryUnlock, deliveryComplete, boxComplete, deliveryCover, emptyBox, existBox;
  Ref<SceneObject> timeObject;
  Ref<Label> rewardCount, remainTime;
  Ref<Animator> truckAni;
  Ref<LobbyRightUI> rightUI;

  Running countdown;
};
