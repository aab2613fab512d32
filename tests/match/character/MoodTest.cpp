#include "engine/world/Animator.h"
#include "match/control/InGameController.h"
#include "tests/match/play/PlayTest.h"

namespace {

struct MoodTest : PlayTest {
  static float MoodOf(const Ref<SceneObject>& model) { return model->Get<Animator>()->GetFloat("Mood"); }
};

TEST_F(MoodTest, OutsAndRunsShowInWhoeverMadeThemUntilTheNextTurn) {
  Enter({.first = true, .third = true});
  Stage::BatBall(90, 40, 29);  // Caught; the lead runner tags up.
  GivenDraws(0.7f);
  const Ref<SceneObject> batter = InGame().GetNowBatterObject(), lead = InGame().GetRunnerObject(ThirdBase);
  ASSERT_TRUE(RunUntil([&] { return MoodOf(batter) == -1; }));
  EXPECT_EQ(Count().m_outCount, 1);
  ASSERT_TRUE(RunUntil([&] { return MoodOf(lead) == 1; }));
  EXPECT_EQ(MoodOf(Fielders()[Fielders().catchFlow.at(0)].model), 0);  // That catch has cost a run.
  Stage::RunToNextTurn();
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 1);
  for (const Ref<SceneObject>& model : {batter, lead}) EXPECT_EQ(MoodOf(model), 0);
}

TEST_F(MoodTest, ACatchIsCheeredOnceNobodyCanRunOnIt) {
  Enter({.first = true});
  Stage::BatBall(90, 40, 29);  // Caught; the runner holds.
  GivenDraws(0.7f);
  const FielderData& play = ThePlay();
  ASSERT_TRUE(RunUntil([&] { return play.m_bFlyOut && play.m_ballWho == DefencePosition::NONE; }, 10));
  const Ref<SceneObject> catcher = Fielders()[play.m_firstCatcherWho].model;
  EXPECT_EQ(MoodOf(catcher), 0) << "while he throws it in";
  EXPECT_TRUE(RunUntil([&] { return MoodOf(catcher) > 0.5f; }));
  EXPECT_EQ(Count().m_outCount, 1);
}

TEST_F(MoodTest, TheLastOutIsCheeredByWhoeverMadeIt) {
  Enter({.first = true, .outs = 2});
  Stage::BatBall(90, 40, 29);
  GivenDraws(0.7f);
  const Ref<SceneObject> stranded = InGame().GetRunnerObject(FirstBase);
  ASSERT_TRUE(RunUntil([&] { return MoodOf(stranded) == -1; }));
  EXPECT_GT(MoodOf(Fielders()[Fielders().catchFlow.at(0)].model), 0.5f);
  EXPECT_EQ(MoodOf(Fielders()[DefencePosition::C].model), 0);
}

}  // namespace
