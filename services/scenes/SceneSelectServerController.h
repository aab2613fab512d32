// Not called by the game.
// A sample scene of the SDK: chooses which of two accounts on this phone plays.
#pragma once

#include "engine/scene/Screen.h"

class SceneSelectServerController : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnServer1ButtonClick();
  void OnServer2ButtonClick();
};
