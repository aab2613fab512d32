// The tutorial's hint: hold on, or let go and swing now.
#pragma once

#include "engine/scene/Screen.h"

class TutorialHittingGuide : public Screen {
 public:
  void SetHitting(bool hit);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> holdObj, releaseObj;
};
