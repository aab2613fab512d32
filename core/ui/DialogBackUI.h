// Not called by the game.
// Keeps a cover on the popup stack for as long as its object is shown.
#pragma once

#include "engine/scene/SceneObject.h"

class DialogBackUI : public Component {
 private:
  void OnShow() override;
  void OnHide() override;

  Ref<SceneObject> back;
};
