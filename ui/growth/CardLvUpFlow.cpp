/*
 * Fills the show with the new level, the change in stats, and a line for each thing that opens at
 * exactly that level. GrowthFlow calls Present after it has stored both cards.
 */
#include "ui/growth/CardLvUpFlow.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillOperationTables.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/growth/GrowthGains.h"

namespace {

// Ability rows come first, in the table's order, then slot 0 and slot 1. GrowthGains drops what
// exceeds its lines, so the slots are the first to go.
std::vector<GrowthGains::Gain> OpenedBy(const UserPlayerData& card) {
  using enum SysMessageType;
  std::vector<GrowthGains::Gain> opened;
  for (const auto& row : Tables().skillOperateAbilityLevelUpTable.All()) {
    // Tested for equality, so that what opened earlier is not announced again: a card that has
    // reached 10 gets the rows for 10, not those for 5.
    if (row->PlayerLv != card.level) continue;
    opened.push_back({Format(TextOf(Card_Growth_AbilityLevelUpNotice), row->AbilitySkillLevel), "IconAddSkill"});
  }
  const auto addSlot = [&](int slot, SysMessageType forBatter, SysMessageType forPitcher) {
    if (ContentsOpenChecker::GetActiveSkillSlotOpenLevel(card, slot) != card.level) return;
    opened.push_back({TextOf(card.IsPitcher() ? forPitcher : forBatter), "IconSkillOpen"});
  };
  addSlot(0, Card_Growth_OffenseSkillSlotOpenNotice, Card_Growth_PitchingSkillSlotOpenNotice);
  addSlot(1, Card_Growth_UtilitySkillSlotOpenNotice, Card_Growth_BallContrlSkillSlotOpenNotice);
  return opened;
}

}  // namespace

SCREEN(CardLvUpFlow, GrowthFlow, WIDGETS(lb_Lv, descList))
SCREEN_PATH(CardLvUpFlow, "UI/Prefabs/growth/CardLevelup")

void CardLvUpFlow::Present() {
  lb_Lv->text = ToText(upPlayer->level);
  descList->Setting(OpenedBy(*upPlayer));
  StatList()->SetLvUpStats(*upPlayer, *beforePlayer);
}
