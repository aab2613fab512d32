// The loading screen of a real-time match: the stadium in which it is played. It fills itself whenever it is shown.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

class BattleLoadingUI : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }
  void OnHide() override;

  Ref<Label> stadiumName, left, center, right, max, leftSize, centerSize, rightSize, maxLenth, homeBuffPer;
  Ref<Texture> stadiumMainTexture, stadiumTexture;
  Ref<SceneObject> homeBuff;
};
