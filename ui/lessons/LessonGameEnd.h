// What a lesson's match has brought, over its scene. It leads on to the lobby.
#pragma once

#include "engine/scene/Screen.h"

class ScoreboardUI;

class LessonGameEnd : public Screen {
 private:
  void Fill(Layout& layout) override;
  bool OnBackKey() override;

  void OnClickNext();

  Ref<ScoreboardUI> scoreboard;
};
