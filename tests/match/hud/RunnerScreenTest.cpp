#include "engine/widgets/Sprite.h"
#include "match/hud/RunnerScreen.h"
#include "match/hud/StatGaugeIcon.h"
#include "match/running/Runner.h"
#include "tables/cards/SkillTables.h"
#include "tests/match/hud/HudTest.h"

namespace {

class RunnerScreenTest : public HudTest {
 protected:
  void BeginPlay(int angleX, int angleY, float speed) {
    Stage::BatBall(angleX, angleY, speed);
    Stage::RunUntil("the play", [] { return InGame().m_state == State::DefenseView; });
    RunFrames(2);
  }

  Ref<MiniMapRunner> Marker(int slot) const {
    return DefenceHud().RunnerScreen->object->GetAllBelow<MiniMapRunner>().at(slot);
  }
};

TEST_F(RunnerScreenTest, MarkersFollowTheRunnersAndLeaveHalfASecondAfterTheirOut) {
  Enter({.third = true, .outs = 1});
  BeginPlay(90, 50, 30);
  EXPECT_EQ(Lights("RunnerScreen", "runnerObj"), "1100");
  EXPECT_EQ(Reads("RunnerScreen/outCount"), "1OUT");
  EXPECT_LT(Marker(0)->object->position.x, -150);

  RunSeconds(3);
  const Vec3 onHisWay = Marker(1)->object->position;
  EXPECT_GT(onHisWay.x, 60);
  EXPECT_NEAR(onHisWay.y, onHisWay.x, 50);

  Stage::RunUntil("the catch", [] { return Runners()[1].outFlag; });
  EXPECT_EQ(Reads("RunnerScreen/outCount"), "2OUT");
  RunSeconds(0.4f);
  EXPECT_TRUE(Marker(1)->IsLive());
  RunSeconds(0.2f);
  EXPECT_FALSE(Marker(1)->IsLive());
}

TEST_F(RunnerScreenTest, SkillMarksLastForOnePlay) {
  Enter();
  BeginPlay(90, 12, 30);
  DefenceHud().RunnerScreen->SetSkillIcon(0,
                                          New<QuintaroTable::SkillBasic>(QuintaroTable::SkillBasic{.ApplyType = true}));
  EXPECT_EQ(Lights("RunnerScreen", "penalty"), "1000");
  EXPECT_EQ(Lights("RunnerScreen", "boost"), "0000");
  Stage::RunToNextTurn();
  EXPECT_FALSE(Shows("RunnerScreen"));
  EXPECT_FALSE(Shows("topBar"));

  BeginPlay(90, 12, 30);
  EXPECT_TRUE(Shows("topBar"));
  EXPECT_EQ(Lights("RunnerScreen", "penalty"), "0000");
}

TEST_F(RunnerScreenTest, AGaugeLightsItsGradeFollowsItsFielderAndLingers) {
  Enter();
  const auto gauge = Open<StatGaugeIcon>({.layer = UIPanelName::Default});
  gauge->object->name = "Arm";
  gauge->Setting(StatusType::Throwing, Trunc(Tuning(GMType::StatusSignStep2)) - 1);
  EXPECT_EQ(Lights("Arm", "gague"), "10000");
  gauge->Setting(StatusType::Throwing, Trunc(Tuning(GMType::StatusSignStep5)));
  EXPECT_EQ(Lights("Arm", "gague"), "11111");
  EXPECT_EQ(player.Find<Sprite>("Arm/icon")->image, "IconThrowing_5");

  const Ref<SceneObject> fielder = SceneObject::Make();
  fielder->position = {-3, 0, 30};
  gauge->FollowAt(fielder, {}, {});
  RunFrames();
  const float before = gauge->object->position.x;
  fielder->position.x = 3;
  RunFrames();
  EXPECT_GT(gauge->object->position.x, before + 100);

  gauge->Hide();
  RunSeconds(0.4f);
  EXPECT_TRUE(gauge->IsLive());
  RunSeconds(0.2f);
  EXPECT_FALSE(gauge->IsLive());
}

}  // namespace
