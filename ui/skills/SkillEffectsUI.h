// What a skill does, a line for each effect. Its style is SkillLines:
//
//   <SkillEffectsUI name="effects" style="SkillLines">
//     <widget name="lines" style="SkillLine" repeat="3"/>
//   </SkillEffectsUI>
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Label;
class Sprite;

namespace QuintaroTable {
struct Skill;
struct SkillEffect;
}  // namespace QuintaroTable

// How often it acts when its time has come.
std::string ChanceOf(const QuintaroTable::Skill& skill);
// The swing that an effect needs; empty if any will do.
std::string NameOfSwing(const QuintaroTable::SkillEffect& effect);

class SkillEffectsUI : public Screen {
 public:
  // Where a line has room for it, what the next level does stands beside it.
  void Setting(const QuintaroTable::Skill& skill, const Row<QuintaroTable::Skill>& next = {});

 private:
  // An arrow tells the good from the bad.
  struct Line {
    void Fill(Layout& layout);

    Ref<SceneObject> row;
    Ref<Sprite> icon, arrow;
    Ref<Label> lb_Name, lb_Value, lb_Next, lb_HitType;
  };

  void Fill(Layout& layout) override;

  std::vector<Line> lines;
};
