// Opens a match with a player of each side. Its end leads on to the first half.
#pragma once

#include "engine/scene/Screen.h"

class HomeAwayVS : public Screen {
 public:
  void Setting();
};
