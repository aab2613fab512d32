/*
 * Tests the figures and boards around a match: the umpire who turns to the ball, the crowd that
 * runs through its frames, and the scoreboard in the park. Each test lets a little time pass and
 * then reads the scene objects themselves, by rotation, texture offset or pixels.
 */
#include <algorithm>

#include "core/common/Maths.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/world/MeshRenderer.h"
#include "match/actors/Referee.h"
#include "match/field/Ball.h"
#include "tests/support/MatchTest.h"

namespace {

using BystandersTest = MatchTest;

TEST_F(BystandersTest, TheUmpireCanFollowTheBall) {
  Enter();
  Stage::BatBall(125, 30, 30);
  RunSeconds(2);
  const Ref<SceneObject> umpire = InGame().m_referee->object;
  InGame().m_referee->SetBallAngle();
  // Only x and z are compared below, so the height of the ball does not matter.
  const Vec3 facing = umpire->rotation * Vec3::Forward, way = BallInPlay().GetCurrPos3() - umpire->position;
  EXPECT_NEAR(Common::Angle(facing.x, facing.z), Common::Angle(way.x, way.z), 0.1f);
  EXPECT_LT(facing.x, 0);
}

TEST_F(BystandersTest, ACrowdShowsItsFiveFramesAndStartsAgain) {
  const Ref<SceneObject> stand =
      Make(Template::Parse(R"(<mesh model="Decal" material="Crowd" is="AudienceAni" aniTime="0.5"/>)"));
  // Frames last half a second. Starting a quarter in puts each look in the middle of a frame, away
  // from the change.
  RunSeconds(0.25f);
  for (float offset : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 0.0f}) {
    EXPECT_FLOAT_EQ(stand->Get<MeshRenderer>()->materials[0]->textureOffset.y, offset);
    RunSeconds(0.5f);
  }
}

TEST_F(BystandersTest, TheParksScoreboardFollowsTheMatch) {
  Enter();
  const Ref<MeshRenderer> park = Scenes::Current().Find("Stadium")->Get<MeshRenderer>();
  const auto face = std::ranges::find(park->materials, "Scoreboard", &Material::name);
  ASSERT_NE(face, park->materials.end());
  std::vector<std::vector<uint8_t>> seen;
  // Gives the board time to draw, then keeps a copy of its pixels.
  auto look = [&] {
    RunSeconds(0.1f);
    const Ref<Picture> picture = (*face)->MainTexture();
    EXPECT_FALSE(picture->isStandIn);
    seen.push_back(picture->Pixels().rgba);
  };
  look();
  look();
  // With nothing changed the picture must stay the same, or the differences looked for below would
  // prove nothing.
  EXPECT_EQ(seen[0], seen[1]);
  // Each figure is raised on its own and put back. The look before last must differ from the first
  // picture, and the last must equal it again, so each change is due to that figure alone.
  for (int* figure : {&Count().m_ballCount, &Count().m_strikeCount, &Count().m_outCount, &Count().m_score.at(0)}) {
    ++*figure;
    look();
    --*figure;
    look();
    EXPECT_NE(seen.end()[-2], seen[0]);
    EXPECT_EQ(seen.back(), seen[0]);
  }
}

}  // namespace
