#include "engine/render/Camera.h"
#include "match/cameras/FieldViewCameraControl.h"
#include "tests/support/AppTest.h"

namespace {

class FieldViewCameraTest : public AppTest {
 protected:
  using View = FieldViewCameraControl::VIEW_TYPE;

  FieldViewCameraTest() { control->SetTarget(ball, {}, FieldViewCameraControl::DefaultLens); }

  // How far its view is off the ball, in metres there.
  float Miss() const {
    const Vec3 way = ball->position - control->object->position;
    return Distance(control->object->Forward() * way.Length(), way);
  }

  Ref<FieldViewCameraControl> control = SceneObject::Make()->Add<FieldViewCameraControl>();
  Ref<SceneObject> ball = SceneObject::Make();
};

TEST_F(FieldViewCameraTest, ItStaysInTheParkAndOnItsTarget) {
  ball->position = {-8, 0, -2};
  for (View view : {View::DEFENSE, View::DEFENSE2, View::EFFECT_ZOOMTARGET}) {
    control->CameraSetting(view);
    RunSeconds(4);
    EXPECT_GE(control->object->position.z, -24) << ToText(view);
    EXPECT_LT(Miss(), 0.5f) << ToText(view);
  }
}

TEST_F(FieldViewCameraTest, ABallBehindThePlateIsFilmedFromTheFarSideForGood) {
  ball->position = {2, 0, -6};
  RunFrames();
  ball->position = {2, 0, 10};
  RunSeconds(4);
  EXPECT_EQ(control->m_viewType, View::DEFENSE_BACK);
  EXPECT_NEAR(control->object->position.z, 65, 0.5f);
  EXPECT_LT(Miss(), 1);
}

TEST_F(FieldViewCameraTest, AnOrbitMakesHalfATurnAndThenFollows) {
  ball->position = {0, 0, 40};
  control->CameraSetting(View::EFFECT_ROTATETARGET);
  RunSeconds(2.26f);
  EXPECT_EQ(control->m_viewType, View::EFFECT_ROTATETARGET);
  RunSeconds(0.1f);
  EXPECT_EQ(control->m_viewType, View::DEFENSE2);
  EXPECT_NEAR(control->object->position.x, 0, 0.1f);
  EXPECT_NEAR(control->object->position.z, 95, 0.1f);
}

TEST_F(FieldViewCameraTest, AFixedPointIsLookedAtOnceThroughTheDefaultLens) {
  ball->position = {30, 0, 30};
  control->SetTarget(ball->position, FieldViewCameraControl::DefaultLens);
  EXPECT_EQ(control->object->Get<Camera>()->fieldOfView, 18);
  EXPECT_LT(Miss(), 1);
}

}  // namespace
