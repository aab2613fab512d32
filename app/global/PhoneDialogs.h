// What the dialogs of the phone's services open on, and the game's answers to them.
#pragma once

#include "engine/scene/SceneObject.h"

class QuintaroDialogController;

struct PhoneDialogs {
  static PhoneDialogs& Current();

  Ref<SceneObject> canvas;  // Its children are the open dialogs.
  Ref<QuintaroDialogController> dialogController;
};
