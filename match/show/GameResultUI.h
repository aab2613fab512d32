// The final score. It leads on to the mode's own result, or to the lobby.
#pragma once

#include "engine/scene/Screen.h"

class GameResultUI : public Screen {
 public:
  void Setting();
};
