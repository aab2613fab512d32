/*
 * Lays out a skill as a table, with a row for each star grade and a column for each effect, under
 * a list that says what the effects are. Setting takes the descriptions and column heads from the
 * first grade through ShowEffects, then fills the chance and strengths grade by grade. Heads and
 * values are both pushed to the right by the same rule, which keeps each value under its head as
 * long as the grades have equally many effects.
 */
#include "ui/skills/SkillGradesUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTable.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/skills/SkillEffectsUI.h"

namespace {

// Indexed by the effect's position, so a skill with several effects can have three at most.
constexpr SysMessageType EffectNames[] = {SysMessageType::Card_Skill_Effect1, SysMessageType::Card_Skill_Effect2,
                                          SysMessageType::Card_Skill_Effect3};

// A lone effect needs no number.
std::string NameOfEffect(int index, int count) {
  return TextOf(count == 1 ? SysMessageType::Card_Skill_Effect : EffectNames[index]);
}

}  // namespace

SCREEN(SkillGradesUI, Screen, WIDGETS(effects, effectGrid, lb_skillEffectTitle, gradeLines))

void SkillGradesUI::EffectLine::Fill(Layout& layout) { WIDGETS(row, title, desc, hitType, lb_HitType) }
void SkillGradesUI::GradeLine::Fill(Layout& layout) { WIDGETS(lb_Rate, values, equipBg) }

void SkillGradesUI::Setting(const List<Row<QuintaroTable::Skill>>& grades, const Row<QuintaroTable::Skill>& equipped) {
  // The first grade speaks for all of them, so the list must not be empty.
  ShowEffects(*grades[0]);
  for (int i = 0; i < std::min<int>(std::ssize(gradeLines), grades.Count()); ++i) {
    const GradeLine& line = gradeLines[i];
    const auto strengths = Tables().skillEffectTable.GetSkillEffects(grades[i]->SkillEffectId);
    // With 3 columns and 2 effects firstUsed is 1: column 0 stays blank, and columns 1 and 2 take
    // strengths 0 and 1.
    const int columns = int(std::ssize(line.values)), firstUsed = columns - strengths.Count();
    line.lb_Rate->text = ChanceOf(*grades[i]);
    for (int column = 0; column < columns; ++column) {
      line.values[column]->text =
          column < firstUsed ? "" : SkillEffectTable::GetSkillEffectValueString(strengths[column - firstUsed]);
    }
    // The slot may be empty, so equipped is tested before it is read. The basic id must match as
    // well as the star, or a different skill of the same grade would be marked.
    line.equipBg->SetActive(equipped && equipped->SkillBasicId == grades[i]->SkillBasicId &&
                            equipped->StarGrade == grades[i]->StarGrade);
  }
}

void SkillGradesUI::ShowEffects(const QuintaroTable::Skill& skill) {
  const auto rows = Tables().skillEffectTable.GetSkillEffects(skill.SkillEffectId);
  const int count = rows.Count();
  for (int i = 0; i < std::ssize(effects); ++i) {
    const EffectLine& line = effects[i];
    line.row->SetActive(i < count);
    if (i >= count) continue;
    line.title->text = NameOfEffect(i, count);
    line.desc->text = TextOf(rows[i]->ValueNameId);
    line.lb_HitType->text = NameOfSwing(*rows[i]);
    line.hitType->SetActive(!line.lb_HitType->text.empty());
  }
  // Called once the rows are shown or hidden and their texts set, since both bear on the layout.
  effectGrid->Reposition();
  // The same shift as for the values in Setting; change one and the other must follow.
  const int firstUsed = int(std::ssize(lb_skillEffectTitle)) - count;
  for (int column = 0; column < std::ssize(lb_skillEffectTitle); ++column) {
    lb_skillEffectTitle[column]->text = column < firstUsed ? "" : NameOfEffect(column - firstUsed, count);
  }
}
