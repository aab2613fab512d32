#include "engine/scene/Layers.h"
#include "match/fielding/Fielder.h"
#include "tests/support/MatchTest.h"

namespace {

using ClearViewTest = MatchTest;

// In a club's co-op the sides change before the picture of the last out does. Who was left out of it as a runner now
// fields, and is left out again.
TEST_F(ClearViewTest, WhoeverWasLeftOutIsThenSeenInHisLatestRole) {
  Enter({.first = true, .second = true, .third = true, .outs = 2});
  Stage::BatBall(90, 40, 28);
  Game().InitRandomValue(List<int32_t>{1'500'000'000});  // Nobody drops it.
  ASSERT_TRUE(RunUntil([] { return ThePlay().m_sceneChangeType == SceneChangeType::AttackRotation; }));
  const int half = Count().m_rotationCount;
  Game().GameMode = GameMode::ClubCooperation;
  ASSERT_TRUE(RunUntil([&] { return Count().m_rotationCount > half; }));
  Game().GameMode = GameMode::Single;
  Stage::RunToNextTurn();
  for (const FieldPlayer& fielder : Fielders().All()) {
    if (IsOfBattery(fielder.part)) continue;
    SCOPED_TRACE(ToText(fielder.part));
    EXPECT_EQ(fielder.model->layer, Layers::Named(IsOutfielder(fielder.part) ? "OF" : "IF"));
  }
}

}  // namespace
