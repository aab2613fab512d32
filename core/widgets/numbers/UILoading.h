// A gauge with its percent text.
#pragma once

#include "engine/scene/Screen.h"

class ProgressBar;

class UILoading : public Screen {
 public:
  // From 0 to 1; the text is cut to a whole percent. It shows the object.
  void LoadingPercent(float percent);

 private:
  void Fill(Layout& layout) override;

  Ref<ProgressBar> uiGauge;
  Ref<SceneObject> percentUI;
};
