/*
 * Takes a still of the screen and thins it out until the live picture shows again. OnCreate finds
 * the texture and keeps it unseen; CaptureScreenShotFade then fills it and drives its alpha, so
 * OnCreate must have run first.
 */
#include "core/widgets/effects/CaptureScreenShot.h"

#include "core/ui/UIManager.h"
#include "core/widgets/effects/EasyCurves.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Texture.h"

namespace {

constexpr float Height = UIManager::RESOULTION_HEIGHT + 1;  // So that it leaves no seam.
constexpr int Depth = 100;

}  // namespace

KNOWN_TO_LAYOUTS(CaptureScreenShot)

void CaptureScreenShot::OnCreate() {
  uiTexture = Layout::Need<Texture>(*object);
  uiTexture->alpha = 0;
  uiTexture->size = {static_cast<float>(*UIManager::CUSTOM_WIDTH), Height};
  uiTexture->depth = Depth;
}

Ref<Picture> CaptureScreenShot::GetCaptureScreenShot() { return Picture::FromImage(Renderer::CaptureScreen()); }

void CaptureScreenShot::OnCaptureScreenShot() { uiTexture->picture = GetCaptureScreenShot(); }

Sequence CaptureScreenShot::CaptureScreenShotFade() {
  // The capture waits for the end of the frame, when there is a whole picture to take.
  co_await EndOfFrame();
  OnCaptureScreenShot();
  for (float time = 0; time < 1;) {
    time += Clock::Current().delta;
    // The curve does not clamp, so min keeps a last step such as 1.01 from giving a negative
    // alpha. The still lingers, then goes quickly: alpha is about 0.97 at half time and 0.5 at
    // 0.9.
    uiTexture->alpha = EasyCurves::easeInExpo(1, 0, std::min(time, 1.0f));
    co_await NextFrame();
  }
  uiTexture->alpha = 0;
}
