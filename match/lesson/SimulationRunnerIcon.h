// A runner on the diamond of the line-up's screen, or the batter.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Sprite;
class Texture;
class UserPlayerData;

class SimulationRunnerIcon : public Screen {
 public:
  // `entrance` is the state that brings in another card than the one shown.
  void Setting(const UserPlayerData& card, std::string_view entrance);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> playerTexture;
  Ref<Sprite> gradeBack, circleFrame;
  Ref<Animator> ani;
  int basicId = -1;
};
