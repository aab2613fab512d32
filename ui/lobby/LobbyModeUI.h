// The page of the challenges: a tile for each mode, and the practice match.
#pragma once

#include <array>

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class Texture;

class LobbyModeUI : public LobbyBaseUI {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void OnClickMode(int index);
  void OnClickGoTestSingle();
  void OnClickBack();

  std::array<Ref<SceneObject>, 4> locks;  // By ChallengeMode.
  Ref<Texture> tx_Class;
  Ref<Label> lb_Class;
};
