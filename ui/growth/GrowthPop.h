// The hub where a card grows: levels, upgrades, stars, new bonus stats and XP.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class GrowthPop : public Screen {
 public:
  // The card is the account's own. `changed` runs whenever it has grown.
  void SetPopup(const Ref<UserPlayerData>& playerData, Action<Ref<UserPlayerData>> changed);
};
