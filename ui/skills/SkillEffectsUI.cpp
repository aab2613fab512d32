#include "ui/skills/SkillEffectsUI.h"

#include "app/common/Cards.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

constexpr Color PenaltyColor{0.8156863f, 0.30588236f, 0.29803923f};

}  // namespace

SCREEN(SkillEffectsUI, Screen, WIDGETS(lines))

void SkillEffectsUI::Line::Fill(Layout& layout) {
  WIDGETS(row, icon, lb_Name, lb_Value)
  OPTIONAL(arrow)
}

void SkillEffectsUI::Setting(const QuintaroTable::Skill& skill) {
  const auto effects = Tables().skillEffectTable.GetSkillEffects(skill.SkillEffectId);
  for (int i = 0; i < std::ssize(lines); ++i) {
    const Line& line = lines[i];
    line.row->SetActive(i < effects.Count());
    if (i >= effects.Count()) continue;
    line.icon->image = effects[i]->SkillEffectIcon;
    line.lb_Name->text = TextOf(effects[i]->ValueNameId);
    line.lb_Value->text = SkillEffectTable::GetSkillEffectValueString(effects[i]);
    if (!line.arrow) continue;
    const bool isPenalty = Common::SkillEffectTypeIsMinus(+effects[i]->SkillEffectTypeEnumId);
    line.arrow->image = isPenalty ? "IconDownCursor00" : "IconUpCursor00";
    line.lb_Value->color = isPenalty ? PenaltyColor : Color::White;
  }
  object->Get<Arrangement>()->Reposition();
}
