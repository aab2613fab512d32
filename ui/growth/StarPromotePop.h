// Promotes a card to its next star, for pieces and money.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class StarPromotePop : public Screen {
 public:
  void Init(const Ref<UserPlayerData>& playerData, Action<> changed);
};
