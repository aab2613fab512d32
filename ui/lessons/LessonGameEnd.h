// What a lesson's match has brought, over its scene. It leads on to the next team, or to the farewell of the course.
#pragma once

#include "ui/lessons/LessonRecordBar.h"

class Animator;
class ScoreboardUI;
class Texture;
class UIModelView;

class LessonGameEnd : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  bool OnBackKey() override;

  void ShowResult();
  void OnClickNext();

  Ref<Animator> resultAnim;
  Ref<ScoreboardUI> scoreboard;
  LessonRecordBars xp, gold;
  Ref<UIModelView> modelview;
  Ref<Texture> teamLogo;
  Ref<SceneObject> SpecialTicketInfo;
};
