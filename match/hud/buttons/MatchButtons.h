// The two buttons in the upper left corner.
#pragma once

#include "engine/scene/Screen.h"

// Offers to give up a drill or a scrapbook stage: on a tap, on the back key, and on coming back to the game.
class InGamePauseBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { HearBackKey(BackKeyLevel::Page); }
  bool OnBackKey() override;
  void OnPause(bool paused) override;
  void OnClickPause();
};

// Lets the computer play the user's side. It takes over between pitches.
class IngameAutoBtn : public Screen {
 public:
  void Show(bool active);

 private:
  void Fill(Layout& layout) override;
  void OnClickAuto();
  void Refresh();

  Ref<SceneObject> onObj, offObj;  // The user's wish,
  Ref<SceneObject> activeObj;      // and that it is in force.
};
