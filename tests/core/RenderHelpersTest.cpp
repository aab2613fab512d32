/*
 * The screen is drawn and its pixels are read back, to check a fading still picture of the screen
 * and a texture filled by a camera. One window serves the whole suite, while each test builds its
 * own sprites. Colours are compared at points chosen so that a flipped or missing picture would
 * show.
 */
#include <optional>

#include "core/widgets/effects/CaptureScreenShot.h"
#include "core/widgets/effects/UIRenderTexture.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/widgets/Texture.h"
#include "tests/core/CommonWidgetTest.h"

class RenderHelpers : public CommonWidgetTest {
 protected:
  static constexpr Vec3 Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

  // At 160 by 90 the window is a tenth of the 1600 by 900 that the full sprites measure, so one
  // pixel stands for ten units.
  static void SetUpTestSuite() { window.emplace(Window::Options{"Test", {160, 90}, true}); }
  static void TearDownTestSuite() { window.reset(); }

  RenderHelpers() {
    window->Poll();
    Renderer::Start().drawsFrames = false;
    RunFrames();
  }

  // From the upper left corner.
  static Vec3 SeenAt(int x, int y) {
    Image screen = Renderer::CaptureScreen();
    const uint8_t* pixel = screen.At(x, y);
    return Vec3{float(pixel[0]), float(pixel[1]), float(pixel[2])} / 255;
  }

  static inline std::optional<Window> window;
};

TEST_F(RenderHelpers, AStillCoversTheChangedScreenUprightUntilItHasFaded) {
  Show("<sprite image='White' color='#0000ff' size='1600 900'/>");
  // Its lower right corner lies in the middle of the screen, so it covers just the upper left
  // quarter.
  Ref<SceneObject> corner = Show("<sprite image='White' color='#ff0000' size='800 450' pivot='BottomRight'/>");
  auto capture = Show<CaptureScreenShot>("<texture is='CaptureScreenShot'/>");
  capture->Start(capture->CaptureScreenShotFade());
  RunFrames();
  corner->Hide();
  // The red sprite is hidden by now, so red can only come from the still. Blue at the lower left
  // shows that the still isn't upside down.
  EXPECT_LT(Distance(SeenAt(20, 20), Red), 0.02f);
  EXPECT_LT(Distance(SeenAt(20, 70), Blue), 0.02f);
  RunSeconds(1.1f);
  EXPECT_THAT(SeenAt(20, 20), IsNear(Blue));
}

TEST_F(RenderHelpers, ARenderTextureShowsWhatItsCameraSeesUntilItIsReleased) {
  Show("<sprite image='White' color='#0000ff' size='1600 900'/>");
  auto view = Show<UIRenderTexture>("<UIRenderTexture><texture name='uITexture' size='400'/></UIRenderTexture>");
  view->SetMake(64, 64);
  auto camera = Make<Camera>(Template::Parse("<camera background='#00ff00'/>"));
  // With no layers the camera draws nothing but its green background, which then fills the
  // texture.
  camera->layers = 0;
  camera->target = view->RenderTex;
  EXPECT_THAT(SeenAt(80, 45), IsNear(Green));
  view->Release();
  EXPECT_THAT(SeenAt(80, 45), IsNear(Blue));
}
