#include "engine/base/Format.h"
#include "match/Match.h"
#include "match/batting/Hitting.h"
#include "match/batting/TimingGauge.h"
#include "match/control/InGameRandom.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/GameTest.h"

namespace {

using Hitting::Attempt;
using Hitting::Judge;
using Hitting::Outcome;

class HittingTest : public GameTest {
 protected:
  HittingTest() { InGameRandom::InitRandom(7); }

  // -1 is the far end of the window, and 1 the near one.
  static float DepthAt(float lateness) {
    return Mix(Tuning(GMType::HittingCheckMaxZ), Tuning(GMType::HittingCheckMinZ), (lateness + 1) / 2);
  }
  Attempt Timed(float lateness) const { return {.batter = *batter, .ballZ = DepthAt(lateness), .stuff = 50}; }
  Attempt Aimed(Vec2 offAim, HittingType type = HittingType::Power) const {
    return {.batter = *batter, .type = type, .ballZ = DepthAt(0), .offAim = offAim, .aimRadius = 0.2f, .stuff = 50};
  }

  struct Averages {
    float angleX = 0, angleY = 0, speed = 0, critical = 0;
  };
  static Averages Average(const Attempt& swing) {
    constexpr float Swings = 400;
    Averages mean;
    for (int i = 0; i < Swings; ++i) {
      const Outcome hit = Judge(swing);
      mean.angleX += float(hit.launch.angleX) / Swings;
      mean.angleY += float(hit.launch.angleY) / Swings;
      mean.speed += hit.launch.speed / Swings;
      mean.critical += float(hit.hitSpot == HitSpot::Critical) / Swings;
    }
    return mean;
  }

  // In place of any other.
  void GiveSkill(SkillEffectType effect, float value) {
    const auto skill = Tables().skillTable.All()[0];
    GivenTable("SkillEffect",
               Format("SkillEffectId,SkillEffectTypeEnumId,Value\n{0},{1},{2}\n", skill->SkillEffectId, effect, value));
    batter->applySkill = {New<InGameSkill>(InGameSkill{.skill = skill})};
  }

  const Ref<UserBatterData> batter = SampleCard(100009).As<UserBatterData>();
};

TEST_F(HittingTest, TheDepthOfThePitchGivesTheTiming) {
  using enum SwingTiming;
  const struct {
    float lateness;
    SwingTiming timing;
    int least, most;
  } cases[] = {{-1.01f, Miss, -89, -80},  {-0.999f, Fast, -75, -75}, {-0.205f, Fast, -16, -16},
               {-0.195f, Good, -15, -15}, {0, Good, 0, 0},           {0.195f, Good, 15, 15},
               {0.205f, Slow, 16, 16},    {0.999f, Slow, 75, 75},    {1.01f, Miss, 80, 89}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.lateness);
    const Outcome swing = Judge(Timed(one.lateness));
    EXPECT_EQ(swing.timing, one.timing);
    EXPECT_EQ(swing.hitSpot == HitSpot::Miss, one.timing == Miss);
    EXPECT_GE(swing.timingInt, one.least);
    EXPECT_LE(swing.timingInt, one.most);
  }
  Attempt inTheMitt = Timed(0);
  inTheMitt.caught = true;
  EXPECT_GE(Judge(inTheMitt).timingInt, 80);
}

TEST_F(HittingTest, BetterTimingHitsHarderAndOnlyTheBestIsEverCritical) {
  Attempt nearly = Timed(0);
  nearly.ballZ += Tuning(GMHit::BattingDecisionTimmingHitCriticalRange) * 0.51f;
  EXPECT_EQ(Judge(nearly).hitSpot, HitSpot::Perfect);
  EXPECT_EQ(Judge(Timed(0.5f)).hitSpot, HitSpot::Good);
  EXPECT_EQ(Average(nearly).critical, 0);
  Attempt barely = Timed(0);
  barely.ballZ += Tuning(GMHit::BattingDecisionTimmingHitPerfectRange) * 0.499f;
  EXPECT_EQ(Judge(barely).hitSpot, HitSpot::Perfect);
  EXPECT_EQ(Judge(barely).timing, SwingTiming::Good) << "what is perfect was not early";
  EXPECT_NEAR(Average(Timed(0)).critical, batter->Tuning(GMHit::CriticalProbability_Normal), 0.07f);
  EXPECT_GT(Average(Timed(0)).speed, Average(nearly).speed);
  EXPECT_GT(Average(nearly).speed, Average(Timed(0.5f)).speed + 1);
}

TEST_F(HittingTest, AnEarlySwingPullsForEitherHand) {
  batter->hitterPos = HitterPosition::Left;
  EXPECT_GT(Average(Timed(-0.5f)).angleX, 110);
  EXPECT_NEAR(Average(Timed(0)).angleX, 90, 2);
  EXPECT_LT(Average(Timed(0.5f)).angleX, 70);
  EXPECT_GT(Average(Timed(-0.99f)).angleX, 135);
  EXPECT_LT(Average(Timed(-0.99f)).speed, Average(Timed(-0.5f)).speed - 2) << "a foul is slower";
  batter->hitterPos = HitterPosition::Right;
  EXPECT_LT(Average(Timed(-0.5f)).angleX, 70);
  EXPECT_GT(Average(Timed(0.5f)).angleX, 110);
}

TEST_F(HittingTest, AnAimedSwingIsGradedByItsDistanceFromTheBall) {
  const float perfect = 0.2f * Tuning(GMHit::BattingDecisionPerfect) / 100;
  EXPECT_GT(Average(Aimed({})).critical, 0);
  EXPECT_EQ(Judge(Aimed({perfect - 0.001f, 0})).hitSpot, HitSpot::Perfect);
  EXPECT_EQ(Judge(Aimed({0, perfect + 0.001f})).hitSpot, HitSpot::Good);
  EXPECT_EQ(Judge(Aimed({-0.249f, 0})).hitSpot, HitSpot::Good) << "the ball's edge is enough";
  const Outcome wide = Judge(Aimed({0.25f, 0}));
  EXPECT_EQ(wide.hitSpot, HitSpot::Miss);
  EXPECT_EQ(wide.timing, SwingTiming::Miss);
  EXPECT_EQ(wide.timingInt, 0) << "the gauge still tells that he was on time";

  Attempt chase = Aimed({});
  chase.isStrike = false;
  EXPECT_EQ(Judge(chase).hitSpot, HitSpot::Good);
}

TEST_F(HittingTest, WhereTheBallLiesInTheCursorSteersIt) {
  EXPECT_GT(Average(Aimed({0, 0.19f})).angleY, 45) << "the bat is under it";
  EXPECT_LT(Average(Aimed({0, -0.19f})).angleY, 0);
  EXPECT_THAT(Average(Aimed({0.15f, 0})).angleX, testing::AllOf(testing::Gt(75), testing::Lt(87)));
  EXPECT_GT(Average(Aimed({0.12f, 0})).speed, Average(Aimed({0.22f, 0})).speed);
  EXPECT_GT(Average(Aimed({0.15f, 0}, HittingType::Super)).speed, Average(Aimed({0.15f, 0})).speed);
}

TEST_F(HittingTest, PowerStuffTheZoneAndTheCountDecideTheSpeed) {
  const auto speedWith = [&](auto change) {
    Attempt swing = Aimed({0.15f, 0});
    change(swing);
    return Judge(swing).launch.speed;
  };
  const float plain = speedWith([](Attempt&) {});
  const float chased = speedWith([](Attempt& swing) { swing.isStrike = false; });
  EXPECT_GT(speedWith([](Attempt& swing) { swing.items.power = 50; }), plain + 1);
  EXPECT_LT(speedWith([](Attempt& swing) { swing.stuff = 150; }), plain - 1);
  EXPECT_NEAR(chased / plain, Tuning(GMHit::HballVelocity_Ball), 0.001f);
  EXPECT_GT(speedWith([](Attempt& swing) { swing.isStrike = false, swing.balls = 3; }), chased);
}

TEST_F(HittingTest, EachSkillOnTheSpeedHasItsOccasion) {
  using enum SkillEffectType;
  const struct {
    SkillEffectType skill;
    int height;
    float speed;  // Of a ball of 30 with a skill of 10.
    HitSpot grade = HitSpot::Good;
  } cases[] = {{SkEfBatter_Bf_BattedBallVUP_Y30_Ratio, 30, 33},
               {SkEfBatter_Bf_BattedBallVUP_Y30_Ratio, 31, 30},
               {SkEfBatter_Bf_BattedBallVUP_Y45_Ratio, 44, 30},
               {SkEfBatter_Bf_BattedBallVUP_Y45_Ratio, 45, 33},
               {SkEfBatter_Bf_BattedBallVUP_Y3050_Num, 49, 40},
               {SkEfBatter_Bf_BattedBallVUP_Y3050_Num, 50, 30},
               {SkEfBatter_Bf_BattedBallVUP_PushHit_Num, 10, 40},
               {SkEfBatter_Bf_BattedBallVUP_PullHit_Num, 10, 30},
               {SkEfPitcher_Df_BattedBallVDown_Ratio, 10, 27},
               {SkEfPitcher_Df_BattedBallVDown_FourseamFastball_Num, 10, 30},
               {SkEfPitcher_Df_BattedBallVDown_SlowCurve_Num, 10, 20},
               {SkEfPitcher_Df_BattedBallVDown_SlowCurve_Num, 10, 30, HitSpot::Critical}};
  Attempt swing = Timed(0);
  swing.pitchType = +PitchingBallType::SlowCurve;
  for (const auto& one : cases) {
    GiveSkill(one.skill, 10);
    const Outcome hit{.timing = SwingTiming::Fast, .hitSpot = one.grade, .launch = {90, one.height, 30}};
    EXPECT_NEAR(Hitting::SpeedWithSkills(swing, hit), one.speed, 0.001f) << ToText(one.skill) << " at " << one.height;
  }
}

TEST_F(HittingTest, APitchersSkillTurnsFliesIntoPopUpsAndLinersIntoGrounders) {
  GiveSkill(SkillEffectType::SkEfPitcher_Df_BattedBallAngleModify_Ratio, 100);
  EXPECT_EQ(Judge(Aimed({0, 0.2f}, HittingType::Super)).launch.angleY, 90);
  EXPECT_EQ(Judge(Aimed({0.15f, 0}, HittingType::Super)).launch.angleY, 0);
  EXPECT_GT(Judge(Aimed({0.15f, 0})).launch.angleY, 0) << "a power swing is spared";
}

TEST_F(HittingTest, BuntsRollAboutWhereTheBatPointsAndSomeGoFoul) {
  constexpr int Bunts = 1000;
  for (float batAngle : {-30.0f, 0.0f, 30.0f}) {
    float sum = 0, fouls = 0;
    for (int i = 0; i < Bunts; ++i) {
      const Hitting::Launch bunt = Hitting::BuntLaunch(Timed(0), batAngle);
      ASSERT_LT(bunt.speed, 15);
      sum += float(bunt.angleX);
      fouls += bunt.angleX < 45 || bunt.angleX > 135;
    }
    EXPECT_NEAR(sum / Bunts, 90 - batAngle, 5);
    EXPECT_GT(fouls / Bunts, batAngle == 0 ? 0.02f : 0.25f);
  }
}

TEST(TimingGaugeTest, EachBandHasItsOwnScale) {
  for (auto [timing, x] : {std::pair(0, 0), {15, 48}, {16, 59}, {79, 134}, {80, 148}, {89, 172}}) {
    EXPECT_EQ(TimingGauge::CursorX(timing), x);
    EXPECT_EQ(TimingGauge::CursorX(-timing), -x);
  }
}

}  // namespace
