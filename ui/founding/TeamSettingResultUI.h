// The team photograph that ends the founding: the line-up in its new uniform, at its new home.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class Texture;
class UIModelView;
class UserPlayerData;

// One player of it.
class TeamSettingCharUI : public Screen {
 public:
  void SetChar(const Ref<UserPlayerData>& player, int idx);

 private:
  void Fill(Layout& layout) override;

  Ref<UIModelView> modelView;
  Ref<Label> lb_Name;
};

class TeamSettingResultUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  bool OnBackKey() override;

  Sequence Co_LineUp();
  void BackClk() { CloseCall(true); }
  void CloseCall(bool sound);

  Ref<Texture> tx_Stadium, tx_Logo;
  Ref<Label> lb_TeamName;
  std::array<Ref<TeamSettingCharUI>, 15> charUIs;  // The batting order, the starters, the relievers.
  float entryDelay = 0;                            // Seconds from one to the next.

  bool isClk = false;
};
