#include "core/common/Motion.h"
#include "match/character/BetweenSteps.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr float Near = 3, BesideTheBase = 1;  // Metres.
constexpr float Pace = 0.05f;                 // Metres a step.

// As the two are drawn.
Vec3 WayBetween(const auto& from, const auto& to) {
  const auto place = [](const auto& person) { return person.pos + person.model->template Get<BetweenSteps>()->aside; };
  const Vec3 way = place(to) - place(from);
  return {way.x, 0, way.z};
}

// From where he stands aside by now.
Vec3 StepAway(Vec3 aside, Vec3 fromTheOther, float room) {
  return aside + fromTheOther.Normalized() * std::max(room - fromTheOther.Length(), 0.0f);
}

// Nobody throws to him there, and he has nobody to tag.
bool IsFree(const FieldPlayer& fielder, int base) {
  if (fielder.job == CoverJob(base)) return ThePlay().m_throwBase != base && ThePlay().m_ballTaker != fielder.part;
  return fielder.job == FielderJob::None || fielder.job == FielderJob::DockOut;
}

Vec3 AsideAtThePlate(const FieldPlayer& fielder, const STRunner& runner, Vec3 aside) {
  constexpr float Room = 1.2f;
  constexpr Vec3 TowardTheMound{-0.8f, 0, 1.6f};  // There he hides no scorer.
  const Vec3 away = WayBetween(runner, fielder);
  if (away.Length() < Near) return StepAway(aside, away, Room);
  const bool waits = fielder.job == FielderJob::Cover_Home && DistanceToBase(fielder, HomePlate) > BesideTheBase;
  return waits ? TowardTheMound : Vec3();
}

// To a side on which he hides nobody who stands on the bag.
Vec3 AsideAt(int base, const FieldPlayer& fielder, const STRunner& runner) {
  constexpr Vec3 Places[] = {{}, {0.7f, 0, 0.7f}, {-0.95f, 0, 0.1f}, {-0.7f, 0, 0.7f}};
  const bool isClose = DistanceToBase(fielder, base) < BesideTheBase;
  return isClose && Common::DistanceXZ(runner.pos, FielderBasePos(base)) < Near ? Places[base] : Vec3();
}

bool Tags(const FieldPlayer& fielder, const STRunner& runner) {
  return fielder.job == FielderJob::RunnerTager && TargetRunner() == &runner;
}

// He passes whom he tags, with the glove on that side.
Vec3 AsideFromTheTagged(const FieldPlayer& fielder, const STRunner& runner) {
  constexpr float Room = 0.6f;
  const float toHisRight = fielder.ani->m_data.m_bThrowLeftHand ? -90 : 90;
  const Vec3 side = Common::GetMoveAngleFrame({}, runner.angle + toHisRight, 1);
  const float room = Dot(fielder.pos - runner.pos, side);
  const bool isNear = Common::DistanceXZ(fielder.pos, runner.pos) < Near;
  return isNear && std::fabs(room) < Room ? side * (Room - room) : Vec3();
}

// On his feet a runner passes on the outer side of the line from third, or the catcher would hide him; who slides is
// seen below him. Once home he leaves the plate to the next play. Who is to be tagged stays on his way.
Vec3 AsideFromCatcher(const STRunner& runner, const FieldPlayer& catcher, Vec3 aside) {
  constexpr float Room = 0.9f;
  constexpr Vec3 Inner{0.7071f, 0, 0.7071f};
  if (Common::DistanceXZ(runner.pos, catcher.pos) > Near) return {};
  const bool isTagged = Tags(catcher, runner) && runner.currentBase != HomePlate;
  if (IsFree(catcher, HomePlate) || isTagged) return aside;
  if (runner.currentBase == HomePlate) return StepAway(aside, WayBetween(catcher, runner), Room);
  const Vec3 side = runner.slidingType == SlidingType::Undecided ? -Inner : Inner;
  return side * std::max(Room - Dot(runner.pos - catcher.pos, side), 0.0f);
}

}  // namespace

void GiveWay(const FieldPlayer& fielder) {
  Vec3& aside = fielder.model->Get<BetweenSteps>()->aside;
  Vec3 wanted;
  for (const STRunner& runner : Runners().All()) {
    const int base = runner.onBase == NoBase ? runner.nextBase : runner.onBase;
    if (Tags(fielder, runner)) wanted = AsideFromTheTagged(fielder, runner);
    if (base == NoBase || !IsFree(fielder, base)) continue;
    const Vec3 place = base == HomePlate ? AsideAtThePlate(fielder, runner, aside) : AsideAt(base, fielder, runner);
    if (place != Vec3()) wanted = place;
  }
  if (wanted == aside) return;
  fielder.ani->ShuffleAside(Common::DiffAngle(fielder.angle, HeadingTo(aside, wanted)) > 0);
  aside = Common::GetMoveTargetFrame(aside, wanted, Pace);
}

void LetRunnersPass() {
  for (const STRunner& runner : Runners().All()) {
    const bool comesHome = runner.currentBase == HomePlate || runner.nextBase == HomePlate;
    Vec3& aside = runner.model->Get<BetweenSteps>()->aside;
    const Vec3 wanted = comesHome ? AsideFromCatcher(runner, Fielders()[DefencePosition::C], aside) : Vec3();
    aside = Common::GetMoveTargetFrame(aside, wanted, Pace);
  }
}

}  // namespace Fielding
