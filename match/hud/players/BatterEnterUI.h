// The banner of a batter who steps up.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class NumberUI;
class Sprite;
class Texture;

// What he has done so far in a lesson.
class BatterLessonRecordUI : public Screen {
 public:
  void Set();

 private:
  void Fill(Layout& layout) override;

  std::array<Ref<Label>, 6> lb;  // By LessonXpGetType, from H1b.
};

class BatterEnterUI : public Screen {
 public:
  void Show(bool active);

 private:
  void Fill(Layout& layout) override;
  void SetBatter();

  Ref<SceneObject> banner, forLeftHander, forRightHander;  // It stands at one of the two, out of his way.
  Ref<Sprite> sp_NameBack, sp_Position;
  Ref<Texture> tx_Logo;
  Ref<Label> lb_PlayerName, lb_SkillName;
  Ref<NumberUI> ovrNumber;
  Ref<BatterLessonRecordUI> batterLesson;
};
