/*
 * Looks up opening levels in the tables by rarity. The slot overload for a card only takes out its
 * type and rarity and passes them on, so both overloads agree for the same card.
 */
#include "model/cards/ContentsOpenChecker.h"

#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillPlaces.h"

namespace ContentsOpenChecker {

int GetContentsOpenLv(E_CONTENTS_OPEN_TYPE type, const UserPlayerData& player) {
  return Tables().contentsOpenTable.GetContentsOpenLv(type, player.rarity);
}

int GetActiveSkillSlotOpenLevel(PlayerType playerType, Rarity rarity, int slotIdx) {
  return SkillSlotOpenLevel(playerType, rarity, slotIdx);
}

int GetActiveSkillSlotOpenLevel(const UserPlayerData& player, int slotIdx) {
  return GetActiveSkillSlotOpenLevel(player.GetPlayerType(), player.rarity, slotIdx);
}

}  // namespace ContentsOpenChecker
