// Not called by the game.
// A sample scene of the SDK: the Facebook friends who can be invited.
#pragma once

#include "services/scenes/SdkScene.h"
#include "services/social/GameServiceSocial.h"

class SceneFBInviteController : public SdkScene {
 private:
  void Fill(Layout& layout) override;
  void OnStart() override;

  void ShowFriends(GameServiceResult, GameServiceSocial::Players friends);
  void OnCloseButton();

  Ref<Template> friendPanel;
};
