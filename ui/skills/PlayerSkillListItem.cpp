/*
 * Fills one row of a slot's skill list from a card and a SkillPlace, and hands taps back to the
 * opener by row number. The row keeps only its index and its callback, so whatever changes on the
 * card shows after another SetSkillUI.
 */
#include "ui/skills/PlayerSkillListItem.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTable.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillPlaces.h"
#include "tables/cards/SkillTables.h"

SCREEN(PlayerSkillListItem, Screen,
  WIDGETS(sp_Icon, lb_Name, lb_Lock, texts, lockObj, selectObj, equipObj, jumpObj, jumpDim, openEff)
  EVENTS(ItemClk))

void PlayerSkillListItem::SetSkillUI(const UserPlayerData& card, const SkillPlace& place, int row, bool canBeBought,
                                     Action<int> onClick) {
  // Set before the table lookup, so a row whose skill isn't found and reads "None" still answers a
  // tap with its number.
  index = row;
  clickCall = std::move(onClick);
  openEff->Hide();
  const auto basic = Tables().skillBasicTable[place.skillBasicId];
  if (!basic) {
    lb_Name->text = "None";
    return;
  }
  sp_Icon->image = basic->SkillIcon;
  lb_Name->text = Tables().skillTable.GetSkillName(place.skillBasicId, +card.rarity);
  lockObj->SetActive(!place.isOpen);
  lb_Lock->text = Format(TextOf(SysMessageType::Card_Skill_OpenNumTranscendence), place.openUpgrade);
  jumpObj->SetActive(!place.isOpen);
  jumpDim->SetActive(!canBeBought);
  // Compared by basic id alone, so the mark shows at whatever star grade the card has the skill,
  // and in whichever slot.
  equipObj->SetActive(std::ranges::any_of(card.GetActiveSkillList(), [&](const UserPlayerData::SkillRow& skill) {
    return skill->SkillBasicId == place.skillBasicId;
  }));
  texts->Reposition();
}
