// The base of the parts of the match scene. They are made behind the loading screen, and get Init as the match starts.
#pragma once

#include "engine/scene/Screen.h"

class InGameMember : public Screen {
 public:
  virtual void Init() {}
};
