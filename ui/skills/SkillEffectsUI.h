// What a skill does, a line for each effect. Its style is SkillLines:
//
//   <SkillEffectsUI name="effects" style="SkillLines">
//     <widget name="lines" style="SkillLine" repeat="3"/>
//   </SkillEffectsUI>
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class Sprite;

namespace QuintaroTable {
struct Skill;
}

class SkillEffectsUI : public Screen {
 public:
  void Setting(const QuintaroTable::Skill& skill);

 private:
  // With an arrow, it tells the good from the bad.
  struct Line {
    void Fill(Layout& layout);

    Ref<SceneObject> row;
    Ref<Sprite> icon, arrow;
    Ref<Label> lb_Name, lb_Value;
  };

  void Fill(Layout& layout) override;

  std::vector<Line> lines;
};
