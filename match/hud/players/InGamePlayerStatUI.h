// Not called by the game: Setting.
// One stat of a card as it counts in a match, with its name.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/CardEnums.h"

class Label;
class UserPlayerData;

class InGamePlayerStatUI : public Screen {
 public:
  void Setting(StatusType type, const UserPlayerData& player);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> statName, statValue;
};
