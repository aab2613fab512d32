// One base before a half: a live picture of it, and the card of the runner who stands there.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class NumberUI;
class Picture;
class Sprite;
class Texture;
class UserBatterData;

class RunnerStateCamera : public Screen {
 public:
  // Without a batter the base is empty.
  void Setting(const Ref<UserBatterData>& batter, int number, const Ref<Picture>& film);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> view;
  Ref<SceneObject> charInfo, noRunner, skill;
  Ref<Label> hitNum, runnerName, skillName;
  Ref<NumberUI> ovr;
  Ref<Sprite> skillIcon;
};
