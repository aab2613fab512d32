// The music of every show for a card, until the lobby's comes back. A layout carries it:  is="panel CardMusic"
#pragma once

#include "engine/scene/Screen.h"

class CardMusic : public Screen {
  void OnCreate() override;
  void OnDestroy() override;
};
