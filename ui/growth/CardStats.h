// How the screens of growth show a card's stats.
#pragma once

#include "engine/scene/Layout.h"
#include "tables/CardEnums.h"

class Label;
class Sprite;
class UserPlayerData;

// The beginning of a stat's row.
struct StatSign {
  void Fill(Layout& layout);
  void Set(StatusType stat, const UserPlayerData& card) const;

  Ref<Sprite> Icon;  // Optional.
  Ref<Label> Title;
};

// In all five stats together.
int BonusPointsIn(const UserPlayerData& card);
