// Feeds spare copies of other cards to one, as XP.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class XpChargePop : public Screen {
 public:
  void Init(const Ref<UserPlayerData>& target, Action<> changed);
};
