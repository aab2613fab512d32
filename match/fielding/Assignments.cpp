#include "match/fielding/Assignments.h"

#include <algorithm>

#include "match/field/BallPark.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr float NearestRelayedCatch = 70;  // From home plate.
// How far out the relay man stands, of the way from the base to the catch.
constexpr float RelayShareToHome = 0.54f, RelayShare = 0.454f;
constexpr int BasesToCover[] = {FirstBase, SecondBase, ThirdBase, HomePlate};

// Of two at the same distance, the earlier.
DefencePosition NearestWho(Vec3 point, auto qualifies) {
  DefencePosition nearest = DefencePosition::NONE;
  float least = 10000;
  for (const FieldPlayer& fielder : Fielders().All()) {
    const float distance = Common::DistanceXZ(fielder.pos, point);
    if (distance >= least || !qualifies(fielder)) continue;
    least = distance;
    nearest = fielder.part;
  }
  return nearest;
}

void FillOpenBase(int base, DefencePosition leftOut) {
  if (base == NoBase || GetBaseCover(base) != DefencePosition::NONE) return;
  const DefencePosition cover = NearestWho(FielderBasePos(base), [=](const FieldPlayer& fielder) {
    return fielder.job != FielderJob::NormalCatcher && fielder.part != leftOut;
  });
  Fielders().SetJob(cover, CoverJob(base));
}

void PlaceRelay(Vec3 catchPos) {
  FielderData& play = ThePlay();
  const Vec3 goal = play.m_throwBase == NoBase ? BallPark::m_moundPosition : FielderBasePos(play.m_throwBase);
  play.m_relayerPos = goal + (catchPos - goal) * (play.m_throwBase == HomePlate ? RelayShareToHome : RelayShare);
}

// With a lone runner to play on, an outfielder who has the ball throws straight through.
bool ThrowsWithoutRelay(DefencePosition holder) {
  if (!IsOutfielder(holder)) return false;
  const auto isTaken = [](int base) { return Runners().GetRunnerCurrentBase(base) != -1; };
  const bool first = isTaken(FirstBase), second = isTaken(SecondBase), third = isTaken(ThirdBase);
  if (third && !second && !first) return true;
  if (holder != DefencePosition::RF) return false;
  if (second && !third && !first) return true;
  return Runners().GetRunnerNextBase(FirstBase) != -1 && Runners().Count() == 1;
}

// Those at first and third lose their bases too: they are chosen anew from where everybody stands by now.
void DropSideJobs() {
  using enum FielderJob;
  if (!IsBallHeld()) return;
  for (FieldPlayer& fielder : Fielders().All()) {
    const FielderJob job = fielder.job;
    const bool keeps = job == None || GoesForTheBall(fielder) || job == Relayer || job == Cover_2B || job == Cover_Home;
    if (!keeps) fielder.SetJob(None);
  }
}

}  // namespace

DefencePosition GetPartJob(FielderJob job) {
  const auto& all = Fielders().All();
  const auto found = std::ranges::find(all, job, &FieldPlayer::job);
  return found == all.end() ? DefencePosition::NONE : found->part;
}

DefencePosition GetBaseCover(int base) {
  return base >= HomePlate && base <= FirstBase ? GetPartJob(CoverJob(base)) : DefencePosition::NONE;
}

DefencePosition GetBaseCoverJobDis(int base) {
  const DefencePosition cover = GetBaseCover(base);
  if (base == NoBase || cover != DefencePosition::NONE) return cover;
  return NearestWho(FielderBasePos(base), [](const FieldPlayer& fielder) {
    return !GoesForTheBall(fielder) && fielder.job != FielderJob::Relayer;
  });
}

DefencePosition GetRelayerJobDis(Vec3 point) {
  return NearestWho(point, [](const FieldPlayer& fielder) { return !GoesForTheBall(fielder); });
}

DefencePosition GetCatcher() {
  for (FielderJob job : CatcherJobs) {
    const stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (IsPlanLive(job) && plan.cbFrame <= TheFlight().m_boundFrame) return plan.def;
  }
  return DefencePosition::NONE;
}

void SetRelayerJob() {
  FielderData& play = ThePlay();
  if (ThrowsWithoutRelay(play.m_ballWho)) return;
  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  play.m_relayerWho = DefencePosition::NONE;
  if (!IsOutfielder(plan.def)) return;

  PlaceRelay(plan.cbPos);
  play.m_relayerWho = GetRelayerJobDis(play.m_relayerPos);
  Fielders().SetJob(play.m_relayerWho, FielderJob::Relayer);
}

// One who is nearest to two bases ends up with the later, and the earlier stays open until it is needed.
void SetBaseCoverJob() {
  for (int base : BasesToCover) Fielders().SetJob(GetBaseCoverJobDis(base), CoverJob(base));
}

void SetBaseCoverJob2(int base) { FillOpenBase(base, DefencePosition::NONE); }

FieldPlayer& ReceiverAt(int base) {
  const DefencePosition holder = ThePlay().m_ballWho;
  if (GetBaseCover(base) == holder) Fielders().SetJob(holder, FielderJob::None);
  FillOpenBase(base, holder);
  return Fielders()[GetBaseCover(base)];
}

void SetBaseBackUpPos(Vec3 catchPos, int throwBase, float dis) {
  const Vec3 base = FielderBasePos(throwBase);
  const float heading = HeadingTo(catchPos, base);
  ThePlay().m_baseBackUpPosition.at(throwBase) = {base.x + dis * Common::Cos(heading), 0,
                                                  base.z + dis * Common::Sin(heading)};
}

void SetSecondJob() {
  for (int base : BasesToCover) {
    const DefencePosition next = GetBaseCoverJobDis(base);
    if (next != DefencePosition::NONE) Fielders()[next].secondJob = CoverJob(base);
  }
}

void SecondJobSetting(FieldPlayer& fielder) {
  for (int base : BasesToCover) {
    if (fielder.secondJob != CoverJob(base) || Runners().GetRunnerNextBase(base) == -1) continue;
    if (GetBaseCover(base) != DefencePosition::NONE) continue;  // Two would stand on one bag.
    fielder.SetJob(std::exchange(fielder.secondJob, FielderJob::None));
  }
}

void ReSetJob() {
  FielderData& play = ThePlay();
  DropSideJobs();
  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  if (Common::DistanceXZ(plan.cbPos, {}) <= NearestRelayedCatch) {
    Fielders().SetJob(std::exchange(play.m_relayerWho, DefencePosition::NONE), FielderJob::None);
  } else if (!IsOutfielder(plan.def) && play.m_relayerWho != DefencePosition::NONE) {
    Fielders().SetJob(play.m_relayerWho, FielderJob::None);
    SetRelayerJob();
  } else {
    PlaceRelay(plan.cbPos);
  }
  SetBaseCoverJob2(FirstBase);
  SetBaseCoverJob2(ThirdBase);
}

void ReSetJob2() {
  DropSideJobs();
  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  if (IsOutfielder(plan.def)) {
    if (ThePlay().m_relayerWho == DefencePosition::NONE) {
      SetRelayerJob();
    } else {
      PlaceRelay(plan.cbPos);
    }
  }
  for (int base : {FirstBase, ThirdBase, SecondBase, HomePlate}) SetBaseCoverJob2(base);
}

}  // namespace Fielding
