// Draws a skill for a slot of a card, or a new one in place of the old.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class PlayerSkillEquipUI : public Screen {
 public:
  void SetSkillUI(const Ref<UserPlayerData>& card, int slot);
};
