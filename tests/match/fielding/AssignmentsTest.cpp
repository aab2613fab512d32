#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "match/field/BallPark.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/Placement.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/team/BattleTeamData.h"
#include "tests/support/MatchTest.h"

namespace {

class AssignmentsTest : public MatchTest {
 protected:
  using enum DefencePosition;

  static void PutRunners(bool first, bool second, bool third) {
    Game().SetRunners(first, second, third);
    Defence().RunnerSetting();
  }

  // Everybody is in his place, and that one has just caught the ball there.
  static void Caught(DefencePosition part, Vec3 where, int throwBase) {
    Fielders().SetAllFielderPos();
    Fielders().InitValue();
    Fielders().SetAllNoneJob();
    Fielders().SetJob(part, FielderJob::NormalCatcher);
    Play().m_realCatchInfo = {.def = part, .cbPos = where};
    Play().m_ballWho = part;
    Play().m_throwBase = throwBase;
  }

  static FielderData& Play() { return ThePlay(); }
};

TEST_F(AssignmentsTest, RunnersAreHeldOnlyInAStealOrAPickOff) {
  using Status = DefenceManager::Status;
  Enter();
  const bool pullsLeft = Game().GetNowHitterPosition() == HitterPosition::Left;
  const DefencePosition atSecond = pullsLeft ? B2 : SS;
  const struct {
    Status play;
    bool first, second, third;
    std::vector<DefencePosition> moved;
  } cases[] = {
      {Status::Hitting, true, true, true, {}},     {Status::Steal, true, false, false, {B1, atSecond}},
      {Status::Steal, false, true, false, {B3}},   {Status::Steal, false, false, true, {}},
      {Status::PickOff, true, false, false, {B1}}, {Status::PickOff, false, true, true, {B3, atSecond}},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(Format("{0} with {1} {2} {3}", one.play, one.first, one.second, one.third));
    PutRunners(one.first, one.second, one.third);
    Defence().m_status = one.play;
    std::vector<DefencePosition> moved;
    for (FieldPlayer& fielder : Fielders().All()) {
      Fielding::InitFielderPos(fielder);
      if (fielder.pos == Fielding::GetInitPos(fielder.part)) continue;
      moved.push_back(fielder.part);
      const int base = fielder.part == B1 ? FirstBase : fielder.part == B3 ? ThirdBase : SecondBase;
      EXPECT_LT(Common::DistanceXZ(fielder.pos, BallPark::GetBasePos2(base)), 3);
    }
    EXPECT_EQ(moved, one.moved);
  }
}

TEST_F(AssignmentsTest, AnOutfielderGetsARelayManUnlessThereIsALoneRunnerToPlayOn) {
  Enter();
  const struct {
    DefencePosition holder;
    bool first, second, third, relays;
  } cases[] = {
      {LF, false, false, true, false}, {LF, true, false, true, true}, {LF, false, true, false, true},
      {RF, false, true, false, false}, {RF, true, true, false, true}, {SS, true, false, false, false},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(Format("{0} with {1} {2} {3}", one.holder, one.first, one.second, one.third));
    PutRunners(one.first, one.second, one.third);
    Caught(one.holder, Fielding::GetInitPos(one.holder), HomePlate);
    Fielding::SetRelayerJob();
    ASSERT_EQ(Play().m_relayerWho != NONE, one.relays);
    if (!one.relays) continue;
    EXPECT_EQ(Fielders()[Play().m_relayerWho].job, FielderJob::Relayer);
    EXPECT_NEAR(Play().m_relayerPos.z, Play().m_realCatchInfo.cbPos.z * 0.54f, 0.3f);
  }
}

TEST_F(AssignmentsTest, TheRelayManStaysOnlyForACatchBeyondSeventyMetres) {
  Enter({.first = true});
  for (float depth : {70.0f, 70.1f}) {
    Caught(CF, {0, 0, depth}, SecondBase);
    Fielding::SetRelayerJob();
    Fielding::ReSetJob();
    EXPECT_EQ(Fielding::GetPartJob(FielderJob::Relayer) != NONE, depth > 70);
    EXPECT_EQ(Fielding::GetBaseCover(FirstBase), B1);
    EXPECT_EQ(Fielding::GetBaseCover(ThirdBase), B3);
  }
}

TEST_F(AssignmentsTest, WhoIsNearestToTwoBasesLeavesTheFirstOpenUntilItIsNeeded) {
  Enter();
  Caught(B1, Fielding::GetInitPos(B1), FirstBase);
  Fielders()[B2].pos = {8, 0, 30};
  Fielders()[SS].pos = {-20, 0, 45};
  Fielding::SetBaseCoverJob();
  EXPECT_EQ(Fielding::GetBaseCover(SecondBase), B2);
  EXPECT_EQ(Fielding::GetBaseCover(FirstBase), NONE);
  Fielding::SetBaseCoverJob2(FirstBase);
  EXPECT_EQ(Fielding::GetBaseCover(FirstBase), B2);
}

TEST_F(AssignmentsTest, NobodyIsMadeTheReceiverOfHisOwnThrow) {
  Enter();
  Caught(SS, {}, SecondBase);
  Fielders().SetJob(SS, FielderJob::Relayer);
  Fielders()[SS].pos = BallPark::GetBasePos2(SecondBase) + Vec3{0, 0, 6};
  EXPECT_EQ(Fielding::ReceiverAt(SecondBase).part, B2);
}

}  // namespace
