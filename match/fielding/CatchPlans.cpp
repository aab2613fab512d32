#include "match/fielding/CatchPlans.h"

#include "match/fielding/CatchScan.h"
#include "match/fielding/CatchStances.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Ratings.h"
#include "match/fielding/Situation.h"

namespace Fielding {
namespace {

// From the safest to the boldest. The draws are made in this order.
constexpr FielderJob ByBoldness[] = {FielderJob::NormalCatcher, FielderJob::DynamicCatcher, FielderJob::SlidingCatcher,
                                     FielderJob::DivingCatcher};

// A lunge for a grounder is tried only so long before somebody could stand and take it.
constexpr int WorthALungeFrames = 15;
constexpr int PitcherDefersFrames = 5;
constexpr float HopelessHomeRun = 130;

void CatcherInfoInit() {
  for (FielderJob job : CatcherJobs) ThePlay().PlanOf(job) = {};
  ThePlay().m_backUpCatch = {};
}

void AimPlanAt(stCatchAniInfo& plan, Vec3 ball, Vec3 from) {
  plan.cbPos = plan.caPos = ball;
  plan.angle = HeadingTo(from, ball);
}

// One man carries out one plan. The others are dropped.
void GiveCatcherJobs() {
  const stCatchAniInfo& normal = ThePlay().m_normalCatch;
  for (FielderJob job : ByBoldness) {
    stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (!plan.Exists()) continue;
    const bool worthIt = job == FielderJob::NormalCatcher || plan.cbFrame <= TheFlight().m_boundFrame ||
                         plan.cbFrame < normal.cbFrame - WorthALungeFrames;
    if (worthIt && Fielders()[plan.def].job == FielderJob::None) Fielders().SetJob(plan.def, job);
    if (!IsPlanLive(job)) plan = {};
  }
  if (normal.def != DefencePosition::P) Fielders()[DefencePosition::P].waitFrame += PitcherDefersFrames;
}

CatchDifficulty DifficultyOf(FielderJob job) {
  switch (job) {
    case FielderJob::DynamicCatcher: return CatchDifficulty::Dynamic;
    case FielderJob::DivingCatcher: return CatchDifficulty::Diving;
    case FielderJob::SlidingCatcher:
      return ThePlay().PlanOf(job).type == FielderCatchingType::JumpCatch ? CatchDifficulty::Jump
                                                                          : CatchDifficulty::Sliding;
    default: return CatchDifficulty::Normal;
  }
}

void DrawAndPlaceCatches() {
  for (FielderJob job : ByBoldness) {
    stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (!plan.Exists()) continue;
    const FieldPlayer& fielder = Fielders()[plan.def];
    plan.bSuc = !GetHitBallCatchMiss(fielder, DifficultyOf(job));
    AimPlanAt(plan, TheFlight().PositionAt(plan.cbFrame), fielder.pos);
  }
}

// Where and when a fielder can set off for a ball on the ground.
struct ChaseStart {
  Vec3 pos;
  int waitFrame = 0;
};
using ChaseStarts = std::array<ChaseStart, FIELDER_NUM>;

ChaseStarts WhereTheyAre() {
  ChaseStarts starts;
  for (const FieldPlayer& fielder : Fielders().All()) starts[+fielder.part] = {fielder.pos, fielder.waitFrame};
  return starts;
}

struct PickUp {
  int frame = 0;
  bool inStride = false;
};

// The first at which he can have it, at a run: on its way, or where it has stopped. Only for a fast one he has to get
// set, or he would run beside a ball that he could have cut off.
PickUp SoonestPickUp(const FieldPlayer& fielder, const ChaseStart& start) {
  constexpr int FramesToGetSet = 10;
  constexpr float Fast = 15;
  const BallData& flight = TheFlight();
  const auto arrives = [&](int frame) {
    const float run = Common::DistanceXZ(start.pos, flight.PositionAt(frame)) / fielder.speed;
    return flight.m_frame + start.waitFrame + RoundHalfEven(run);
  };
  for (int frame = std::max(flight.m_frame, flight.m_boundFrame) + 1; frame < flight.m_checkTotalFrame; ++frame) {
    const int toSpare = frame - arrives(frame);
    if (flight.PositionAt(frame).y > CATCH_HEIGHT || toSpare < 0) continue;
    if (toSpare >= FramesToGetSet || flight.VelocityAt(frame) < Fast) return {frame, toSpare < FramesToGetSet};
  }
  return {std::max(flight.m_checkTotalFrame + 1, arrives(flight.m_checkTotalFrame))};
}

// An outfielder who comes in calls off an infielder who runs out for it.
int ClaimOf(const stCatchAniInfo& plan) {
  constexpr int ComingInCounts = 25;
  return plan.cbFrame - (IsOutfielder(plan.def) ? ComingInCounts : 0);
}

stCatchAniInfo PlanOfTheSoonest(const ChaseStarts& starts) {
  stCatchAniInfo plan;
  for (const FieldPlayer& fielder : Fielders().All()) {
    const ChaseStart& start = starts[+fielder.part];
    const auto [frame, inStride] = SoonestPickUp(fielder, start);
    if (ClaimOf({.def = fielder.part, .cbFrame = frame}) >= ClaimOf(plan)) continue;
    const Vec3 ball = TheFlight().PositionAt(std::min(frame, TheFlight().m_checkTotalFrame));
    const float distance = Common::DistanceXZ(start.pos, ball);
    const auto type = inStride ? FielderCatchingType::GroundBallCatch_Run_F : FielderCatchingType::None;
    plan = {.def = fielder.part, .type = type, .cbFrame = frame, .moveDis = distance, .dis = distance};
    AimPlanAt(plan, ball, start.pos);
  }
  return plan;
}

// The scans keep each man to his ground, and have him there early. That must not leave a ball lying by his neighbour.
bool LetTheSoonestGo(const ChaseStarts& starts) {
  stCatchAniInfo& plan = ThePlay().m_normalCatch;
  const stCatchAniInfo soonest = PlanOfTheSoonest(starts);
  if (plan.Exists() && (TheFlight().m_bFoulAngle || ClaimOf(soonest) >= ClaimOf(plan))) return false;
  const bool holdsIt = plan.bSuc;
  Fielders().SetJob(plan.def, FielderJob::None);
  Fielders().SetJob(soonest.def, FielderJob::NormalCatcher);
  plan = soonest;
  plan.bSuc = holdsIt;
  return true;
}

// Nobody takes it in the air, and no infielder near his place.
bool GoesThrough() {
  constexpr float OutfieldGrass = 46;
  const stCatchAniInfo& plan = ThePlay().m_normalCatch;
  return std::ranges::count_if(CatcherJobs, IsPlanLive) == 1 && IsPlanLive(FielderJob::NormalCatcher) &&
         plan.cbFrame > TheFlight().m_boundFrame &&
         (IsOutfielder(plan.def) || Common::DistanceXZ({}, plan.cbPos) > OutfieldGrass);
}

// A ball that is taken before it hops the fence is in play like any other.
void KeepBallInPark() {
  FENCERELSULT& result = TheFlight().m_ballCheckResult;
  if (result == FENCERELSULT::GroundRuleDouble) result = FENCERELSULT::None;
}

// A grounder that would roll foul is fair if somebody has it before it crosses the line.
void KeepBallFair(const stCatchAniInfo& plan) {
  BallData& flight = TheFlight();
  if (plan.cbFrame > flight.m_boundFrame && plan.cbFrame <= flight.m_foulCheckFrame) flight.m_bFoulAngle = false;
}

void SendFollowers() {
  using enum DefencePosition;
  const BallData& flight = TheFlight();
  const bool hopeless = flight.m_ballCheckResult == FENCERELSULT::HomeRun &&
                        Common::DistanceXZ({}, flight.PositionAt(flight.m_boundFrame)) > HopelessHomeRun;
  const auto send = [](DefencePosition part, FielderJob job) {
    if (Fielders()[part].job == FielderJob::None) Fielders().SetJob(part, job);
  };
  for (DefencePosition part : {LF, RF, CF})
    send(part, hopeless ? FielderJob::BallFollowerSlow : FielderJob::BallFollower);
  if (flight.m_startAngleX > 180) send(C, FielderJob::BallFollower);
}

// Of those who were to have the ball after him, if it flies on as it did.
stCatchAniInfo NextPlanOfAMate(DefencePosition missed) {
  stCatchAniInfo next;
  if (!TheFlight().m_hitFlag) return next;
  for (FielderJob job : CatcherJobs) {
    const stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (IsPlanLive(job) && plan.def != missed && plan.cbFrame > TheFlight().m_frame && plan.cbFrame < next.cbFrame)
      next = plan;
  }
  return next;
}

// By how much he may be late: a slow ball can be reached for, a fast one must be headed off.
float ChaseAllowance(int frame) {
  constexpr float Trickling = 5;
  const float speed = TheFlight().VelocityAt(frame);
  if (speed <= Trickling) return 0.5f;
  return -0.5f * std::min(speed * 0.5f * (90 - std::fabs(TheFlight().m_startAngleY)) / 0.0111f, 6.0f);
}

// The nearest of those who can have it at that frame.
void PlanChaseAt(int frame, const ChaseStarts& starts) {
  constexpr int StepsToTurn = 10;
  const Vec3 ball = TheFlight().PositionAt(frame);
  if (ball.y > CATCH_HEIGHT) return;
  stCatchAniInfo& plan = ThePlay().m_normalCatch;
  for (const FieldPlayer& fielder : Fielders().All()) {
    const ChaseStart& start = starts[+fielder.part];
    const int steps = frame - TheFlight().m_frame - start.waitFrame;
    const float distance = Common::DistanceXZ(start.pos, ball);
    const float margin = distance - fielder.speed * float(steps - StepsToTurn);
    if (steps <= 0 || margin > ChaseAllowance(frame) || (plan.Exists() && distance >= plan.moveDis)) continue;
    plan = {.def = fielder.part, .cbFrame = frame, .moveDis = distance, .dis = margin};
    AimPlanAt(plan, ball, start.pos);
    SetNormalCatchAni();
  }
}

// Whoever is free and soonest there, when it has stopped.
void PlanRetrieval(const ChaseStarts& starts, int firstFrame) {
  const Vec3 rest = TheFlight().PositionAt(TheFlight().m_checkTotalFrame);
  const auto distance = [&](const FieldPlayer& fielder) { return Common::DistanceXZ(starts[+fielder.part].pos, rest); };
  const FieldPlayer& soonest = *std::ranges::min_element(Fielders().All(), {}, [&](const FieldPlayer& fielder) {
    using enum FielderJob;
    const bool busy = fielder.job != None && fielder.job != BallFollower && fielder.job != BallFollowerSlow;
    return std::pair(busy, distance(fielder) / fielder.speed + float(starts[+fielder.part].waitFrame));
  });
  const int frame = RoundHalfEven(distance(soonest) / soonest.speed) + TheFlight().m_frame + soonest.waitFrame;
  ThePlay().m_normalCatch = {.def = soonest.part,
                             .type = FielderCatchingType::HandCatch,
                             .cbFrame = std::max(frame, firstFrame),
                             .moveDis = distance(soonest),
                             .dis = 0.1f};
  AimPlanAt(ThePlay().m_normalCatch, rest, starts[+soonest.part].pos);
}

}  // namespace

bool IsPlanLive(FielderJob job) {
  const stCatchAniInfo& plan = ThePlay().PlanOf(job);
  return plan.Exists() && Fielders()[plan.def].job == job;
}

void SetCatcher() {
  CatcherInfoInit();
  ScanForCatches();
  GiveCatcherJobs();
  DrawAndPlaceCatches();
  const bool isNobodys = std::ranges::none_of(CatcherJobs, IsPlanLive) && !LeavesThePark(TheFlight());
  if (isNobodys || GoesThrough()) LetTheSoonestGo(WhereTheyAre());
  for (FielderJob job : CatcherJobs) {
    if (!IsPlanLive(job)) continue;
    const stCatchAniInfo& plan = ThePlay().PlanOf(job);
    // One who stays on his feet gets his glove on it even if he drops it.
    if (plan.bSuc || job == FielderJob::NormalCatcher || job == FielderJob::DynamicCatcher) KeepBallInPark();
    if (plan.bSuc) KeepBallFair(plan);
  }
  SendFollowers();
  SetCatchAni();
}

void ReSetCatcher(DefencePosition missed) {
  const stCatchAniInfo secondChance = NextPlanOfAMate(missed);
  CatcherInfoInit();
  ChaseStarts starts;
  for (FieldPlayer& fielder : Fielders().All()) {
    if (fielder.job >= FielderJob::NormalCatcher && fielder.job <= FielderJob::BackUpCatcher)
      fielder.SetJob(FielderJob::None);
    if (fielder.part == missed) fielder.waitFrame += GetMissCatchDelayFrame(fielder);
    starts[+fielder.part] = {GetAniEndPos(fielder), fielder.waitFrame};
  }

  // Never before the bounce, which would be an out.
  const BallData& flight = TheFlight();
  const int firstFrame = std::max(flight.m_frame, flight.m_boundFrame) + 1;
  stCatchAniInfo& plan = ThePlay().m_normalCatch;
  for (int frame = firstFrame; frame <= flight.m_checkTotalFrame && !plan.Exists(); ++frame) PlanChaseAt(frame, starts);
  if (plan.Exists() || !flight.m_hitFlag) KeepBallInPark();
  if (!plan.Exists()) PlanRetrieval(starts, firstFrame);
  if (LetTheSoonestGo(starts)) SetNormalCatchAni();
  if (secondChance.cbFrame <= plan.cbFrame) {
    Fielders().SetJob(plan.def, FielderJob::BallFollower);  // With two catchers the play would never end.
    plan = secondChance;
  }

  Fielders().SetJob(plan.def, FielderJob::NormalCatcher);
  SetCatchAniPos(plan, starts[+plan.def].pos, starts[+plan.def].waitFrame);
  if (plan.def != missed) SetTargetAngle(Fielders()[plan.def], plan.cbPos);
}

}  // namespace Fielding

stCatchAniInfo Fielder::CheckCatchInfo() const {
  using namespace Fielding;
  if (m_data.m_state == FielderState::Throwing || m_data.m_tempState == FielderState::Throwing || IsBallHeld())
    return m_data.m_realCatchInfo;
  const stCatchAniInfo* next = nullptr;
  for (FielderJob job : ByBoldness) {
    const stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (plan.Exists() && plan.cbFrame > TheFlight().m_frame && (!next || plan.cbFrame < next->cbFrame)) next = &plan;
  }
  return next ? *next : m_data.m_realCatchInfo;
}
