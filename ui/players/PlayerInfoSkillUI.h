// What the skill in one of a card's slots does.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class SkillEffectsUI;
class Sprite;
class StarGradeUI;
class UserPlayerData;

class PlayerInfoSkillUI : public Screen {
 public:
  // Call it again for another card or slot. The slot has to hold a skill, since the texts are read
  // from it.
  void SetSkillInfo(const Ref<UserPlayerData>& card, int skillSlot);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnSkillUpdate(int basicId);
  void SkillInfoSet();
  void OnClickChange();

  Ref<Sprite> sp_Icon;
  Ref<Label> lb_Name, lb_Desc, lb_Rate;
  Ref<StarGradeUI> starGrade;
  Ref<SkillEffectsUI> effects;
  Ref<SceneObject> btn_Change;

  Ref<UserPlayerData> playerData;
  // Counts from 0. Kept beside the card so that an update can look the skill up again.
  int slot = 0;
};
