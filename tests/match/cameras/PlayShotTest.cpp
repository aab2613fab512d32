#include "match/cameras/MainCamera.h"
#include "samples/match/Spectator.h"
#include "samples/match/trials/Trial.h"
#include "tests/support/MatchTest.h"

namespace {

using PlayShotTest = MatchTest;

TEST_F(PlayShotTest, WhoeverIsCalledOutStaysInThePicture) {
  const Ref<Spectator> spectator = Spectator::Attend();
  Scorebook book;
  for (int seed : {1, 2, 3}) Trial{.user = Person::Practised}.Play(seed, book);
  EXPECT_GT(spectator->sights.outs, 4);
  EXPECT_EQ(spectator->sights.outsSeen, spectator->sights.outs);
}

// Any run would win. But the ball is in the air, or the last out may still fall at another base.
TEST_F(PlayShotTest, TheLastPlayIsSeenToItsEnd) {
  struct Play {
    const char* what;
    int outs, heading, rise;
    float speed;
  };
  for (const Play& play : {Play{"a fly into the gap", 2, 75, 45, 33}, Play{"a grounder to short", 2, 105, -5, 28},
                           Play{"a try for a double play", 1, 105, -5, 28}, Play{"a single", 2, 90, 8, 32}}) {
    SCOPED_TRACE(play.what);
    Enter({.first = true, .second = true, .third = true, .outs = play.outs});
    ++Count().m_rotationCount;
    const Ref<Spectator> spectator = Spectator::Attend();
    PlayBall(play.heading, play.rise, play.speed);
    EXPECT_EQ(spectator->sights.lasts, 1);
    EXPECT_THAT(spectator->missed, IsEmpty());
    spectator->object->DestroyNow();
  }
}

// It takes two runs: after a hit whoever brings in the second has won, after a home run the batter.
TEST_F(PlayShotTest, TheLastPictureBelongsToWhoeverHasWon) {
  struct Play {
    const char* what;
    int rise;
    float speed;
    int winner;
  };
  for (const Play& play : {Play{"a fly into the gap", 45, 33, 1}, Play{"a home run", 33, 42, 3}}) {
    SCOPED_TRACE(play.what);
    Enter({.first = true, .second = true, .third = true});
    Game().AddScore(1);
    ++Count().m_rotationCount;
    Stage::BatBall(75, play.rise, play.speed);
    ASSERT_TRUE(RunUntil([] { return Cameras().CurrentVirtualCamId == VirCamType::Effect_FullScoreChange2; }));
    const Ref<SceneObject> winner = Runners()[play.winner].model;
    float leastHeight = 1;
    for (; InGame().m_state == State::DefenseView; RunFrames())
      leastHeight = std::min(leastHeight, Spectator::HeightOf(*winner));
    EXPECT_GT(leastHeight, 0.4f);
  }
}

}  // namespace
