/*
 * Switches one camera between shots and checks its place, direction and view as time runs. The
 * director moves the camera to the live shot by a cut or a blend, and a shot may itself follow and
 * look at an object. The tests read the camera rather than the shots, since the camera is what
 * holds the blended result.
 */
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "engine/world/Director.h"
#include "tests/support/AppTest.h"

namespace {

struct DirectorTest : AppTest {
  Ref<SceneObject> set = Make(Template::Parse(R"(<object>
    <camera name="Main" is="director" shots="Shots" opensWith="1"/>
    <object name="Ball" at="0 0 10"/>
    <billboard name="Sign"/>
    <object name="Shots">
      <shot id="1" fieldOfView="20" blend="Linear" blendSeconds="1"/>
      <shot id="2" at="10 0 0" fieldOfView="60" blend="Linear" blendSeconds="1" hidden="true" sees="Batter"/>
      <shot id="3" follow="Ball" followOffset="-5 0 0" followLag="0.5" lookAt="Ball"/>
      <shot id="4" at="99" startsAtCamera="true"/>
      <shot id="5" at="0 20 0" blend="Linear" blendSeconds="1" blendsFrom="2"/>
    </object>
  </object>)"));
  // The members below are looked up in set, which therefore has to stay declared before them.
  Ref<Director> director = set->GetBelow<Director>();
  Ref<Camera> camera = set->GetBelow<Camera>();
  Ref<SceneObject> ball = set->Find("Ball");

  Vec3 Place() const { return camera->object->WorldPosition(); }
};

TEST_F(DirectorTest, BlendsByGameTimeFromWhereverTheCameraIs) {
  EXPECT_EQ(camera->fieldOfView, 20);
  director->Switch(2);
  // Layers change at once while place and field of view blend.
  EXPECT_EQ(camera->layers, Layers::Mask(Layers::Named("Batter")));
  // The live shot, hidden in the layout, is now the one that is shown.
  EXPECT_EQ(set->GetAllBelow<Shot>(SceneObject::Hidden::Skip), std::vector{director->Find(2)});
  app.clock.timeScale = 0.5f;
  // Half of the blend in game time: 5 of 10 units, and 40 between 20 and 60.
  RunSeconds(1);
  EXPECT_THAT(Place(), IsNear(Vec3{5, 0, 0}));
  EXPECT_NEAR(camera->fieldOfView, 40, 0.01);

  // This blend starts from x = 5, where the camera is, and not from the place of shot 2. Halfway
  // home is 2.5.
  director->Switch(1);
  RunSeconds(1);
  EXPECT_THAT(Place(), IsNear(Vec3{2.5f, 0, 0}));
  RunSeconds(1.1f);
  EXPECT_FALSE(director->IsBlending());
  EXPECT_EQ(Place(), Vec3());
}

TEST_F(DirectorTest, AShotMayBlendFromOneOtherAndCutFromTheRest) {
  director->Switch(5);
  // Coming from shot 1 this is a cut. Coming from shot 2, below, the camera is still at that
  // shot's place right after the switch.
  EXPECT_EQ(Place(), Vec3(0, 20, 0));
  director->Switch(2);
  RunSeconds(1.1f);
  director->Switch(5);
  EXPECT_EQ(Place(), Vec3(10, 0, 0));
}

TEST_F(DirectorTest, IgnoresUnknownAndLiveShotsAndKeepsOnlyTheNewestDelayedSwitch) {
  director->Switch(2);
  director->Switch(2);
  director->Switch(77);
  // Had the second Switch(2) counted, the previous shot would now be 2.
  EXPECT_EQ(director->previous->id, 1);

  director->SwitchAfter(3, 0.1f);
  director->SwitchAfter(4, 0.5f);
  RunSeconds(0.4f);
  EXPECT_EQ(director->live->id, 2);
  Vec3 before = Place();
  RunSeconds(0.2f);
  EXPECT_EQ(director->live->id, 4);
  // Shot 4 takes over where the camera is, despite its own place at 99. Until then the blend moves
  // 10 units a second, so about 1 unit in the 0.1 seconds left.
  EXPECT_LT(Distance(Place(), before), 1.1f);

  ExpectError("another shot has the id 1");
  director->Collect(Make(Template::Parse("<shot id='1'/>")));
}

TEST_F(DirectorTest, ACutJumpsToItsTargetsThenLagsAndSurvivesTheirEnd) {
  director->Switch(3);
  EXPECT_THAT(Place(), IsNear(Vec3{-5, 0, 10}));
  EXPECT_THAT(camera->object->Forward(), IsNear(Vec3::Right));

  ball->position.z = 20;
  RunSeconds(0.5f);
  // The lag closes the gap exponentially: 10 + 10 * (1 - 1/e) after 0.5 seconds.
  EXPECT_NEAR(Place().z, 16.32, 0.01);
  // The aim does not lag: the ball stays in the middle of the screen.
  EXPECT_THAT(camera->WorldToScreen(ball->position).XY(), IsNear(Vec2{800, 450}));
  EXPECT_THAT(set->Find("Sign")->Forward(), IsNear(camera->object->Forward()));

  ball->DestroyNow();
  RunFrames(2);
  EXPECT_NEAR(Place().z, 16.32, 0.01);
}

}  // namespace
