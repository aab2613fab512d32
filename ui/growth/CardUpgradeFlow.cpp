/*
 * Shows the stats after an upgrade was tried and, if it succeeded, the name and icon of each skill
 * that opens at the card's new upgrade.
 */
#include "ui/growth/CardUpgradeFlow.h"

#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillPlaces.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/growth/GrowthGains.h"

namespace {

// The first slot's, then the second's.
std::vector<GrowthGains::Gain> SkillsOpenedBy(const UserPlayerData& card) {
  std::vector<GrowthGains::Gain> opened;
  for (int slot = 0; slot < 2; ++slot) {
    for (const SkillPlace& place : SkillPlacesOf(card.basicId, slot, card.upgrade, {})) {
      // Leaves out places that belong to another upgrade: for a card now at 3, one with
      // openUpgrade 2 is passed over and one with 3 is listed.
      if (place.openUpgrade != card.upgrade) continue;
      opened.push_back({Tables().skillTable.GetSkillName(place.skillBasicId, +card.rarity),
                        Tables().skillBasicTable[place.skillBasicId]->SkillIcon});
    }
  }
  return opened;
}

}  // namespace

SCREEN(CardUpgradeFlow, GrowthFlow, WIDGETS(getSkillTitleObj, skillList))
SCREEN_PATH(CardUpgradeFlow, "UI/Prefabs/growth/CardReinforce")

void CardUpgradeFlow::Present() {
  StatList()->SetUpgradeStats(*upPlayer, *beforePlayer);
  getSkillTitleObj->SetActive(resultSuccess);
  // After a failure the empty list is still handed over, since it is Setting that hides the lines.
  skillList->Setting(resultSuccess ? SkillsOpenedBy(*upPlayer) : std::vector<GrowthGains::Gain>());
}
