// The two at the plate, in the lower corners. A tap on a skill or on the ability tells more about it.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Animator;
class Label;
class NumberUI;
class Sprite;
class UserPlayerData;

namespace QuintaroTable {
struct Skill;
}

class PlayerPanel : public Screen {
 public:
  // It slides in and out. SetActive(false) takes it away at once.
  void Show();
  void Hide();
  void SetActive(bool active);
  virtual void SetInfo() = 0;

 protected:
  void Fill(Layout& layout) override;
  void SetCard(const Ref<UserPlayerData>& shown, std::string position, bool isMine);

 private:
  struct SkillSlot {
    void Fill(Layout& layout);
    void Set(const Row<QuintaroTable::Skill>& skill);

    Ref<SceneObject> noSkillObj, skillObj, skillInfoObj;
    Ref<Sprite> skillIcon;
    Ref<Label> skillName, skillDesc;
  };

  void SetAbility(const Row<QuintaroTable::Skill>& ability);
  void OnClickSkillIcon(int slot);
  void OnClickAbilityIcon();
  void CloseDetails();

  Ref<Animator> anim;
  Ref<Sprite> nameBack;
  Ref<Label> nameLb, positionLb;
  Ref<NumberUI> ovrNumber;
  Ref<SceneObject> meObj;

  Ref<SceneObject> abilityObj, missionInfoObj;
  Ref<Label> nameAbility, abilityLv, missionDesc;
  Ref<Sprite> abilitySprite, abilityFrame;

  Ref<SceneObject> skillUIObj;
  std::array<SkillSlot, 2> skills;

  Ref<UserPlayerData> card;
  bool isOpen = false;
};

class BatterInfo : public PlayerPanel {
 public:
  void SetInfo() override;
};

class PitcherInfo : public PlayerPanel {
 public:
  void SetInfo() override;

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> ballCountUIObj;
  Ref<Label> ballCount;
};
