// A component that tells somebody when it is destroyed, unless the whole application is ending.
#pragma once

#include "engine/scene/Screen.h"

class BaseContainer : public Screen {
 public:
  Action<> onCloseCallback;
  bool isQuit = false;

 protected:
  virtual void OnAwake() {}
  virtual void OnUpdate() {}
  virtual void Quit() {}

 private:
  void OnCreate() final { OnAwake(); }
  void OnFrame() final { OnUpdate(); }
  void OnQuit() final { isQuit = true; }
  void OnDestroy() final;
};
