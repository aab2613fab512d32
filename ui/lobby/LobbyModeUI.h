// The page of the challenges: a tile for each mode, and the practice match.
#pragma once

#include <array>

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class ProgressBar;
class Texture;

class LobbyModeUI : public LobbyBaseUI {
 private:
  // What lies over a mode that is not open yet.
  struct Lock {
    void Fill(Layout& layout);

    Ref<SceneObject> shade;
    Ref<ProgressBar> progress;
    Ref<Label> lb_Games;
  };

  void Fill(Layout& layout) override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void OnClickMode(int index);
  void OnClickGoTestSingle();
  void OnClickBack();

  std::array<Lock, 4> locks;  // By ChallengeMode.
  Ref<Texture> tx_Class;
  Ref<Label> lb_Class;
};
