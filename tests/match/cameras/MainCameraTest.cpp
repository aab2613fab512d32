#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "match/cameras/InGameVirtualCamera.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/pitch/StrikeZone.h"
#include "match/running/Runner.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/MatchTest.h"

namespace {

using enum VirCamType;

class MainCameraTest : public MatchTest {
 protected:
  // In units of the screen's design: its middle is 0 0, its upper right corner 800 450.
  static Vec3 OnScreen(Vec3 point) {
    const Camera& camera = *Cameras().mainCamera;
    const Vec3 pixel = camera.WorldToScreen(point);
    return ToVec3((pixel.XY() - camera.PixelSize() / 2) * (900 / camera.PixelSize().y), pixel.z);
  }
  static bool IsSeen(Vec3 point) {
    const Vec3 at = OnScreen(point);
    return at.z > 0 && Rect::Around({}, {1600, 900}).Contains(at.XY());
  }

  // Goes live over the batter's view.
  static Ref<Shot> Film(std::string_view script) {
    const auto shot = Make<Shot>(Template::Parse(
        Format(R"(<InGameVirtualCamera id="9000" fieldOfView="40" hidden="true">{0}</InGameVirtualCamera>)", script)));
    Cameras().Collect(shot->object);
    Cameras().CameraSet(VirCamType(9000));
    return shot;
  }
};

TEST_F(MainCameraTest, TheSceneHasEveryShotThatCanBeAskedFor) {
  Enter();
  for (int id = 1; id <= +Effect_Simulation; ++id) {
    const bool isNamed = ToText(VirCamType(id)) != ToText(id);
    EXPECT_EQ(bool(Cameras().Find(id)), isNamed) << id;
  }
  for (const auto& skill : Tables().skillBasicTable.All()) {
    if (skill->CameraId != 0) EXPECT_TRUE(Cameras().Find(skill->CameraId)) << skill->SkillBasicId;
  }
}

TEST_F(MainCameraTest, AShotOfWhoeverHasTheBallLooksAtTheInfieldWhileNobodyHas) {
  using Target = InGameVirtualCamera::TargetType;
  Enter();
  FielderData& defence = ThePlay();
  defence.m_state = FielderState::Throwing;
  for (const auto& [holder, looksAt] :
       {std::pair{DefencePosition::SS, Fielders()[DefencePosition::SS].model}, {DefencePosition::NONE, nullptr}}) {
    defence.m_ballWho = holder;
    EXPECT_EQ(InGameVirtualCamera::GetTarget(Target::BallCatcher), looksAt);
    Cameras().CameraSet(Effect_InFieldOutChange1);
    EXPECT_EQ(Cameras().live->lookAt->name, looksAt ? looksAt->name : "Infield");
    Cameras().CameraSet(Hitter_Stand);
  }
}

TEST_F(MainCameraTest, OnlyAskingForAnotherShotCallsOffADelayedSwitch) {
  struct Case {
    VirCamType asked, inTheEnd;
  };
  Enter();
  for (const auto [asked, inTheEnd] :
       {Case{Hitter_Stand, Effect_Simulation}, Case{Hitter_Cam1, Hitter_Cam1}, Case{VirCamType(77), Hitter_Stand}}) {
    Cameras().CameraSet(Hitter_Stand);
    Cameras().CameraSet(Effect_Simulation, 0.1f);
    Cameras().CameraSet(asked);
    RunSeconds(0.2f);
    EXPECT_EQ(Cameras().CurrentVirtualCamId, inTheEnd);
    EXPECT_EQ(Cameras().live->id, +inTheEnd);
  }
}

TEST_F(MainCameraTest, TheShotsForAimingShowTheZoneLargeAndTheBatterSeesTheRelease) {
  Enter();
  const StrikeZone& zone = *InGame().strikeZone;
  const Vec3 half{0, zone.strikeZoneSize.y / 2, 0};
  for (VirCamType shot : {Pitcher_Pitching, Hitter_Stand}) {
    Cameras().CameraSet(shot);
    RunSeconds(0.7f);
    const Vec3 top = OnScreen(zone.strikeCenterPosition + half), bottom = OnScreen(zone.strikeCenterPosition - half);
    EXPECT_NEAR(top.y - bottom.y, 200, 10) << ToText(shot);
    EXPECT_NEAR(top.x, 0, 80) << ToText(shot);
    EXPECT_NEAR(top.y, 0, 160) << ToText(shot);
  }
  const Vec3 pitchersFeet{0, 0.28f, 18.4f};
  EXPECT_GT(OnScreen(pitchersFeet).y, OnScreen(zone.strikeCenterPosition + half).y);
}

// Or, while it is high up, the mark where it comes down.
TEST_F(MainCameraTest, TheBallCanBeFoundThroughEveryKindOfPlay) {
  constexpr int FramesOfPans = 12;
  struct Play {
    const char* name;
    int heading, rise;
    float speed;
    int outs = 0;
  };
  for (const Play& play :
       {Play{"grounder to short", 105, -5, 28}, Play{"chopper", 60, -40, 15}, Play{"pop-up", 95, 75, 30},
        Play{"gap", 70, 16, 36}, Play{"down the line", 133, 8, 36}, Play{"foul", 20, 35, 28},
        Play{"foul behind", 250, 50, 22}, Play{"third out in the outfield", 100, 40, 29, 2},
        Play{"third out at first", 75, -5, 25, 2}}) {
    Enter({.second = true, .outs = play.outs});
    Stage::BatBall(play.heading, play.rise, play.speed);
    Game().InitRandomValue(List<int32_t>{1'500'000'000});  // Nobody drops it.
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
    int framesSeen = 0, framesLost = 0;
    for (; +Cameras().CurrentVirtualCamId < +Hitter_Stand; RunFrames()) {
      if (!TheFlight().m_bBallCreate) continue;
      const Vec3 ball = BallInPlay().m_follow->WorldPosition(), mark = BallInPlay().m_boundPrefab->WorldPosition();
      ++(IsSeen(ball) || (ball.y > 5 && IsSeen(mark)) ? framesSeen : framesLost);
    }
    EXPECT_GT(framesSeen, 20) << play.name;
    EXPECT_LE(framesLost, FramesOfPans) << play.name;
  }
}

// In shares of the picture's height.
TEST_F(MainCameraTest, WhoeverTakesTheBallIsLarge) {
  struct Play {
    const char* name;
    int heading, rise;
    float speed, least;
    bool third = false;
  };
  for (const Play& play : {Play{"grounder to short", 105, -5, 28, 0.2f}, Play{"fly to left", 120, 38, 31, 0.16f},
                           Play{"single to centre", 98, 14, 31, 0.16f},
                           Play{"single while a runner comes home", 95, 14, 32, 0.16f, true}}) {
    Enter({.third = play.third});
    Stage::BatBall(play.heading, play.rise, play.speed);
    const FielderData& defence = ThePlay();
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
    Stage::RunUntil("the catch", [&] { return defence.m_ballWho != DefencePosition::NONE; });
    const Vec3 feet = Fielders()[defence.m_ballWho].model->position;
    EXPECT_TRUE(IsSeen(feet)) << play.name;
    EXPECT_GT(OnScreen(feet + Vec3::Up * 1.8f).y - OnScreen(feet).y, play.least * 900) << play.name;
  }
}

TEST_F(MainCameraTest, TheRunnerAndWhoeverPutsHimOutAreInOnePicture) {
  Enter({.first = true});
  Stage::BatBall(76, 0, 38);
  for (int outs = 1; outs <= 2; ++outs) {
    Stage::RunUntil("an out", [&] { return Game().m_data.m_outCount == outs; });
    const STRunner& runner = Runners()[outs - 1];
    EXPECT_TRUE(runner.outFlag);
    EXPECT_TRUE(IsSeen(runner.model->position + Vec3::Up)) << outs;
    EXPECT_TRUE(IsSeen(Fielders()[ThePlay().m_ballWho].model->position + Vec3::Up)) << outs;
  }
}

TEST_F(MainCameraTest, ARunIsScoredInThePicture) {
  Enter({.third = true});
  Stage::BatBall(95, 14, 32);
  Stage::RunUntil("the plate", [] { return Runners()[0].currentBase == HomePlate; });
  EXPECT_TRUE(IsSeen(Runners()[0].model->position + Vec3::Up));
}

TEST_F(MainCameraTest, NobodyIsSeenGoingBackToHisPlaceAfterAPlay) {
  Enter();
  for (int heading : {105, 20}) {  // An out brings the next batter, a foul the same one.
    Stage::BatBall(heading, -2, 28);
    Stage::RunUntil("the play", [] { return !InGame().IsAtThePlate(); });
    Stage::RunUntil("its end", [] { return InGame().IsAtThePlate(); });
    EXPECT_GE(+Cameras().CurrentVirtualCamId, +Hitter_Stand);
  }
}

TEST_F(MainCameraTest, AClosePlayIsSlowAndWhatFollowsIsFilmedFromWhereItBegan) {
  Enter({.first = true, .second = true, .third = true});
  Stage::BatBall(120, 28, 28);
  const auto isClose = [] {
    const VirCamType shot = Cameras().CurrentVirtualCamId;
    return shot == Defence_Homebase || shot == Defence_Homebase2;
  };
  Stage::RunUntil("the throw home", isClose);
  Stage::RunUntil("the slide", [&] { return app.clock.timeScale < 1; });
  Stage::RunUntil("its end", [&] { return !isClose(); });
  EXPECT_EQ(Cameras().CurrentVirtualCamId, Defence_HitLeft);
  EXPECT_EQ(app.clock.timeScale, 1);
}

TEST_F(MainCameraTest, TheNextBatterIsInThePictureFromTheFirstFrameOfHisEntrance) {
  Enter();
  Stage::BatBall(105, -5, 28);
  Stage::RunUntil("the next batter", [] { return Cameras().CurrentVirtualCamId >= Effect_BatterEnter_L1; });
  for (int frame = 0; frame < 100; ++frame, RunFrames())
    ASSERT_TRUE(IsSeen(InGame().GetNowBatterObject()->position + Vec3::Up)) << frame;
}

TEST_F(MainCameraTest, AZoomScriptSlowsTimeAndGoesBackToTheShotBefore) {
  Enter();
  const Ref<Shot> shot = Film(R"(<with is="CameraZoomEffect" restoreCameraSet="1">
                                   <zoom tweenTime="0.2" fov="20" duration="5"/>
                                   <time TimeScale="0.5" duration="5"/>
                                 </with>)");
  RunSeconds(0.2f);
  EXPECT_EQ(app.clock.timeScale, 0.5f);
  EXPECT_NEAR(shot->fieldOfView, 30, 2);  // The tween runs on slowed time, and the waits do not.

  CreateDefaultPopup({.text = "Wait"});
  RunSeconds(1);
  EXPECT_EQ(Cameras().live, shot);
  player.Back();
  RunSeconds(0.5f);
  EXPECT_EQ(Cameras().CurrentVirtualCamId, Hitter_Stand);
  EXPECT_EQ(app.clock.timeScale, 1);
}

TEST_F(MainCameraTest, AShotZoomsLateInTheFlightAndEndsItsMoveOnTheBall) {
  Enter();
  Stage::BatBall(90, 40, 28);
  RunSeconds(0.6f);
  const Ref<Shot> shot = Film(R"(<with is="CameraFov" ballCircleStart="0.5" duration="0.4" targetFov="20"/>
                                 <with is="CameraMove" targetPosType="Ball" duration="1" initPos="0 5 -10" offset="0 0 -8"/>)");
  RunSeconds(1);
  EXPECT_LT(Distance(shot->object->position + Vec3{0, 0, 8}, BallInPlay().m_follow->WorldPosition()), 1.5f);

  const BallData& flight = TheFlight();
  Stage::RunUntil("half the flight", [&] { return flight.m_frame >= flight.m_boundFrame / 2; });
  EXPECT_EQ(shot->fieldOfView, 40);
  RunSeconds(0.5f);
  EXPECT_EQ(shot->fieldOfView, 20);
}

TEST_F(MainCameraTest, TheSkyTurnsOneWayAndStartsAgain) {
  const Ref<SceneObject> sky = Make(Template::Parse(R"(<SkyRotation speed="5000"/>)"));
  for (float yaw : {260.0f, 160.0f, 60.0f, 0.0f, 260.0f}) {
    RunSeconds(0.1f);
    EXPECT_NEAR(sky->rotation.ToEuler().y, yaw, 0.1f);
  }
}

}  // namespace
