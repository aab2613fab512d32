/*
 * Shows a card's skill slots and ability, and swaps between three parts that share one place: the
 * overview, the details of a skill and the details of the ability. SetInfo stores the card and
 * returns to the overview; the click handlers choose another part through ShowOnly, and OnClickOk
 * goes back.
 */
#include "ui/players/PlayerInfoBaseUI.h"

#include "app/common/Grades.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/players/PlayerInfoSkillUI.h"
#include "ui/players/PlayerInfoUniqueSkill.h"
#include "ui/players/SkillIConUI.h"
#include "ui/skills/PlayerSkillEquipUI.h"

SCREEN(PlayerInfoBaseUI, Screen,
  WIDGETS(skillUIList, batterSlots, pitcherSlots)
  WIDGETS(sp_Ability, sp_AbilityFrame, abilityLock, abilityLvObj, abilityAlert, lb_AbilityLv)
  WIDGETS(overview, skillInfo, uniqueSkill)
  EVENTS(UniqueButtonClk, OnClickOk))

void PlayerInfoBaseUI::OnCreate() { WhileShown(&LobbyController::skillUpdate, &PlayerInfoBaseUI::OnSkillUpdate); }

void PlayerInfoBaseUI::SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos) {
  playerData = card;
  UIPos = pos;
  SkillInfoSet();
  ShowOnly(overview);
}

void PlayerInfoBaseUI::OnSkillUpdate(int basicId) {
  // Updates for other cards are ignored, as are those that come before a card is set. The part
  // that is open stays open, since just the icons are filled again.
  if (playerData && playerData->basicId == basicId) SkillInfoSet();
}

void PlayerInfoBaseUI::SkillInfoSet() {
  const UserPlayerData& card = *playerData;
  for (int slot = 0; slot < std::ssize(skillUIList); ++slot) {
    skillUIList[slot]->SetSkillInfoIcon(playerData, slot, {this, &PlayerInfoBaseUI::SkillIconClk});
  }
  for (const auto& mark : batterSlots) mark->SetActive(!card.IsPitcher());
  for (const auto& mark : pitcherSlots) mark->SetActive(card.IsPitcher());

  const auto skill = Tables().skillTable[card.uniqueSkillID];
  // Without a table row for the ability, its widgets are left as they are.
  if (!skill) return;
  const bool isActive = card.UniqueSkillActive;
  sp_Ability->image = Tables().skillBasicTable[skill->SkillBasicId]->SkillIcon;
  sp_Ability->grey = !isActive;
  Common::SetUniqueSkillFrameSprite(sp_AbilityFrame, skill->Rarity);
  abilityLock->SetActive(!isActive);
  abilityLvObj->SetActive(isActive);
  lb_AbilityLv->text = ToText(skill->Level);
  // An active ability alerts when it can gain a level, a locked one when it can be activated. A
  // club's card does not alert.
  abilityAlert->SetActive(!card.isConfrontation && (isActive ? card.AbilityLvUpAble() : card.IsAbilityActiveAble()));
}

void PlayerInfoBaseUI::ShowOnly(const Ref<SceneObject>& part) {
  // The part has to be one of these three, or all of them go dark.
  for (const auto& one : {overview, skillInfo->object, uniqueSkill->object}) one->SetActive(one == part);
}

void PlayerInfoBaseUI::SkillIconClk(int slot) {
  AudioManager::Instance()->PlayUINormalClk();
  // A slot that opens at level 20 ignores the tap at level 19 and answers it at 20.
  if (playerData->level < ContentsOpenChecker::GetActiveSkillSlotOpenLevel(*playerData, slot)) return;
  if (playerData->GetActiveSkillFromSlot(slot)) {
    ShowOnly(skillInfo->object);
    skillInfo->SetSkillInfo(playerData, slot);
  } else if (!playerData->isConfrontation) {
    // An empty slot leads straight to equipping, but not on a club's card.
    Open<PlayerSkillEquipUI>({.back = BackKeyAction::None})->SetSkillUI(playerData, slot);
  }
}

void PlayerInfoBaseUI::UniqueButtonClk() {
  // A locked ability on a club's card stays silent, as this comes before the sound. One's own
  // opens even when locked.
  if (playerData->isConfrontation && !playerData->UniqueSkillActive) return;
  AudioManager::Instance()->PlayUINormalClk();
  ShowOnly(uniqueSkill->object);
  uniqueSkill->SetSkillUI(playerData, UIPos);
}

void PlayerInfoBaseUI::OnClickOk() {
  AudioManager::Instance()->PlayUINormalClk();
  ShowOnly(overview);
}
