// Not called by the game.
// A batter's picture alone. Nothing shows it.
#pragma once

#include "engine/scene/Screen.h"

class Texture;
class UserPlayerData;

class BatterBottomSlot : public Screen {
 public:
  void SetSlot(const UserPlayerData& card);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> tx_Char;
};
