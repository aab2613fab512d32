/*
 * Describes the skill in one slot of a card. SetSkillInfo remembers card and slot, and
 * SkillInfoSet reads the skill from them afresh each time, so an update of the same card while the
 * screen is shown needs no new call from outside.
 */
#include "ui/players/PlayerInfoSkillUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/StarGradeUI.h"
#include "ui/skills/PlayerSkillEquipUI.h"
#include "ui/skills/SkillEffectsUI.h"

SCREEN(PlayerInfoSkillUI, Screen,
  WIDGETS(sp_Icon, lb_Name, lb_Desc, lb_Rate, starGrade, effects, btn_Change)
  EVENTS(OnClickChange))

void PlayerInfoSkillUI::OnCreate() { WhileShown(&LobbyController::skillUpdate, &PlayerInfoSkillUI::OnSkillUpdate); }

void PlayerInfoSkillUI::SetSkillInfo(const Ref<UserPlayerData>& card, int skillSlot) {
  playerData = card;
  slot = skillSlot;
  SkillInfoSet();
}

void PlayerInfoSkillUI::OnSkillUpdate(int basicId) {
  if (playerData && playerData->basicId == basicId) SkillInfoSet();
}

void PlayerInfoSkillUI::SkillInfoSet() {
  // The slot must hold a skill. PlayerInfoBaseUI checks for one before it calls SetSkillInfo.
  const auto skill = playerData->GetActiveSkillFromSlot(slot);
  const auto kind = Tables().skillBasicTable[skill->SkillBasicId];
  sp_Icon->image = kind->SkillIcon;
  lb_Name->text = TextOf(skill->SkillNameId);
  lb_Desc->text = TextOf(kind->SkillInfoId);
  lb_Rate->text = ChanceOf(*skill);
  starGrade->SetStar(skill->StarGrade);
  // A club's card can be looked at but not changed, the same rule by which PlayerInfoBaseUI
  // ignores its empty slots.
  btn_Change->SetActive(!playerData->isConfrontation);
  effects->Setting(*skill);
}

void PlayerInfoSkillUI::OnClickChange() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PlayerSkillEquipUI>({.back = BackKeyAction::None})->SetSkillUI(playerData, slot);
}
