// The large board on which the abilities of the user's own cards are shown off, and how they weaken the opponent: one
// at a time.
#pragma once

#include <array>
#include <deque>

#include "engine/scene/Screen.h"
#include "model/cards/InGameSkill.h"

class Label;
class Sprite;
class Texture;

class InGameSkillInfo : public Screen {
 public:
  void Setting(const InGameSkill& skill);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> character;
  Ref<Sprite> skillIcon;
  Ref<Label> skillName, skillInfo;
};

class InGameSkillAlert : public Screen {
 public:
  // It is dropped if the same is showing or waiting. The delay counts only when nothing is.
  void Add(const Ref<InGameSkill>& skill, float delay);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_ShowAll(float delay);
  void ShowBoard(const InGameSkill& skill);

  std::array<Ref<InGameSkillInfo>, 4> skillInfos;  // Red, purple, green, blue.
  std::deque<Ref<InGameSkill>> skills;
};
