#include "ui/players/PlayerInfoSkillUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/StarGradeUI.h"
#include "ui/skills/PlayerSkillEquipUI.h"

namespace {

std::string NameOfBattingType(int battingType) {
  if (battingType == 1) return TextOf(SysMessageType::Card_PowerBatting);
  return battingType == 2 ? TextOf(SysMessageType::Card_NormalBatting) : "";
}

}  // namespace

SCREEN(PlayerInfoSkillUI, Screen,
  WIDGETS(sp_Icon, lb_Name, lb_Desc, lb_Rate, starGrade, effectRows, btn_Change)
  EVENTS(OnClickChange))

void PlayerInfoSkillUI::EffectRow::Fill(Layout& layout) { WIDGETS(content, Icon, Name, Value, HitType) }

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
  const auto skill = playerData->GetActiveSkillFromSlot(slot);
  const auto kind = Tables().skillBasicTable[skill->SkillBasicId];
  sp_Icon->image = kind->SkillIcon;
  lb_Name->text = TextOf(skill->SkillNameId);
  lb_Desc->text = TextOf(kind->SkillInfoId);
  lb_Rate->text = Format(TextOf(SysMessageType::SkUnit_Percent), skill->OperationProbability);
  lb_Rate->object->Parent()->SetActive(skill->OperationProbability > 0);  // Else it always acts.
  starGrade->SetStar(skill->StarGrade);
  btn_Change->SetActive(!playerData->isConfrontation);

  const auto effects = Tables().skillEffectTable.GetSkillEffects(skill->SkillEffectId);
  for (int i = 0; i < std::ssize(effectRows); ++i) {
    const EffectRow& row = effectRows[i];
    row.content->SetActive(i < effects.Count());
    if (i >= effects.Count()) continue;
    row.Icon->image = effects[i]->SkillEffectIcon;
    row.Name->text = TextOf(effects[i]->ValueNameId);
    row.Value->text = SkillEffectTable::GetSkillEffectValueString(effects[i]);
    row.HitType->text = NameOfBattingType(effects[i]->ApplyBattingType);
  }
}

void PlayerInfoSkillUI::OnClickChange() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PlayerSkillEquipUI>({.back = BackKeyAction::None})->SetSkillUI(playerData, slot);
}
