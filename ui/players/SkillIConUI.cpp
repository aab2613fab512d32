#include "ui/players/SkillIConUI.h"

#include "core/widgets/tooltips/SimpleTooltipUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/common/StarGradeUI.h"

namespace {

constexpr float NameBelow = 30;
constexpr int NameWidth = 250;

}  // namespace

SCREEN(SkillIConUI, Screen,
  WIDGETS(sp_Icon, lockObj)
  OPTIONAL(sp_New, lb_LockLv, starGrade)
  EVENTS(OnClickIcon))

void SkillIConUI::SetSkillInfoIcon(const Ref<UserPlayerData>& card, int slot, Action<int> onClick) {
  skillSlotIdx = slot;
  iconClk = std::move(onClick);
  SetIcon(*card, slot);
}

void SkillIConUI::SetTooltipIcon(const Ref<UserPlayerData>& card, int slot, float horizentalRate) {
  Action<int> showName;
  if (const auto skill = card->GetActiveSkillFromSlot(slot)) {
    showName = {this, [this, skill, horizentalRate](int) { ShowName(skill, horizentalRate); }};
  }
  SetSkillInfoIcon(card, slot, showName);
}

void SkillIConUI::SetIcon(const UserPlayerData& card, int slot) {
  const int openLevel = ContentsOpenChecker::GetActiveSkillSlotOpenLevel(card, slot);
  const bool isOpen = card.level >= openLevel;
  const auto skill = isOpen ? card.GetActiveSkillFromSlot(slot) : nullptr;

  lockObj->SetActive(!isOpen);
  if (lb_LockLv) lb_LockLv->text = SysMessageTableHelper::GetLevel(openLevel);
  sp_Icon->SetEnabled(bool(skill));
  if (skill) sp_Icon->image = Tables().skillBasicTable[skill->SkillBasicId]->SkillIcon;
  if (starGrade) starGrade->SetStar(skill ? skill->StarGrade : 0);
  if (sp_New) sp_New->SetEnabled(isOpen && !skill && !card.isConfrontation);
}

void SkillIConUI::ShowName(const Row<QuintaroTable::Skill>& skill, float horizentalRate) {
  const Vec3 spot = object->Parent()->ToWorld(object->position - Vec3{0, NameBelow, 0});
  SimpleTooltipUI::SetToolTip(spot, SimpleTooltipUI::E_DIR::BOTTOM, TextOf(skill->SkillNameId), NameWidth,
                              horizentalRate);
}
