// Who a figure is and what it wears, in the words of content/Player/Wardrobe.traits. Empty is the usual one.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"

struct Dress {
  bool operator==(const Dress&) const = default;

  std::string player;  // A row of Players.traits.
  std::string body, skin;
  std::string uniform;
  bool away = false;
  std::string costume;  // One without a look of its own leaves the uniform on.
  int number = -1;      // 0 to 99; negative for none.
  std::vector<std::string> parts;
  bool leftHanded = false;
  std::vector<std::string> traits;  // "hair=Bob": over those of the row.
};

// Own is the mood of the player.
ENUM(Face, int8_t, Own, Calm, Smile, Laugh, Strain, Angry, Sad, Shout, Smirk)
