// The icons of skills over one player's head, one after the other, and the one inside a skill's effect.
#pragma once

#include <deque>

#include "match/hud/FieldTag.h"

class Sprite;

// Its layout says whether it is that of a boost or of a penalty.
class InGameSkillIcon : public FieldTag {
 public:
  // It is dropped if the same is showing or waiting.
  void Add(int skillId, const Ref<SceneObject>& overHead);

  void OnCameras() override;
  void OnHide() override;

 private:
  void Fill(Layout& layout) override;
  Sequence Co_ShowAll();

  Ref<SceneObject> anim;
  Ref<Sprite> skillIcon;
  float height = 0;  // Metres over the head.
  Ref<SceneObject> head;
  std::deque<int> skillIds;
};

class InGameSkillRcvEffect : public Screen {
 public:
  void SetSkillIcon(const std::string& spriteName);
};
