// One of a card's two skill slots: its skill, a mark while it is empty, or the level that opens it. Its style is
// SkillSlot:
//
//   <SkillIConUI name="skillIcons" style="SkillSlot" repeat="2" step="100 0"/>
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Label;
class Sprite;
class StarGradeUI;
class UserPlayerData;

namespace QuintaroTable {
struct Skill;
}

class SkillIConUI : public Screen {
 public:
  void SetSkillInfoIcon(const Ref<UserPlayerData>& card, int slot, Action<int> onClick);
  // A tap names the skill; the arrow of that note stands at this share of its width.
  void SetTooltipIcon(const Ref<UserPlayerData>& card, int slot, float horizentalRate);

 private:
  void Fill(Layout& layout) override;

  void SetIcon(const UserPlayerData& card, int slot);
  void ShowName(const Row<QuintaroTable::Skill>& skill, float horizentalRate);
  void OnClickIcon() { iconClk(skillSlotIdx); }

  Ref<Sprite> sp_Icon, sp_New;
  Ref<SceneObject> lockObj;
  Ref<Label> lb_LockLv;
  Ref<StarGradeUI> starGrade;

  int skillSlotIdx = 0;
  Held<int> iconClk{this};
};
