// The home page's way into Spring Camp, for as long as a reward waits there.
#pragma once

#include "engine/scene/Screen.h"

class OpeningMissionBtn : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  void OnClickBtn();

  Ref<SceneObject> notice;
  Ref<SceneObject> effectTouch;  // Until the list has been seen.
};
