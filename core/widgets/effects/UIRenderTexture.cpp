/*
 * SetMake creates the picture and shows it; Release undoes both.
 */
#include "core/widgets/effects/UIRenderTexture.h"

#include "engine/widgets/Texture.h"

SCREEN(UIRenderTexture, Screen, WIDGETS(uITexture))

void UIRenderTexture::SetMake(int width, int height) {
  uITexture->picture = RenderTex = Picture::RenderTarget(width, height);
}

void UIRenderTexture::Release() {
  // A picture that has since replaced this one stays.
  if (uITexture && uITexture->picture == RenderTex) uITexture->picture = {};
  RenderTex = {};
}
