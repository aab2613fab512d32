#include "match/fielding/BaseChoice.h"
#include "match/fielding/Tags.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/BaseRunning.h"
#include "tests/match/fielding/DefenceTest.h"

namespace {

class ThrowChoiceTest : public DefenceTest {
 protected:
  using Job = FielderJob;
  using Status = DefenceManager::Status;

  static constexpr float Stride = 0.14f;

  // One who is on his way to that base.
  struct Heading {
    int base;
    int lead = 0;  // On the ball.
    float metresToGo = 20;
  };

  // With the bases loaded there is a runner for each base. All but these have left the play.
  static void Send(const std::vector<Heading>& headings) {
    Thaw();
    for (STRunner& runner : Runners().All()) runner.deleteFlag = true;
    for (const Heading& heading : headings) {
      STRunner& runner = Runners()[heading.base];
      const Vec3 bag = BaseRunning::RunnerBasePos(heading.base), left = BaseRunning::RunnerBasePos(heading.base + 1);
      runner.pos = bag + (left - bag).Normalized() * heading.metresToGo;
      runner.deleteFlag = runner.circleRunFlag = false;
      runner.bPosOut = true;
      runner.onBase = NoBase;
      runner.currentBase = heading.base + 1;
      runner.nextBase = runner.targetBase = heading.base;
      runner.m_speed = Stride;
      runner.waitFrame = 0;
      runner.baseArriveRemindFrame[heading.base] = heading.lead;
    }
    Play().m_baseArriveFrame.fill(500);
    Play().m_bDoubleTry = false;
    Play().m_ballWho = SS;
    Play().m_state = FielderState::Throwing;
  }

  static void Cover(DefencePosition part, int base, float metresAway = 0) {
    Man(part).SetJob(CoverJob(base));
    Man(part).pos = Fielding::FielderBasePos(base) + Vec3{0, 0, metresAway};
  }

  // He has just picked up a grounder there.
  static void Field(DefencePosition part, Vec3 at) {
    Man(part).pos = at;
    Man(part).SetJob(Job::NormalCatcher);
    Play().m_ballWho = Play().m_firstCatcherWho = part;
    Play().m_realCatchInfo = {.def = part, .type = FielderCatchingType::GroundBallCatch_F, .cbPos = at, .caPos = at};
    Fielding::BaseTagCheck(Play().m_realCatchInfo);
  }

  ThrowChoiceTest() { Freeze({.first = true, .second = true, .third = true}); }
};

TEST_F(ThrowChoiceTest, TheLeadRunnerIsPlayedOnlyIfTheOutIsSure) {
  const struct {
    const char* what;
    std::vector<Heading> runners;
    int base;
    int outs = 0;
    Status status = Status::Hitting;
    DefencePosition holder = SS;
  } cases[] = {
      {"sure at home", {{HomePlate, -21}, {FirstBase, -60}}, HomePlate},
      {"not sure at home", {{HomePlate, -20}, {FirstBase, -11}}, FirstBase},
      {"none is sure", {{ThirdBase, 9}, {SecondBase, 2}, {FirstBase, 2}}, SecondBase},
      {"a last hope", {{SecondBase, 59}}, SecondBase},
      {"no hope", {{SecondBase, 60}}, NoBase},
      {"the third out is made at first", {{HomePlate, -90}, {FirstBase, 10}}, FirstBase, 2},
      {"or where it is easiest", {{HomePlate, -5}, {ThirdBase, -6}}, ThirdBase, 2},
      {"a double steal", {{ThirdBase, 4}, {SecondBase, -30}}, ThirdBase, 0, Status::Steal},
      {"a steal of home with two out", {{HomePlate, 30}, {SecondBase, -30}}, HomePlate, 2, Status::Steal},
      {"not to first from the outfield", {{FirstBase, -50}}, NoBase, 0, Status::Hitting, RF},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Send(each.runners);
    Count().m_outCount = each.outs;
    Defence().m_status = each.status;
    Play().m_ballWho = each.holder;
    EXPECT_EQ(Fielding::SetThrowBaseCalc(), each.base);
    EXPECT_EQ(Play().m_throwTargetRunner, each.base == NoBase ? -1 : each.base);
  }
  ++Play().m_baseCoverMissCount;
  EXPECT_EQ(Fielding::SetThrowBaseCalc(), FirstBase);
}

TEST_F(ThrowChoiceTest, ADoublePlayIsTriedWhenTheRelayBeatsTheBatterToo) {
  for (const float batterToGo : {25.0f, 8.0f}) {
    Send({{SecondBase, 5}, {FirstBase, -15, batterToGo}});
    Cover(B2, SecondBase);
    Play().m_baseArriveFrame[SecondBase] = 40;
    EXPECT_EQ(Fielding::SetThrowBaseCalc(), batterToGo > 20 ? SecondBase : FirstBase);
    EXPECT_EQ(Play().m_bDoubleTry, batterToGo > 20);
  }
}

TEST_F(ThrowChoiceTest, TheWinningRunIsPlayedHoweverPoorTheChance) {
  Send({{HomePlate, 80}, {FirstBase, -50}});
  EXPECT_EQ(Fielding::SetThrowBaseCalc(), FirstBase);
  ++Count().m_rotationCount;
  EXPECT_EQ(Fielding::SetThrowBaseCalc(), HomePlate);
  Count().m_outCount = 2;
  EXPECT_EQ(Fielding::SetThrowBaseCalc(), FirstBase);
}

TEST_F(ThrowChoiceTest, AnInfielderTakesANearBaseHimselfAndElseThrowsWhenTheCoverWillBeThere) {
  const Vec3 first = Fielding::FielderBasePos(FirstBase);
  Send({{FirstBase}});
  Cover(P, FirstBase);
  Field(B1, first + Vec3{0, 0, 4.9f});
  EXPECT_EQ(Man(B1).job, Job::BaseTager);
  EXPECT_EQ(Man(P).job, Job::None);

  Send({{FirstBase}});
  Cover(B1, FirstBase);
  Field(SS, {-10, 0, 36});
  EXPECT_EQ(Man(SS).job, Job::Thrower);
  EXPECT_EQ(Play().m_ballTakerTemp, B1);
  EXPECT_EQ(Man(SS).tInfo.throwWaitFrame, 0);

  Send({{FirstBase}});
  Cover(B1, FirstBase, 12);
  Field(SS, {-10, 0, 36});
  EXPECT_GT(Man(SS).tInfo.throwWaitFrame, 20);
}

TEST_F(ThrowChoiceTest, WithTheBallOnTheBagHeHasWhoeverIsForcedThereAndPlaysOn) {
  const std::vector<Heading> loaded{{HomePlate}, {ThirdBase}, {SecondBase}, {FirstBase}};
  const struct {
    const char* what;
    std::vector<Heading> runners;
    DefencePosition holder;
    int base;
    float metresOff;
    bool isOut;
  } cases[] = {{"at third", loaded, B3, ThirdBase, 0, true},
               {"at the plate", loaded, P, HomePlate, 0.5f, true},
               {"the batter", {{FirstBase}}, B1, FirstBase, 0, true},
               {"a step away", loaded, B3, ThirdBase, 1, false},
               {"not pushed", {{ThirdBase}, {FirstBase}}, B3, ThirdBase, 0, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Send(each.runners);
    for (STRunner& runner : Runners().All()) runner.outFlag = false;
    Count().m_outCount = 0;
    Man(each.holder).pos = Fielding::FielderBasePos(each.base) + Vec3{0, 0, each.metresOff};
    Play().m_ballWho = each.holder;
    Fielders().UpdateFielder();
    EXPECT_EQ(Count().m_outCount, each.isOut);
    EXPECT_EQ(Runners()[each.base].outFlag, each.isOut);
  }

  Send(loaded);
  Cover(B2, SecondBase);
  Man(B3).pos = Fielding::FielderBasePos(ThirdBase);
  Play().m_ballWho = B3;
  Fielders().UpdateFielder();
  Field(B3, Man(B3).pos);
  EXPECT_EQ(Man(B3).job, Job::Thrower);
  EXPECT_NE(Play().m_throwBase, ThirdBase);
}

TEST_F(ThrowChoiceTest, OnlyALongThrowGoesByWayOfTheRelayMan) {
  const auto throwHomeFrom = [](float depth) {
    Send({{HomePlate, 0, 26}});
    Runners()[HomePlate].m_speed = 0.08f;
    Cover(C, HomePlate);
    Man(SS).SetJob(Job::Relayer);
    Play().m_relayerWho = SS;
    Man(SS).pos = Play().m_relayerPos = {0, 0, depth / 2};
    Field(CF, {0, 0, depth});
    return Play().m_ballTakerTemp;
  };
  EXPECT_EQ(throwHomeFrom(59), C);
  EXPECT_EQ(throwHomeFrom(90), SS);
}

TEST_F(ThrowChoiceTest, AStrongArmFindsItsRunnerOrIsPutAway) {
  constexpr int DirectThrow = 30455;
  for (const int lead : {-39, -40}) {
    Send({{ThirdBase, lead}});
    Play().m_throwBase = NoBase;
    GiveSkill(CF, DirectThrow);
    Runners().FlameThrow = false;
    Fielding::CheckLaserThrow(Man(CF));
    const bool isARace = lead == -39;
    EXPECT_EQ(Play().m_throwBase, isARace ? ThirdBase : NoBase);
    EXPECT_EQ(Man(CF).tInfo.directFlag, isARace);
    EXPECT_EQ(Runners().FlameThrow, isARace);
    EXPECT_EQ(Man(CF).card->applySkill.size(), isARace ? 1u : 0u);
  }

  // No sure out is given up for a runner whom even the skill does not get, and none that ends the half.
  const struct {
    int outs;
    std::vector<Heading> runners;
    int planned, base;
  } cases[] = {{0, {{ThirdBase, 0, 20}, {FirstBase, -60}}, FirstBase, ThirdBase},
               {0, {{ThirdBase, 0, 2}, {FirstBase, -60}}, FirstBase, FirstBase},
               {2, {{ThirdBase, 0, 20}, {FirstBase, -60}}, FirstBase, FirstBase},
               {2, {{ThirdBase, 0, 25}, {SecondBase, 0, 25}}, ThirdBase, SecondBase}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    Count().m_outCount = each.outs;
    Send(each.runners);
    Man(CF).pos = {0, 0, 60};
    Play().m_throwBase = Play().m_throwTargetRunner = each.planned;
    GiveSkill(CF, DirectThrow);
    Fielding::CheckLaserThrow(Man(CF));
    EXPECT_EQ(Play().m_throwBase, each.base);
    EXPECT_EQ(Man(CF).tInfo.directFlag, each.base != each.planned);
  }
}

TEST_F(ThrowChoiceTest, WithNoBaseToPlayTheBallIsHeldAndEverybodyStops) {
  Send({});
  Cover(B1, FirstBase);
  Man(B1).secondJob = Job::Cover_2B;
  Fielding::BaseTagCheck2(Man(SS));
  EXPECT_EQ(Play().m_tempState, FielderState::SceneChange);
  EXPECT_EQ(Man(B1).job, Job::None);
  EXPECT_EQ(Man(B1).secondJob, Job::None);
}

TEST_F(ThrowChoiceTest, TheThrowFitsItsLengthAndTheCatchBeforeIt) {
  using enum FielderThrowType;
  constexpr auto Standing = FielderCatchingType::NormalCatch, InStride = FielderCatchingType::GroundBallCatch_Run_F;
  const struct {
    DefencePosition part;
    float distance;
    FielderCatchingType catchType;
    float catchAngle;
    int lead;
    FielderThrowType type;
    size_t draws;
  } cases[] = {{SS, 7.9f, Standing, 0, 0, Toss, 0},     {SS, 8, Standing, 0, 0, Infielder, 2},
               {RF, 30, Standing, 0, 0, Outfielder, 2}, {SS, 30, InStride, 45, -40, Running, 2},
               {SS, 30, InStride, 45, -39, Jump, 3},    {SS, 30, InStride, -46, 0, Jump, 2},
               {P, 30, InStride, -46, 0, Infielder, 2}, {SS, 30, InStride, 46, 0, Infielder, 2}};
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} from {1}", each.type, each.distance));
    Send({{FirstBase, each.lead}});
    Play().m_throwBase = FirstBase;
    FieldPlayer& thrower = Man(each.part);
    thrower.card->cardPosition = each.part;
    Fielding::SetThrowBall({}, {each.distance, 0, 0}, thrower, Man(B1), each.catchType, each.catchAngle);
    EXPECT_EQ(thrower.tInfo.type, each.type);
    EXPECT_EQ(DrawsMade(), each.draws);
  }

  // The pivot man leaps over the runner whom he has just put out.
  Send({{SecondBase, 0, 3}, {FirstBase}});
  Runners()[SecondBase].outFlag = true;
  Cover(B2, SecondBase);
  Fielding::SetThrowBall(Man(B2).pos, Fielding::FielderBasePos(FirstBase), Man(B2), Man(B1));
  EXPECT_EQ(Man(B2).tInfo.type, Jump);
}

TEST_F(ThrowChoiceTest, AForcedRunnerIsPutOutAtTheBagAndAnotherOnHisPath) {
  const Vec3 third = Fielding::FielderBasePos(ThirdBase);
  Send({{ThirdBase, 0, 12}});
  Man(B3).pos = third + Vec3{0, 0, 3};
  Fielding::TagPlan tag = Fielding::PlanTag(Man(B3), ThirdBase);
  EXPECT_TRUE(tag.touchesBase);
  EXPECT_EQ(tag.frame, 20);
  EXPECT_NEAR(tag.pos.z, third.z - 3, 0.05f);

  Runners()[ThirdBase].bPosOut = false;
  tag = Fielding::PlanTag(Man(B3), ThirdBase);
  EXPECT_FALSE(tag.touchesBase);
  EXPECT_NEAR(Common::DistanceXZ(Runners()[ThirdBase].pos, tag.pos) / Stride,
              Common::DistanceXZ(Man(B3).pos, tag.pos) / Pace, 3);
}

TEST_F(ThrowChoiceTest, ACatcherDrawnOffThePlateTagsTheRunnerUnlessThePlateGetsTheOut) {
  for (const bool isForced : {true, false}) {
    Send({{HomePlate, 0, 8}});
    Runners()[HomePlate].bPosOut = isForced;
    Cover(C, HomePlate, 1.5f);
    Play().m_throwBase = HomePlate;
    Play().m_throwTargetRunner = HomePlate;
    Play().m_ballTaker = C;
    Play().m_ballWho = NONE;
    Man(C).cInfo = {.def = C, .type = FielderCatchingType::NormalCatch, .cbFrame = TheFlight().m_frame - 1};
    Fielding::BaseCoverProc(Man(C), HomePlate);
    ASSERT_EQ(Play().m_ballWho, C);
    EXPECT_EQ(Man(C).job, isForced ? Job::Cover_Home : Job::RunnerTager);
    if (!isForced) continue;
    Fielding::BaseCoverProc(Man(C), HomePlate);
    EXPECT_EQ(Man(C).job, Job::BaseTager);
  }
}

TEST_F(ThrowChoiceTest, ARunnerCanBeCaughtAtTheBaseBeyondOnlyFromAfar) {
  Send({{SecondBase}});
  Runners()[SecondBase].baseArriveRemindFrame[ThirdBase] = -10;
  Play().m_ballWho = RF;
  EXPECT_EQ(Fielding::CheckOverRunThrowBase(), ThirdBase);
  Play().m_ballWho = B3;
  EXPECT_EQ(Fielding::CheckOverRunThrowBase(), NoBase);
}

TEST_F(ThrowChoiceTest, HalfTheTimeANearCoverIsTossedTheBallOnHisWay) {
  const Vec3 first = Fielding::FielderBasePos(FirstBase);
  for (const bool leads : {true, false}) {
    Send({{FirstBase, 0, 26}});
    Cover(P, FirstBase, 12);
    Draws(leads ? Lowest : Highest);
    Field(B1, first + Vec3{-3, 0, 15.5f});
    ASSERT_EQ(Man(B1).job, Job::Thrower);
    const stThrowAniInfo& thrown = Man(B1).tInfo;
    EXPECT_EQ(thrown.throwWaitFrame == 0, leads);
    EXPECT_NEAR(Common::DistanceXZ(thrown.throwTargetPos, first), leads ? 10 : 0, 1.5f);
  }
}

TEST_F(ThrowChoiceTest, HeTakesHisTimeOnlyOverASureOutThatEndsThePlay) {
  const struct {
    int outs;
    float batterToGo, distance;
    FielderThrowType type;
  } cases[] = {{2, 26, 20, FielderThrowType::Knock},
               {1, 26, 20, FielderThrowType::Infielder},
               {2, 12, 20, FielderThrowType::Infielder},
               {2, 26, 15, FielderThrowType::Infielder}};
  for (const auto& each : cases) {
    Send({{FirstBase, 0, each.batterToGo}});
    Count().m_outCount = each.outs;
    Play().m_throwBase = FirstBase;
    Fielding::SetThrowBall({}, {each.distance, 0, 0}, Man(SS), Man(B1));
    EXPECT_EQ(Man(SS).tInfo.type, each.type);
  }
}

TEST_F(ThrowChoiceTest, TheTagSweepsTowardTheRunnerWithEitherHand) {
  const struct {
    float facing;  // The runner comes from 90.
    bool throwsLeft;
    bool sweepsLeft;
  } cases[] = {{30, false, true}, {150, false, false}, {30, true, true}, {150, true, false}, {-60, false, true}};
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} {1}", each.facing, each.throwsLeft));
    Send({{ThirdBase}});
    FieldPlayer& tagger = Man(B3);
    Runners()[ThirdBase].pos = tagger.pos + Vec3{0, 0, 2};
    tagger.ani->m_data.m_bThrowLeftHand = each.throwsLeft;
    Fielding::SetAngle(tagger, each.facing);
    Fielding::SetTagAni(tagger, ThirdBase);
    EXPECT_LE(std::fabs(Common::DiffAngle(tagger.angle, 90)), 90);
    const bool clipGoesLeft = tagger.ani->Plays(FielderAniType::Tag, FielderTagType::CatchToTag_L);
    EXPECT_EQ(clipGoesLeft != each.throwsLeft, each.sweepsLeft);
  }
}

}  // namespace
