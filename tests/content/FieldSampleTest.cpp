/*
 * Runs the field sample until five calls have sounded, checks their order, and looks at the scene
 * at the instant each "Safe" is heard.
 */
#include "engine/device/Speaker.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Figure.h"
#include "tests/support/AppTest.h"

namespace {

using FieldSampleTest = AppTest;

TEST_F(FieldSampleTest, ItsPlaysComeRoundAndTheRunnerBeatsTheThrow) {
  std::vector<std::string> calls;
  auto hear = [&](const std::string& sound) {
    if (!sound.starts_with("07_SFX_")) return;
    calls.push_back(sound.substr(7));
    // At a "Safe" the runner's right foot must be within 0.5 of third base while the ball already
    // hangs below the third baseman.
    if (calls.back() != "Safe") return;
    Vec3 foot = Scenes::Current().Find("runner")->Get<Figure>()->Bone("Bip001 R Foot")->WorldPosition();
    EXPECT_LT(Distance(foot, Vec3{-19.13f, 0.1f, 19.4f}), 0.5f);
    EXPECT_TRUE(Scenes::Current().Find("thirdBaseman")->FindBelow("ball"));
  };
  // The listener is added before the sample starts, so that no early call is missed.
  Speaker::Current().started.Add({Nobody, hear});
  Samples::Find("field")();
  ASSERT_TRUE(RunUntil([&] { return calls.size() == 5; }));
  EXPECT_THAT(calls, testing::ElementsAre("Strike", "Safe", "Out", "Strike", "Safe"));
  EXPECT_FALSE(WasLogged("lacks") || WasLogged("has no"));
}

}  // namespace
