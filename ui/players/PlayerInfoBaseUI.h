// A card's two skills and its ability. A tap on one shows what it does, in the place of the rest.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/players/InfoSide.h"

class Label;
class PlayerInfoSkillUI;
class PlayerInfoUniqueSkill;
class SkillIConUI;
class Sprite;
class UserPlayerData;

class PlayerInfoBaseUI : public Screen {
 public:
  void SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnSkillUpdate(int basicId);
  void SkillInfoSet();
  void ShowOnly(const Ref<SceneObject>& part);
  void SkillIconClk(int slot);
  void UniqueButtonClk();
  void OnClickOk();

  std::vector<Ref<SkillIConUI>> skillUIList;
  std::vector<Ref<SceneObject>> batterSlots, pitcherSlots;  // What the slots are for.
  Ref<Sprite> sp_Ability, sp_AbilityFrame;
  Ref<SceneObject> abilityLock, abilityLvObj, abilityAlert;
  Ref<Label> lb_AbilityLv;
  Ref<SceneObject> overview;
  Ref<PlayerInfoSkillUI> skillInfo;
  Ref<PlayerInfoUniqueSkill> uniqueSkill;

  Ref<UserPlayerData> playerData;
  E_UIPOS UIPos = E_UIPOS::LEFT;
};
