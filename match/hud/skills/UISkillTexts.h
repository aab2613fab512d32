// The banners that tell of skills in a line each. They slide in one after the other, and push the older ones up.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"
#include "model/cards/InGameSkill.h"

class Label;
class Sprite;
class Widget;

class UISkillText : public Screen {
 public:
  void Setting(const Ref<InGameSkill>& shown, InGameSkillManager::PlayerType playerType);
  void Play(Action<Ref<UISkillText>> onEnd);

  Ref<InGameSkill> skill;

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Play();

  Ref<Widget> banner;
  Ref<Label> targetLbl2, textStat;
  Ref<Sprite> skillIcon;
  std::array<Ref<SceneObject>, 4> back;  // Plain, for a penalty, for running (over the plain one), for fielding.
  Action<Ref<UISkillText>> ended;
};

class UISkillTexts : public Screen {
 public:
  // It is dropped if the same is waiting already, or if no banner is free.
  void SetSkillText(const Ref<InGameSkill>& skill, InGameSkillManager::PlayerType playerType, float delay);

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;
  Sequence Co_SetSkillText(Ref<InGameSkill> skill, InGameSkillManager::PlayerType playerType, float delay);
  void UISkillTextEnd(Ref<UISkillText> banner);

  std::vector<Ref<UISkillText>> poolTexts, waitTexts, playTexts;
  float lineHeight = 46;
  float waitTime = 0;  // Until the next may start.
};
