// The player's run in the survival event, beside the play button while the event runs.
#pragma once

#include "engine/scene/Screen.h"

class Label;

namespace ZezGame {
struct SuperSurvivalRankGetRes;
}

class SuperSurvivalUI : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  void OnClickInfo();
  void OnClickRetry();
  void RcvRankGet(Ref<ZezGame::SuperSurvivalRankGetRes> answer);

  Ref<SceneObject> childObject, onObject, offObject, LogoOn, LogoOff, btnRetry;
  Ref<Label> EventTime, WinningOn, WinningOff, retryPrice;
  Running countdown;
};
