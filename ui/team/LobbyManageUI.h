// The team's page: tabs for the batters, the pitchers, every card there is, and the uniforms.
#pragma once

#include "engine/scene/Screen.h"

class CustomToggleTap;
class Label;

class LobbyManageUI : public Screen {
 private:
  enum class E_TAP { HITTER, PITCHER, ALLPLAYER, UNIFORM };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnHide() override;

  void OnClickTap(int index);
  void OnClickShift();
  void OnClickGuide();
  void OnClickClose();

  Ref<Label> lb_CardNum, lb_LeaguePlay, lb_trophy;
  Ref<CustomToggleTap> mainLeftTap;
  Ref<SceneObject> sp_PlayerAlert, sp_UniformAlert;
};
