/*
 * Writes the effects of a skill into a fixed set of lines, each with an icon, a name and a value,
 * and where the layout has the widgets also the next level's value, an arrow and the swing needed.
 * Setting matches the current and the next skill's effects by position. ChanceOf and NameOfSwing
 * stand apart from the class so that other skill views word these things alike.
 */
#include "ui/skills/SkillEffectsUI.h"

#include "app/common/Cards.h"
#include "engine/base/Format.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace {

constexpr Color PenaltyColor{0.8156863f, 0.30588236f, 0.29803923f};

}  // namespace

// A probability of 0 or less in the table means that the skill has no chance to roll, and it is
// shown as 100.
std::string ChanceOf(const QuintaroTable::Skill& skill) {
  constexpr float Always = 100;
  return Format(TextOf(SysMessageType::SkUnit_Percent),
                skill.OperationProbability > 0 ? skill.OperationProbability : Always);
}

// Below 1 the effect is tied to no swing, 1 is the power swing, and any higher value reads as the
// normal one. Callers hide their label on the empty text.
std::string NameOfSwing(const QuintaroTable::SkillEffect& effect) {
  if (effect.ApplyBattingType < 1) return "";
  return TextOf(effect.ApplyBattingType == 1 ? SysMessageType::Card_PowerBatting : SysMessageType::Card_NormalBatting);
}

SCREEN(SkillEffectsUI, Screen, WIDGETS(lines))

void SkillEffectsUI::Line::Fill(Layout& layout) {
  WIDGETS(row, icon, lb_Name, lb_Value)
  OPTIONAL(arrow, lb_Next, lb_HitType)
}

void SkillEffectsUI::Setting(const QuintaroTable::Skill& skill, const Row<QuintaroTable::Skill>& next) {
  const auto effects = Tables().skillEffectTable.GetSkillEffects(skill.SkillEffectId);
  // Without a next skill this is an empty list, so hasNext below is false for each line.
  const auto later = next ? Tables().skillEffectTable.GetSkillEffects(next->SkillEffectId) : decltype(effects)();
  for (int i = 0; i < std::ssize(lines); ++i) {
    const Line& line = lines[i];
    // Hidden first, so that lines beyond the skill's effects stay hidden when a skill with fewer
    // effects follows one with more.
    line.row->Hide();
    if (i >= effects.Count()) continue;
    line.icon->image = effects[i]->SkillEffectIcon;
    line.lb_Name->text = TextOf(effects[i]->ValueNameId);
    line.lb_Value->text = SkillEffectTable::GetSkillEffectValueString(effects[i]);
    if (line.lb_HitType) {
      line.lb_HitType->text = NameOfSwing(*effects[i]);
      line.lb_HitType->object->SetActive(!line.lb_HitType->text.empty());
    }
    const bool hasNext = i < later.Count();
    if (line.lb_Next) line.lb_Next->text = hasNext ? SkillEffectTable::GetSkillEffectValueString(later[i]) : "";
    if (line.arrow) {
      const bool isPenalty = Common::SkillEffectTypeIsMinus(+effects[i]->SkillEffectTypeEnumId);
      line.arrow->image = isPenalty ? "IconDownCursor00" : "IconUpCursor00";
      // In a layout that compares levels the arrow needs a next value to point to; in one without
      // lb_Next it only marks good or bad, and is always on.
      line.arrow->SetEnabled(hasNext || !line.lb_Next);
      line.lb_Value->color = isPenalty ? PenaltyColor : Color::White;
    }
    line.row->Show();  // Now that it is filled, its texts find their places.
  }
  object->Get<Arrangement>()->Reposition();
}
