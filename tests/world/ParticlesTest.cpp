/*
 * Runs particle effects and a trail on the app's clock, then counts what is left or looks where it
 * is. Show wraps attributes and bursts in a template, and the tests let time pass with app.Frame,
 * RunFrames or RunSeconds before they look.
 */
#include "engine/scene/Template.h"
#include "engine/world/Particles.h"
#include "engine/world/Trail.h"
#include "tests/support/AppTest.h"

namespace {

struct ParticlesTest : AppTest {
  static Ref<Particles> Show(std::string attributes, std::string bursts = "") {
    return Make<Particles>(Template::Parse("<particles " + attributes + ">" + bursts + "</particles>"));
  }
};

TEST_F(ParticlesTest, AsManyAreBornAtAnyFrameRate) {
  struct Case {
    const char *attributes, *bursts;
    size_t afterTwoSeconds;
  };
  // A lifetime of 9 outlasts the test, so the count equals the births. Fractions must carry over
  // from loop to loop: 10.2 a second makes 20 in two seconds, though a loop lasts 0.03 and a frame
  // may span several. Bursts 0.09 apart fall at 0, 0.09 and so on to 1.98, which makes 23.
  for (const Case& test : {
           Case{"rate='10.5'", "", 10},
           {"rate='10.2' loop='true' duration='0.03'", "", 20},
           {"rate='10.5' delay='1.5'", "", 5},
           {"", "<burst count='3'/><burst time='1.5' count='4'/><burst time='2.5'/>", 7},
           {"loop='true' duration='0.09'", "<burst/>", 23},
           {"most='4'", "<burst count='9'/>", 4},
       }) {
    for (int framesASecond : {5, 100}) {
      auto effect = Show(std::string("lifetime='9' ") + test.attributes, test.bursts);
      for (int i = 0; i < 2 * framesASecond; ++i) app.Frame(TimeSpan::FromSeconds(1.0 / framesASecond));
      EXPECT_EQ(effect->particles.size(), test.afterTwoSeconds) << test.attributes << " at " << framesASecond;
      effect->object->DestroyNow();
    }
  }
}

TEST_F(ParticlesTest, EndByTimeStartAgainWhenShownAndLeaveTheAppsChanceAlone) {
  Random untouched = app.random;
  auto effect = Show("delay='0.2' lifetime='0.3 0.5'", "<burst count='20'/>");
  RunSeconds(0.4f);
  effect->particles.at(0).remainingLife = 0;
  RunFrames();
  EXPECT_EQ(effect->particles.size(), 19u);

  app.clock.timeScale = 0;
  RunSeconds(1);
  EXPECT_TRUE(effect->IsAlive());
  app.clock.timeScale = 1;
  // 0.4 seconds and a frame have already counted, so this ends a little more than 0.02 past the
  // full length.
  RunSeconds(effect->Length() - 0.38f);
  EXPECT_FALSE(effect->IsAlive());

  effect->object->Reshow();
  RunSeconds(0.3f);
  // The delay of 0.2 ran again, so they are 0.1 old, younger than the shortest life of 0.3.
  EXPECT_EQ(effect->particles.size(), 20u);
  EXPECT_EQ(app.random.Next(), untouched.Next());
}

TEST_F(ParticlesTest, InTheWorldTheyStartWhereTheEffectWasPlacedAndStayBehind) {
  auto effect = Show("inWorld='true' spread='0' speed='2' size='3' lifetime='9'", "<burst/>");
  effect->object->position = {7, 0, 0};
  effect->object->scale = Vec3::One * 2;
  RunFrames();
  effect->object->position = {};
  RunSeconds(1);
  // Speed 2 is doubled by the scale at birth, which gives 4 in a second; moving the effect back
  // leaves x at 7.
  EXPECT_THAT(effect->particles.at(0).position, IsNear(Vec3{7, 4, 0}));
  EXPECT_EQ(effect->particles[0].size, 6);
}

TEST_F(ParticlesTest, ATrailKeepsTheLastOfItsWayAndShrinksAtRest) {
  auto trail = Make<Trail>(Template::Parse("<trail time='0.09'/>"));
  for (int i = 1; i <= 20; ++i) {
    trail->object->position.x = i;
    RunFrames();
  }
  EXPECT_EQ(trail->points.front().position.x, 20);
  // 0.09 seconds are 4.5 frames of 0.02, so the tail is cut halfway between the points at 15 and
  // 16.
  EXPECT_NEAR(trail->points.back().position.x, 15.5, 0.001);
  RunSeconds(0.2f);
  EXPECT_EQ(trail->points.size(), 1u);
  trail->object->Reshow();
  EXPECT_TRUE(trail->points.empty());
}

}  // namespace
