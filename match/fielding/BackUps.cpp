// Who stands behind a catch, and who behind a throw, in case the ball gets through.
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/Situation.h"

namespace Fielding {
namespace {

constexpr int BackUpLagFrames = 15;
constexpr float BackUpWithin = 2;

// He backs up that base, so many metres behind it, when the throw's heading lies between the two.
struct BackUpDuty {
  DefencePosition part;
  int base;
  float from, to;
  float distance;
};
constexpr BackUpDuty BackUpDuties[] = {
    {DefencePosition::P, ThirdBase, -110, -30, 12},  {DefencePosition::P, SecondBase, -150, -30, 15},
    {DefencePosition::P, FirstBase, -150, -110, 12}, {DefencePosition::SS, ThirdBase, 90, 360, 12},
    {DefencePosition::SS, SecondBase, 90, 360, 12},  {DefencePosition::SS, SecondBase, -360, -90, 12},
    {DefencePosition::B2, FirstBase, 45, 135, 12},   {DefencePosition::B2, SecondBase, -90, 90, 12},
    {DefencePosition::C, ThirdBase, -90, -45, 25},   {DefencePosition::C, FirstBase, -135, -90, 25}};

const stCatchAniInfo& BoldestPlan() {
  for (FielderJob job : {FielderJob::DivingCatcher, FielderJob::SlidingCatcher, FielderJob::DynamicCatcher}) {
    if (ThePlay().PlanOf(job).Exists()) return ThePlay().PlanOf(job);
  }
  return ThePlay().m_normalCatch;
}

bool TryBackUpCatch(FieldPlayer& fielder, int frame) {
  const Vec3 ball = TheFlight().PositionAt(frame);
  if (fielder.job != FielderJob::None || fielder.waitFrame >= frame || ball.y > CATCH_HEIGHT) return false;
  const float margin = Common::DistanceXZ(fielder.pos, ball) - fielder.speed * float(frame - fielder.waitFrame);
  if (margin > BackUpWithin) return false;
  // He only goes there: if the ball does get through, the play is planned anew.
  ThePlay().m_backUpCatch = {.def = fielder.part,
                             .type = FielderCatchingType::NormalCatch,
                             .cbFrame = frame,
                             .cbPos = ball,
                             .caPos = ball,
                             .angle = HeadingTo(fielder.pos, ball),
                             .dis = margin,
                             .runningSpeed = fielder.speed,
                             .bSuc = false};
  fielder.SetJob(FielderJob::BackUpCatcher);
  return true;
}

}  // namespace

void SetBackUpCatcher() {
  using enum DefencePosition;
  const stCatchAniInfo& plan = BoldestPlan();
  const int last = TheFlight().m_checkTotalFrame;
  // Nothing gets past a man who picks up a ball at rest.
  if (!plan.Exists() || IsOutfielder(plan.def) || plan.cbFrame >= last) return;
  const int first = std::min(last, std::max(TheFlight().m_boundFrame, plan.cbFrame + BackUpLagFrames));
  for (int frame = first; frame <= last; ++frame) {
    for (DefencePosition part : {B2, SS, LF, CF, RF}) {
      if (TryBackUpCatch(Fielders()[part], frame)) return;
    }
  }
}

void SetBaseCoverBackUpJob(Vec3 catchPos, int throwBase) {
  const float heading = HeadingTo(catchPos, FielderBasePos(throwBase));
  for (const BackUpDuty& duty : BackUpDuties) {
    if (duty.base != throwBase || heading <= duty.from || heading >= duty.to) continue;
    if (Fielders()[duty.part].job != FielderJob::None) continue;
    // The pitcher goes even if somebody is there.
    if (duty.part != DefencePosition::P && GetPartJob(BackUpJob(throwBase)) != DefencePosition::NONE) continue;
    Fielders()[duty.part].SetJob(BackUpJob(throwBase));
    SetBaseBackUpPos(catchPos, throwBase, duty.distance);
  }
}

}  // namespace Fielding
