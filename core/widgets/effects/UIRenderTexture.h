// Not called by the game.
// A picture for a camera to draw into, shown in a texture.
#pragma once

#include "engine/scene/Screen.h"

class Picture;
class Texture;

class UIRenderTexture : public Screen {
 public:
  void SetMake(int width, int height);
  void Release() override;  // Lets go of the picture. Anyone may call it.

  Ref<Picture> RenderTex;

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> uITexture;
};
