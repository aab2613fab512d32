// What a tab of the shop lists. The shop's page tells the open one when to show the goods anew.
#pragma once

#include "engine/scene/Screen.h"

class ScrollView;

class ShopCategory : public Screen {
 public:
  // With `initPos` it scrolls back to its start.
  virtual void UpdateUI(bool initPos) {}
  // Turns to the part that LobbyController::shopEnterType asks for, if the tab has parts.
  virtual void AutoMove() {}

 protected:
  // How much further than its `clip` a list reaches to either side, on a wide screen.
  static Vec3 Widening(const ScrollView& list);
};
