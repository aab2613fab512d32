// Not called by the game.
// Holds a still of the screen in the texture of its object, and fades it away over what goes on below.
#pragma once

#include "engine/scene/Screen.h"

class Picture;
class Texture;

class CaptureScreenShot : public Screen {
 public:
  static Ref<Picture> GetCaptureScreenShot();

  void OnCaptureScreenShot();
  // For the caller to start. It captures this frame and takes a second.
  Sequence CaptureScreenShotFade();

 private:
  void OnCreate() override;

  Ref<Texture> uiTexture;
};
