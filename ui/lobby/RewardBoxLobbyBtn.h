// The home page's way to the delivery trucks. So far it tells how many of their slots are taken.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class LobbyRightUI;

class RewardBoxLobbyBtn : public Screen {
 public:
  void Setting();
  void OnClickBtn();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  Ref<Label> rewardCount;
  Ref<LobbyRightUI> rightUI;
};
