// The levels at which a card's skills open. They depend on its rarity.
#pragma once

#include "tables/cards/GrowthTables.h"

class UserPlayerData;

namespace ContentsOpenChecker {

int GetContentsOpenLv(E_CONTENTS_OPEN_TYPE type, const UserPlayerData& player);
// 0 for a slot that cards do not have.
int GetActiveSkillSlotOpenLevel(PlayerType playerType, Rarity rarity, int slotIdx);
int GetActiveSkillSlotOpenLevel(const UserPlayerData& player, int slotIdx);

}  // namespace ContentsOpenChecker
