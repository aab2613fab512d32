// The choice of a new team's uniform, with a player to try each on, at home and away.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CustomToggleTap;
class FittingModel;
class Label;
class Texture;

class UniformSelectPop : public Screen {
 public:
  static constexpr int STARTCOUNT = 6;

  // Both count the starting uniforms from 0. Nothing is told when it is closed without a choice.
  void SetPop(int idx, Action<int> apply);

 private:
  void Fill(Layout& layout) override;

  void UniformSetting();
  void SelectClk();

  Ref<CustomToggleTap> uniformToggle;
  Ref<CustomToggleTap> sideToggle;  // In the order of HomeAway. It is only a preview.
  std::array<Ref<Texture>, STARTCOUNT> tx_Uniforms;
  Ref<Texture> tx_Logo;
  Ref<Label> lb_TeamName;
  Ref<FittingModel> charEvent;

  Held<int> applyCall{this};
};
