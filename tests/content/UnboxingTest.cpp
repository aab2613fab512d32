/*
 * Takes one box of each rarity through its animation: the tape is moved back and forth with the
 * animator stopped, then the box opens at normal speed and only the effects of its own light may
 * show.
 */
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "tests/support/AppTest.h"

namespace {

using UnboxingTest = AppTest;

TEST_F(UnboxingTest, TheTapeFollowsAFingerAndTheBoxOpensInTheLightOfItsRarity) {
  const std::vector<std::string> lights = {"Base", "Allstar", "Legend"};
  for (const std::string& light : lights) {
    SCOPED_TRACE(light);
    Ref<Animator> box = Make<Animator>(Template::Named("InGame/Box_Class/Box_Class"));
    auto part = [&](const std::string& name) { return box->object->FindBelow(name); };
    auto play = [&](const std::string& state, float time) {
      // The states of "Base" have no suffix; the others end in theirs, as in "UnBoxing_Legend".
      box->Play("Base Layer." + state + (light == "Base" ? "" : "_" + light), 0, time);
      RunSeconds(0.1f);
    };
    auto ends = [&] { return RunUntil([&] { return box->HasEnded(); }); };
    ASSERT_TRUE(ends());

    // At speed 0 the pose stays at the time given to play, as under a finger that holds still.
    // Going back to 0 has to bring the tape back down.
    box->speed = 0;
    const float sealed = part("Tape1")->WorldPosition().y;
    play("Tape_UnLock", 0.65f);
    EXPECT_GT(part("Tape1")->WorldPosition().y, sealed + 0.3f);
    play("Tape_UnLock", 0);
    EXPECT_NEAR(part("Tape1")->WorldPosition().y, sealed, 0.01f);

    // Without this the next states would stand still and never end.
    box->speed = 1;
    play("UnBoxing", 0);
    ASSERT_TRUE(ends());
    // The flap now faces more than a right angle away from forward.
    EXPECT_LT((part("FrontFlap")->rotation * Vec3::Forward).z, 0);
    play("UnBoxing_Idle", 0);
    ASSERT_TRUE(ends());
    for (const std::string& other : lights) {
      for (const char* kind : {"Seam", "Rays", "Blast", "Flash"}) {
        EXPECT_EQ(part(kind + other)->IsShown(), other == light) << kind << other;
      }
    }
    box->object->DestroyNow();
  }
}

}  // namespace
