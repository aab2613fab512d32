/*
 * Fills a set of scrolling pages with the upgrades and levels at which ways of growth open, as the
 * contents table has them. SetPop writes the values once and then starts the scroll. From then on
 * SetPage follows the page in the centre with its title and its point.
 */
#include "ui/growth/GrowthContentsOpenPop.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"

SCREEN(GrowthContentsOpenPop, ModeScrollIPageUI,
  WIDGETS(lb_title, lb_starValue, lb_resetValue, lb_abilityValues, lb_skillValues, sp_PagePointArr))
SCREEN_PATH(GrowthContentsOpenPop, "UI/Prefabs/growth/GrowthContentsOpenUI")

void GrowthContentsOpenPop::SetPop() {
  using enum E_CONTENTS_OPEN_TYPE;
  const auto& contents = Tables().contentsOpenTable;
  // Reads the table at Normal rarity, as promotion and reset have a single label each and not one
  // for each rarity.
  const auto upgradeText = [&](E_CONTENTS_OPEN_TYPE content) {
    return Format(TextOf(SysMessageType::Card_Skill_OpenNumTranscendence),
                  contents.GetContentsOpenUpgrade(content, Rarity::Normal));
  };
  lb_starValue->text = upgradeText(PROMOTE);
  lb_resetValue->text = upgradeText(RESET);
  for (size_t i = 0; i < lb_abilityValues.size(); ++i) {
    // A label's place is its distance from Normal: label 0 shows Normal, label 4 the value four
    // above it. The rarities must therefore follow one another without gaps.
    const auto rarity = Rarity(+Rarity::Normal + i);
    lb_abilityValues[i]->text = SysMessageTableHelper::GetLevel(contents.GetContentsOpenLv(ABILITYSKILL, rarity));
    lb_skillValues[i]->text = SysMessageTableHelper::GetLevel(contents.GetContentsOpenLv(OFFENSESKILL, rarity));
  }
  InitScroll();
  onCenterCall = {this, &GrowthContentsOpenPop::SetPage};
  // Sets the first title and point directly, so that they do not depend on the scroll reporting a
  // centre first.
  SetPage(0);
}

void GrowthContentsOpenPop::SetPage(int idx) {
  using enum SysMessageType;
  // In the order of the pages, one title for each of the six points; the growth title serves pages
  // 1 and 2. The index is not checked, so it must lie between 0 and 5.
  const std::string titles[] = {"XP",
                                TextOf(Card_Growth),
                                TextOf(Card_Growth),
                                TextOf(Card_Transcendence),
                                TextOf(Card_PromoteName),
                                TextOf(Card_BonusStatusResetName)};
  lb_title->text = titles[idx];
  for (int i = 0; i < std::ssize(sp_PagePointArr); ++i) sp_PagePointArr[i]->SetEnabled(i == idx);
}
