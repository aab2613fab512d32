// The costumes of a card: to try on, to wear and to buy.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class CostumePopup : public Screen {
 public:
  void SetPopup(const Ref<UserPlayerData>& player, Action<Ref<UserPlayerData>> changed);
};
