#include "core/common/Maths.h"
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
  const Vec3 facing = umpire->rotation * Vec3::Forward, way = BallInPlay().GetCurrPos3() - umpire->position;
  EXPECT_NEAR(Common::Angle(facing.x, facing.z), Common::Angle(way.x, way.z), 0.1f);
  EXPECT_LT(facing.x, 0);
}

TEST_F(BystandersTest, ACrowdShowsItsFiveFramesAndStartsAgain) {
  const Ref<SceneObject> stand =
      Make(Template::Parse(R"(<mesh model="Decal" material="Crowd" is="AudienceAni" aniTime="0.5"/>)"));
  RunSeconds(0.25f);
  for (float offset : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 0.0f}) {
    EXPECT_FLOAT_EQ(stand->Get<MeshRenderer>()->materials[0]->textureOffset.y, offset);
    RunSeconds(0.5f);
  }
}

}  // namespace
