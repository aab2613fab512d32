// One of a card's two skill slots: its skill, a mark while it is empty, or the level that opens it.
#pragma once

#include "engine/scene/Screen.h"

class UserPlayerData;

class SkillIConUI : public Screen {
 public:
  void SetSkillInfoIcon(const Ref<UserPlayerData>& card, int slot, Action<int> onClick);
  // A tap names the skill; the arrow of that note stands at this share of its width.
  void SetTooltipIcon(const Ref<UserPlayerData>& card, int slot, float horizentalRate);
};
