// An icon with a caption, and a mark for when something waits behind it:
//   <LobbyIconBtn name="btn_Ad" style="LobbyIcon" icon="CfIcon" caption="@MainLobby_FreeReward" click="OnClickAd"/>
#pragma once

#include "engine/scene/Screen.h"

class LobbyIconBtn : public Screen {
 public:
  void NewIconEnable(bool enable);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> sp_new;
};
