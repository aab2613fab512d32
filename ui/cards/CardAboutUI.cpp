/*
 * Fills the introduction of a card, choosing between batter and pitcher for the story and the
 * stats, and hides the ability if the card has none. The isPlain setting leaves out the rarity
 * picture and is passed on to the stats.
 */
#include "ui/cards/CardAboutUI.h"

#include "app/common/Grades.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/CardUpStatListUI.h"

SCREEN(CardAboutUI, Screen,
  WIDGETS(lb_Name, lb_Rarity, lb_Story, tx_Rarity, batterStatUI, pitcherStatUI)
  WIDGETS(abilityObj, lb_AbilityName, sp_AbilityIcon, sp_AbilityFrame)
  SETTINGS(isPlain))

void CardAboutUI::Setting(const UserPlayerData& card) {
  lb_Name->text = card.name();
  tx_Rarity->object->SetActive(!isPlain);
  tx_Rarity->Load("Texture/ThumbnailEtc/Class_TextBar_" + ToText(card.rarity));
  lb_Rarity->text = SysMessageTableHelper::GetRarity(card.rarity);
  // Batters and pitchers have separate tables, so basicId has to be looked up in the one for the
  // card's kind.
  lb_Story->text = TextOf(card.IsPitcher() ? Tables().pitcherBasicTable[card.basicId]->Story
                                           : Tables().batterBasicTable[card.basicId]->Story);
  // One of the two lists is visible at a time, and just that one is filled.
  batterStatUI->object->SetActive(!card.IsPitcher());
  pitcherStatUI->object->SetActive(card.IsPitcher());
  (card.IsPitcher() ? pitcherStatUI : batterStatUI)->SetCharGet(card, !isPlain);
  ShowAbility(card);
}

void CardAboutUI::ShowAbility(const UserPlayerData& card) {
  const auto skill = Tables().skillTable[card.uniqueSkillID];  // Also before it is activated.
  abilityObj->SetActive(bool(skill));
  // The block is already hidden, and the lines below need the skill's record.
  if (!skill) return;
  sp_AbilityIcon->image = Tables().skillBasicTable[skill->SkillBasicId]->SkillIcon;
  Common::SetUniqueSkillFrameSprite(sp_AbilityFrame, skill->Rarity);
  lb_AbilityName->text = TextOf(skill->SkillNameId);
}
