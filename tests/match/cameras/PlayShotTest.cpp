#include "engine/render/Camera.h"
#include "engine/scene/Layers.h"
#include "match/actors/Referee.h"
#include "match/cameras/Foreground.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/PlayShot.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "samples/match/Spectator.h"
#include "samples/match/trials/Trial.h"
#include "tests/support/MatchTest.h"

namespace {

using PlayShotTest = MatchTest;

struct FairBall {
  const char* what;
  int heading, rise;
  float speed;
};

TEST_F(PlayShotTest, WhoeverIsCalledOutStaysInThePicture) {
  const Ref<Spectator> spectator = Spectator::Attend();
  Scorebook book;
  for (int seed : {1, 2, 3}) Trial{.user = Person::Practised}.Play(seed, book);
  EXPECT_GT(spectator->sights.outs, 4);
  EXPECT_EQ(spectator->sights.outsSeen, spectator->sights.outs);
}

// In slow motion the picture used to be there before the ball.
TEST_F(PlayShotTest, ACriticalHitBeginsWithItsBall) {
  const Ref<Spectator> spectator = Spectator::Attend();
  Scorebook book;
  Trial{.user = Person::Practised}.Play(97723346, book);
  EXPECT_GT(spectator->sights.plays, 4);
  EXPECT_EQ(spectator->sights.lostBalls, 0);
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

// The winner has been home for a while, and the batter still has a stride to go.
TEST_F(PlayShotTest, ARaceThatEndsTheMatchIsSeenToItsEnd) {
  Trial{}.PlayTo(1114, 9);
  ASSERT_TRUE(RunUntil([] { return PlayStory::Now().EndsTheMatch(); }));
  const auto filmed = [] { return Cameras().live.As<PlayShot>()->story.question; };
  RunSeconds(0.3f);
  EXPECT_EQ(filmed(), PlayStory::Question::Race);
  RunSeconds(0.2f);
  EXPECT_EQ(filmed(), PlayStory::Question::Run);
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

// Whether he gets it or not, the picture is the same until then.
TEST_F(PlayShotTest, WhoeverGoesForAFlyIsLargeAndTheBallDropsIntoThePicture) {
  for (const FairBall& play : {FairBall{"to a waiting man", 90, 45, 30}, FairBall{"into the gap", 75, 45, 33},
                               FairBall{"to the wall", 110, 38, 34}, FairBall{"down the line", 130, 40, 32}}) {
    SCOPED_TRACE(play.what);
    Enter({.first = true});
    const Ref<Spectator> spectator = Spectator::Attend();
    PlayBall(play.heading, play.rise, play.speed);
    EXPECT_EQ(spectator->sights.flies, 1);
    EXPECT_GT(spectator->sights.flyCatchers.Median(), 0.25);
    EXPECT_EQ(spectator->sights.hastyCuts, 0);
    EXPECT_THAT(spectator->missed, IsEmpty());
    spectator->object->DestroyNow();
  }
}

TEST_F(PlayShotTest, AFlyThatComesTowardTheCameraIsInItsPictureFromFarUp) {
  for (const FairBall& play :
       {FairBall{"to a waiting man", 90, 45, 30}, FairBall{"before a man who runs", 80, 40, 28}}) {
    SCOPED_TRACE(play.what);
    Enter();
    const Ref<Spectator> spectator = Spectator::Attend();
    PlayBall(play.heading, play.rise, play.speed);
    EXPECT_GT(spectator->sights.flyPictures, 80);
    EXPECT_GT(spectator->sights.flyPicturesWithBall / spectator->sights.flyPictures, 0.8);
    spectator->object->DestroyNow();
  }
}

TEST_F(PlayShotTest, WhoeverDropsAFlyKeepsThePictureUntilHeThrows) {
  Enter();
  const Ref<Spectator> spectator = Spectator::Attend();
  Stage::BatBall(90, 45, 30);
  const auto isAboutToCatch = [] {
    const stCatchAniInfo plan = Fielders().CheckCatchInfo();
    return plan.Exists() && TheFlight().m_frame > plan.cbFrame - 5;
  };
  ASSERT_TRUE(RunUntil(isAboutToCatch));
  for (stCatchAniInfo* plan : {&ThePlay().m_normalCatch, &ThePlay().m_realCatchInfo}) plan->bSuc = false;
  const double cuts = spectator->sights.cuts;
  ASSERT_TRUE(RunUntil([] { return ThePlay().m_state != FielderState::Catching; }));
  EXPECT_TRUE(ThePlay().m_catchMiss);
  EXPECT_EQ(spectator->sights.cuts, cuts);
}

TEST_F(PlayShotTest, BetweenTwoCutsNobodyVanishesAndTheFenceStaysWhole) {
  for (const FairBall& play :
       {FairBall{"a home run to left", 120, 33, 42}, FairBall{"a home run to right", 60, 33, 42},
        FairBall{"a ball into the corner", 133, 12, 40}, FairBall{"a slow grounder", 60, -5, 24}}) {
    SCOPED_TRACE(play.what);
    Enter({.first = true});
    const Ref<Spectator> spectator = Spectator::Attend();
    PlayBall(play.heading, play.rise, play.speed);
    EXPECT_GE(spectator->sights.plays, 1);  // There may be a pick-off before.
    EXPECT_EQ(spectator->sights.vanishings, 0);
    EXPECT_EQ(spectator->sights.tears, 0);
    spectator->object->DestroyNow();
  }
}

TEST_F(PlayShotTest, NobodyStandsBeforeThePitcherWhoHasEndedTheHalf) {
  Enter({.first = true, .second = true, .third = true, .outs = 2});
  for (int strike = 0; strike < 3; ++strike) Stage::TakePitch(true);
  const auto isHis = [] {
    const VirCamType shot = Cameras().CurrentVirtualCamId;
    return shot == VirCamType::Effect_StrikeOutChagne1 || shot == VirCamType::Effect_StrikeOutChagne2;
  };
  ASSERT_TRUE(RunUntil(isHis));
  const Camera& camera = *Cameras().mainCamera;
  const Ref<SceneObject> pitcher = Fielders()[DefencePosition::P].model;
  int pictures = 0;
  float tallestBefore = 0;
  for (RunFrames(); isHis() && InGame().m_state == State::DefenseView; RunFrames(), ++pictures) {
    for (const Ref<SceneObject>& person : Foreground::Everybody()) {
      const bool isNearer = camera.WorldToScreen(person->position).z < camera.WorldToScreen(pitcher->position).z - 1;
      if (isNearer && camera.layers.Has(person->layer))
        tallestBefore = std::max(tallestBefore, Spectator::HeightOf(*person));
    }
  }
  EXPECT_GT(pictures, 30);
  EXPECT_EQ(tallestBefore, 0);
  Stage::RunToNextTurn();
  for (const Ref<SceneObject>& person : Foreground::Everybody()) EXPECT_NE(person->layer, Layers::Named("Nothing"));
}

TEST_F(PlayShotTest, TheUmpireStandsBeforeNobodyWhoHasPutARunnerOutAtHome) {
  const auto isHis = [] {
    const VirCamType shot = Cameras().CurrentVirtualCamId;
    return shot == VirCamType::Effect_InFieldOutChange1 || shot == VirCamType::Effect_InFieldOutChange2;
  };
  Enter({.third = true, .outs = 2});
  Game().InitRandomValue({INT32_MAX / 100 * 99});
  Defence().StealRunner(ThirdBase);
  Stage::TakePitch(true);
  ASSERT_TRUE(RunUntil(isHis));
  RunFrames();
  EXPECT_FALSE(Cameras().mainCamera->layers.Has(InGame().m_referee->object->layer));
}

}  // namespace
