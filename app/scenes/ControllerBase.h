// The base of the scenes' controllers. One is live at a time: it outlasts its scene until the next one wakes.
#pragma once

#include "engine/scene/Screen.h"

class ControllerBase : public Screen {
 public:
  // The wake-up: starts the application if nobody has, and ends the controller before. A derived class calls it first.
  void OnCreate() override;

  // After a loading screen the loading manager calls these: behind the black screen, and once the scene has faded in.
  virtual void ControlStart() {}
  virtual void FadeInCallback() {}
  // It is being replaced: its screens and its object go.
  virtual void ControlEnd();

  // The back key, when no dialog, wait indicator, loading screen or popup has taken it.
  virtual void GoBack() {}

  void Quit();

 private:
  bool OnBackKey() final;
};
