// Not called by the game.
// A sign on the loading screen that the connection is gone. It starts hidden, and slides in each time it is shown.
#pragma once

#include "engine/scene/Screen.h"

class TweenPosition;

class LoadingDisconnect : public Screen {
 public:
  void Disconnect(bool show);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { object->Hide(); }

  Ref<TweenPosition> tweenPosition;
};
