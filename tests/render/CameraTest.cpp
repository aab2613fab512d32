/*
 * Checks that a camera maps world points to the screen and back without a window, and that the
 * list of live cameras follows enabling, depth and destruction.
 */
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

namespace {

using CameraTest = AppTest;

TEST_F(CameraTest, ProjectsWithoutAWindow) {
  struct Case {
    const char* camera;
    Vec3 world, screen;
  };
  for (const Case& test : {
           // The screen is 1600 by 900 with y upwards. At depth 10 half its height spans 10 units,
           // or 45 pixels each, which gives 800 + 450 = 1250 and 450 - 225 = 225. The third number
           // stays the depth.
           Case{"<camera fieldOfView='90'/>", {10, -5, 10}, {1250, 225, 10}},
           {"<camera fieldOfView='90' at='0 2 0' turn='0 90 0' scale='7'/>", {10, 2, 10}, {350, 450, 10}},
           {"<camera fieldOfView='90' targetSize='200 100'/>", {4, 4, 4}, {150, 100, 4}},
           {"<camera orthographic='true' halfHeight='225'/>", {100, 100, 30}, {1000, 650, 30}},
       }) {
    auto camera = Make<Camera>(Template::Parse(test.camera));
    EXPECT_THAT(camera->WorldToScreen(test.world), IsNear(test.screen)) << test.camera;
    EXPECT_THAT(camera->ScreenToWorld(test.screen), IsNear(test.world)) << test.camera;
    Ray ray = camera->ScreenRay(test.screen.XY());
    EXPECT_THAT(ray.At(Distance(ray.origin, test.world)), IsNear(test.world)) << test.camera;
  }
}

TEST_F(CameraTest, OnlyLiveOnesAreListedByDepth) {
  auto rig = Make(Template::Parse("<object><camera depth='2' sees='UI 8'/><camera/><camera depth='1'/></object>"));
  auto cameras = rig->GetAllBelow<Camera>();
  // Bit 5 for UI and bit 8 for the bare number make 0x120.
  EXPECT_EQ(cameras[0]->layers, 0x120u);
  cameras[2]->SetEnabled(false);
  EXPECT_THAT(Camera::All(), testing::ElementsAre(cameras[1], cameras[0]));
  rig->DestroyNow();
  EXPECT_TRUE(Camera::All().empty());
  EXPECT_THROW(Make(Template::Parse("<camera sees='Nowhere'/>")), Failure);
}

}  // namespace
