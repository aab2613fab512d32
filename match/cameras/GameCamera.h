// Not called by the game.
// A further camera that draws into a picture, and one that holds on to the main camera's view, to fade from.
#pragma once

#include "engine/scene/Screen.h"

class Camera;
class Picture;

class GameCamera : public Screen {
 public:
  void CreateRenderTexture(int width, int height);

  Ref<Picture> renderTexture;

 protected:
  void OnCreate() override;
  void Release() override { renderTexture = {}; }

  Ref<Camera> myCamera;
};

class GameFadeCamera : public GameCamera {
 public:
  void InitCamera();
  // Takes the main camera's present place and lens, and films from there.
  void PrtScr();

 private:
  Ref<Camera> targetCamera;
};
