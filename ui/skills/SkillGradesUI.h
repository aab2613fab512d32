// A skill at every star grade: how often it acts, and how strong each of its effects is.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Label;
class WidgetTable;

namespace QuintaroTable {
struct Skill;
}

class SkillGradesUI : public Screen {
 public:
  // The grades from one star on. The one that is equipped is marked.
  void Setting(const List<Row<QuintaroTable::Skill>>& grades, const Row<QuintaroTable::Skill>& equipped);

 private:
  // What the effect at that place works on, and with which swing.
  struct EffectLine {
    void Fill(Layout& layout);

    Ref<SceneObject> row, hitType;
    Ref<Label> title, desc, lb_HitType;
  };
  // The values stand in the last columns.
  struct GradeLine {
    void Fill(Layout& layout);

    Ref<SceneObject> equipBg;
    Ref<Label> lb_Rate;
    std::vector<Ref<Label>> values;
  };

  void Fill(Layout& layout) override;
  void ShowEffects(const QuintaroTable::Skill& skill);

  std::vector<EffectLine> effects;
  Ref<WidgetTable> effectGrid;
  std::vector<Ref<Label>> lb_skillEffectTitle;  // The heads of the columns.
  std::vector<GradeLine> gradeLines;
};
