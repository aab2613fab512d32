// What a card's two skill slots may draw, for batters and pitchers alike. Screens show it, and the server draws by it.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "tables/CardEnums.h"

namespace Zez {
struct PlayerSkillOpen;
}

// One skill of a slot, in the order in which they open.
struct SkillPlace {
  int skillBasicId;
  int skillOpenCount;  // Its number in that order, from 1.
  int openUpgrade;     // The card's upgrade that opens it.
  bool isOpen;         // By that upgrade, or bought.
};

// Empty for a slot that cards do not have.
std::vector<SkillPlace> SkillPlacesOf(int cardId, int slot, int upgrade, const List<Ref<Zez::PlayerSkillOpen>>& bought);
// The skillOpenCount of the only one that can be bought, the first that is closed; -1 if all are open.
int NextSkillToBuy(const std::vector<SkillPlace>& places);
// In gems.
int PriceOfSkillPlace(int cardId, int skillOpenCount);

// The card level that opens the slot; 0 for one that cards do not have.
int SkillSlotOpenLevel(PlayerType playerType, ::Rarity rarity, int slot);
