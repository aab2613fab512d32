#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "match/fielding/Situation.h"
#include "match/show/CutSceneController.h"
#include "tests/support/MatchTest.h"

namespace {

class CutSceneTest : public MatchTest {
 protected:
  void MakeScene() { scene = Make<CutSceneController>(Template::Named("Samples/CutSceneCatch")); }
  float DistanceToMark(const Ref<SceneObject>& actor, const char* track) const {
    return Distance(actor->WorldPosition(), scene->object->FindBelow(track)->WorldPosition());
  }

  Ref<CutSceneController> scene;
};

TEST_F(CutSceneTest, ThePeopleOfThePlayActItAndItsEndIsToldOnce) {
  Enter();
  MakeScene();
  Stage::BatBall(90, 45, 28);
  Stage::RunUntil("the catch", [] { return InGame().m_state == State::DefenseView && Fielding::IsBallHeld(); });
  EXPECT_FALSE(scene->object->IsShown());
  InGame().SetState(State::None);
  const Ref<SceneObject> fielder = InGame().GetDefenderObject(DefencePosition::CF);

  int ends = 0;
  scene->CutScenePlay({Nobody, [&] { ++ends; }});
  RunSeconds(2);
  EXPECT_LT(DistanceToMark(fielder, "BallCatcher"), 0.01f);
  EXPECT_LT(DistanceToMark(InGame().GetNowBatterObject(), "Batter"), 0.01f);
  EXPECT_LT(DistanceToMark(InGame().GetNowPitcherObject(), "Pitcher"), 0.01f);
  EXPECT_TRUE(InGame().GetNowBatterObject()->Get<Animator>()->IsIn("Lose"));
  EXPECT_EQ(ends, 0);
  RunSeconds(6);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(scene->object->IsShown());

  const Ref<Animator> moves = fielder->Get<Animator>();
  EXPECT_EQ(moves->LayerWeight(moves->LayerIndex("Fielder")), 1);
  EXPECT_GT(fielder->WorldPosition().z, 60);
  InGame().SetState(State::DefenseView);
  Stage::RunToNextTurn();
  TakePitches("s");
  EXPECT_EQ(Count().m_outCount, 1);
}

TEST_F(CutSceneTest, ItNeedsNeitherAMatchNorACallbackAndCanBePlayedAgain) {
  MakeScene();
  for (int time = 0; time < 2; ++time) {
    scene->CutScenePlay({});
    RunSeconds(3);
    EXPECT_TRUE(scene->object->IsShown());
    RunSeconds(1);
    EXPECT_FALSE(scene->object->IsShown());
  }
}

}  // namespace
