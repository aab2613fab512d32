#include "core/common/Motion.h"
#include "match/batting/SwingModel.h"
#include "match/fielding/Ratings.h"
#include "match/fielding/ThrowModel.h"
#include "tests/match/fielding/DefenceTest.h"

namespace {

class ThrowModelTest : public DefenceTest {
 protected:
  // Everybody's stats are 40, which these curves take to half their height.
  ThrowModelTest() {
    Freeze();
    for (FieldPlayer& fielder : Fielders().All()) {
      fielder.card->botStatID = 1;
      fielder.card->rarity = Rarity::Minor;
      fielder.card->cardPosition = fielder.part;
    }
    GivenTable("GameModifierDefence", R"(Gmdefence,SingleValue
DefenderMoveBasicSpeed_Minor,6
DefenderSpeed1_Minor,0.75
DefenderSpeed2_Minor,4
DefenderSpeed3_Minor,1
ConditionDefenderSpeed1,0.9
ConditionDefenderSpeed2,1
IfDefenderMoveDelay_Minor,0.2
OfDefenderMoveDelay_Minor,0.4
DefenderMoveDelay_CriticalHit,0.1
CatchErrorDelayTime_Minor,1
CatchErrorDelayTimeDrop3_Minor,1.9
ThrowBallInFieldBasicVelocity_Minor,26
ThrowBallOutFieldBasicVelocity_Minor,31
ThrowBallVelocity1_Minor,0.75
ThrowBallVelocity2_Minor,10
ThrowBallVelocity3_Minor,1
ThrowBallAngle_InFieldLimit,20
ThrowBallAngle_OutFieldLimit,35
ThrowBallAngle_TossLimit,25
ThrowBallAreaLongAxisLength_Minor,2
ThrowBallAreaShortAxisRatio_Minor,0.5
ThrowBallErrorAreaLongAxisLength_Minor,4
ThrowBallErrorProbability_Minor,1
ErrorProbabilityDropRev,0.75
ErrorProbabilityDrop_Minor,0.1
ConditionErrorProbability1,0.9
ConditionErrorProbability2,1
Hball_DivCatchErrorProbability_Minor,0.31
ErrorProbabilityUp_CritcalHit,0.05
ThrowBallCatchErrorProbability_Minor,0.1
)");
  }

  static int32_t Share(float share) { return int32_t(double(INT32_MAX) * share); }

  // From short to the man who covers first.
  static const stCatchAniInfo& ThrowToFirst(Vec3 coverOffBy, Vec3 strayBy) {
    const Vec3 bag = Fielding::FielderBasePos(FirstBase), from{bag.x - 30, 1.7f, bag.z};
    Man(B1).SetJob(FielderJob::Cover_1B);
    Man(B1).pos = bag + coverOffBy;
    Play().m_throwBase = FirstBase;
    Play().m_ballTakerTemp = B1;
    const float heading = Fielding::HeadingTo(from, bag + strayBy);
    Man(SS).tInfo = {.throwAngleX = heading, .throwAngleY = 9, .throwDis = 29, .throwTargetPos = bag + strayBy};
    BallInPlay().SetBall({BallLaunch::Kind::Thrown, heading, 9, 29, from});
    Fielding::SetBallTake(from, Man(SS));
    return Man(B1).cInfo;
  }
};

TEST_F(ThrowModelTest, ACardGivesSpeedAndReactions) {
  Fielding::SetFielderSpeed(Man(SS));
  EXPECT_NEAR(Man(SS).speed, 7 * StepSeconds, 1e-5f);
  EXPECT_EQ(Fielding::GetFielderWaitFrame(Man(SS)), 10);
  EXPECT_EQ(Fielding::GetFielderWaitFrame(Man(LF)), 20);
  EXPECT_EQ(Fielding::GetMissCatchDelayFrame(Man(SS)), 50);
  TheSwing().hitSpot = HitSpot::Critical;
  EXPECT_EQ(Fielding::GetFielderWaitFrame(Man(SS)), 15);
}

TEST_F(ThrowModelTest, TheChanceOfAnErrorIsCutToWholePercent) {
  const auto missesAt = [](float draw) {
    Draws(Share(draw));
    return Fielding::GetHitBallCatchMiss(Man(SS), Fielding::CatchDifficulty::Diving);
  };
  EXPECT_TRUE(missesAt(0.179f));  // 0.31 x 0.6
  EXPECT_FALSE(missesAt(0.181f));
  TheSwing().hitSpot = HitSpot::Critical;
  EXPECT_TRUE(missesAt(0.229f));
}

TEST_F(ThrowModelTest, AThrowIsAsFlatAsWillCarry) {
  const struct {
    DefencePosition part;
    float distance;
    int angle, frames;
  } cases[] = {{SS, 7.9f, 25, 16}, {SS, 8, 3, 15}, {SS, 40, 12, 70}, {SS, 100, 20, 179}, {CF, 100, 26, 160}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.distance);
    EXPECT_EQ(Fielding::GetThrowBallAngleY(Man(each.part), each.distance, true, false), each.angle);
    EXPECT_EQ(Fielding::GetBallFrame(Man(each.part), each.distance), each.frames);
  }
  GiveSkill(CF, 30555);
  EXPECT_GT(Fielding::GetPower(Man(CF), true), Fielding::GetPower(Man(CF), false));
  EXPECT_LT(Fielding::GetThrowBallAngleY(Man(CF), 100, true, true), 26);
  EXPECT_EQ(Fielding::GetBallFrame(Man(CF), 100), 160);
}

TEST_F(ThrowModelTest, AThrowStraysWithinItsEllipseAndFartherOutOfPosition) {
  const Vec3 target{0, 0, 60};
  const auto strayOf = [&](const List<int32_t>& draws) {
    Game().InitRandomValue(draws);
    return Fielding::SpreadThrow(Man(SS), target, 60, 90) - target;
  };
  EXPECT_EQ(strayOf({0, Share(0.3f)}), Vec3());
  EXPECT_LT(Distance(strayOf({Share(0.505f), 0}), {0, 0, 0.5f}), 0.01f);
  EXPECT_LT(Distance(strayOf({Share(0.505f), Share(0.251f)}), {-0.25f, 0, 0}), 0.01f);
  Man(SS).card->cardPosition = LF;
  EXPECT_LT(Distance(strayOf({Share(0.9f), Share(0.505f), 0}), {0, 0, 3}), 0.01f);
}

TEST_F(ThrowModelTest, TheCoverStretchesFromTheBagOrLeavesItForTheBall) {
  const Vec3 bag = Fielding::FielderBasePos(FirstBase);
  const stCatchAniInfo& take = ThrowToFirst({0, 0, 3}, {0, 0, 1});
  EXPECT_EQ(Play().m_ballTaker, B1);
  EXPECT_EQ(take.caPos, bag);
  EXPECT_EQ(take.type, FielderCatchingType::BaseSpecialCatch);
  EXPECT_NEAR(take.cbPos.x, bag.x - 0.3f, 0.4f);
  EXPECT_NEAR(Fielding::GetBallFrameDetail({bag.x - 30, 0, bag.z}, take.cbPos), take.cbFrame + 1, 1);

  ThrowToFirst({}, {0, 0, 2});
  EXPECT_NEAR(take.caPos.z, bag.z + 2, 0.05f);
  EXPECT_EQ(take.type, FielderCatchingType::NormalCatch);

  // He has 50 steps.
  ThrowToFirst({12, 0, 0}, {});
  EXPECT_NEAR(take.caPos.x, bag.x + 12 - (50 * Pace - 1.5f), 0.05f);
}

TEST_F(ThrowModelTest, AThrowOnAStealIsNeverDroppedThoughItsDrawIsMade) {
  Draws(Lowest);
  EXPECT_FALSE(ThrowToFirst({}, {}).bSuc);
  Defence().m_status = DefenceManager::Status::Steal;
  EXPECT_TRUE(ThrowToFirst({}, {}).bSuc);
  EXPECT_EQ(DrawsMade(), 2u);
}

}  // namespace
