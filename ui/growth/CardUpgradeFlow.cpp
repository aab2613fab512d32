#include "ui/growth/CardUpgradeFlow.h"

#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillSlotTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/growth/GrowthGains.h"

namespace {

// The first slot's, then the second's.
std::vector<GrowthGains::Gain> SkillsOpenedBy(const UserPlayerData& card) {
  std::vector<GrowthGains::Gain> opened;
  const auto add = [&](const auto& group) {
    for (const auto& row : group) {
      if (Tables().skillOpenCountSetTable.GetOpenCount(+card.rarity, row->SkillOpenCount) != card.upgrade) continue;
      opened.push_back({Tables().skillTable.GetSkillName(row->SkillBasicId, +card.rarity),
                        Tables().skillBasicTable[row->SkillBasicId]->SkillIcon});
    }
  };
  if (const auto* batter = dynamic_cast<const UserBatterData*>(&card)) {
    add(Tables().batterPlayerSkillOffenseGroupTable.GetGropSkills(batter->basic->BatterPlayerSkillOffenseGroupId));
    add(Tables().batterPlayerSkillUtilityGroupTable.GetGropSkills(batter->basic->BatterPlyerSkillUtilityGroupId));
  } else {
    const auto& basic = *dynamic_cast<const UserPitcherData&>(card).basic;
    add(Tables().pitcherPlayerSkillPitchingGroupTable.GetGropSkills(basic.PitcherPlayerSkillPitchingGroupId));
    add(Tables().pitcherPlayerSkillBallGroupTable.GetGropSkills(basic.PitcherPlayerSkillBallGroupId));
  }
  return opened;
}

}  // namespace

SCREEN(CardUpgradeFlow, GrowthFlow, WIDGETS(getSkillTitleObj, skillList))
SCREEN_PATH(CardUpgradeFlow, "UI/Prefabs/growth/CardReinforce")

void CardUpgradeFlow::Present() {
  StatList()->SetUpgradeStats(*upPlayer, *beforePlayer);
  getSkillTitleObj->SetActive(resultSuccess);
  skillList->Setting(resultSuccess ? SkillsOpenedBy(*upPlayer) : std::vector<GrowthGains::Gain>());
}
