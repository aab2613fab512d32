// Not called by the game.
// What the SDK's own scenes share: a canvas for dialogs, and a back key that asks whether to quit.
#pragma once

#include "engine/scene/Screen.h"

class SdkScene : public Screen {
 public:
  void OnSystemBackKey();

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  Ref<SceneObject> canvas;
  Ref<Template> systemDialog, eulaText;
};
