// After a ball: how much the count now favours the batter.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;

class InGameBallBuffUI : public Screen {
 public:
  static constexpr int MostBalls = 3;

  // It fades by itself.
  void Show(int balls);

 private:
  void Fill(Layout& layout) override;

  std::array<Ref<SceneObject>, MostBalls> ballObjs;
  Ref<Label> lb_Desc;
};
