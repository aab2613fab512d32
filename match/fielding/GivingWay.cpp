#include "core/common/Motion.h"
#include "match/character/BetweenSteps.h"
#include "match/field/BallPark.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/SharedBag.h"
#include "match/fielding/Situation.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"

namespace Fielding {
namespace {

using Bodies = std::vector<Ref<BetweenSteps>>;

constexpr float Near = 3;                                // Metres.
constexpr float Pace = 0.05f, PaceInGettingUp = 0.004f;  // Metres a step.

Ref<BetweenSteps> BodyOf(const auto& person) { return person.model->template Get<BetweenSteps>(); }

// Far off he is in nobody's way.
void AddIfNear(Bodies& others, const auto& other, const auto& person) {
  constexpr float MindsThemWithin = 6;
  if (Common::DistanceXZ(other.model->position, person.model->position) < MindsThemWithin)
    others.push_back(BodyOf(other));
}

// As the two are drawn.
Vec3 WayBetween(const BetweenSteps& from, const BetweenSteps& to) {
  const Vec3 way = to.object->position + to.aside - from.object->position - from.aside;
  return {way.x, 0, way.z};
}

// The same at their nearest, if both go on like that.
Vec3 WayInPassing(const BetweenSteps& from, const BetweenSteps& to) {
  constexpr float StepsAhead = 45;
  const Vec3 way = WayBetween(from, to), change = to.LastStep() - from.LastStep();
  const float steps = change == Vec3() ? 0 : -Dot(way, change) / Dot(change, change);
  return way + change * Clamp(steps, 0.0f, StepsAhead);
}

// A base is filmed across the diamond: who stands behind another there is hidden, however far behind.
Vec3 AsFilmed(Vec3 way, Vec3 place) {
  constexpr float Foreshortened = 0.7f;
  const Vec3 ahead = (place - BallPark::GetBasePos2(SecondBase) / 2).Normalized();
  return way - ahead * (Foreshortened * Dot(way, ahead));
}

// From where he stands aside by now.
Vec3 StepAway(Vec3 aside, Vec3 fromTheOther, float room) {
  return aside + fromTheOther.Normalized() * std::max(room - fromTheOther.Length(), 0.0f);
}

// He keeps clear of them all, and goes back to his place when they have gone.
Vec3 AsideFrom(const Bodies& others, const BetweenSteps& person, float room) {
  constexpr float Farthest = 1.2f;
  Vec3 wanted;
  for (const Ref<BetweenSteps>& other : others) {
    const Vec3 away = AsFilmed(WayInPassing(*other, person), person.object->position);
    wanted = StepAway(wanted == Vec3() ? person.aside : wanted, away, room);
  }
  return Common::GetMoveTargetFrame({}, wanted, Farthest);
}

// On a force the bag is the baseman's, else the runner's.
bool GoesFirst(const FieldPlayer& fielder, const STRunner& runner) { return runner.bPosOut || GoesForTheBall(fielder); }

bool GoesFirst(const FieldPlayer& fielder, const FieldPlayer& other) {
  const auto rank = [](const FieldPlayer& one) { return std::tuple(one.job == FielderJob::None, one.job, one.part); };
  return rank(fielder) < rank(other);
}

// Nobody throws home to him, and he has nobody to tag.
bool IsFreeAtThePlate(const FieldPlayer& fielder) {
  if (fielder.job == FielderJob::Cover_Home)
    return ThePlay().m_throwBase != HomePlate && ThePlay().m_ballTaker != fielder.part;
  return fielder.job == FielderJob::None || fielder.job == FielderJob::DockOut;
}

Vec3 AsideAtThePlate(const FieldPlayer& fielder, const STRunner& runner, Vec3 aside) {
  constexpr float Room = 1.2f, BesideThePlate = 1;
  constexpr Vec3 TowardTheMound{-0.8f, 0, 1.6f}, OffThePlate{0, 0, 2.4f};  // There he hides no scorer.
  const Vec3 away = WayBetween(*BodyOf(runner), *BodyOf(fielder));
  if (away.Length() < Near) return StepAway(aside, away, Room);
  if (fielder.job != FielderJob::Cover_Home) return {};
  const bool isOnIt = DistanceToBase(fielder, HomePlate) < BesideThePlate && fielder.ani->Plays(FielderAniType::Idle);
  return isOnIt ? OffThePlate : TowardTheMound;
}

bool Tags(const FieldPlayer& fielder, const STRunner& runner) {
  return fielder.job == FielderJob::RunnerTager && TargetRunner() == &runner;
}

// He passes whom he tags, with the glove on that side.
Vec3 AsideFromTheTagged(const FieldPlayer& fielder, const STRunner& runner) {
  constexpr float Room = 0.7f;
  const float toHisRight = fielder.ani->m_data.m_bThrowLeftHand ? -90 : 90;
  const Vec3 side = Common::GetMoveAngleFrame({}, runner.angle + toHisRight, 1);
  const float room = Dot(fielder.pos - runner.pos - BodyOf(runner)->aside, side);
  const bool isNear = Common::DistanceXZ(fielder.pos, runner.pos) < Near;
  return isNear && std::fabs(room) < Room ? side * (Room - room) : Vec3();
}

// On a base he stays where he has come to rest. With whoever waits for him at the next he will share that.
Vec3 AsideFromBasemen(const STRunner& runner, Vec3 aside) {
  constexpr float Room = 0.65f;
  Bodies others;
  for (const FieldPlayer& fielder : Fielders().All()) {
    const bool shares = Tags(fielder, runner) || SharesABag(fielder, runner);
    if (!shares && (runner.outFlag || GoesFirst(fielder, runner))) AddIfNear(others, fielder, runner);
  }
  const Vec3 wanted = AsideFrom(others, *BodyOf(runner), Room);
  return wanted == Vec3() && runner.onBase != NoBase ? aside : wanted;
}

// Not while he stands and catches, throws or gets up from a tag.
bool CanStepAside(const FieldPlayer& fielder) {
  const bool isBusy = fielder.ani->Plays(FielderAniType::CatchBefore) || fielder.ani->Plays(FielderAniType::Tag) ||
                      fielder.ani->IsAutoMoveCurrnetAni();
  return !isBusy || fielder.job == FielderJob::RunnerTager || BodyOf(fielder)->LastStep().Length() > Pace;
}

Vec3 AsideFromOthers(const FieldPlayer& fielder, Vec3 aside) {
  constexpr float Room = 0.9f;
  const bool isAtThePlate = fielder.part == DefencePosition::C || fielder.job == FielderJob::Cover_Home;
  Vec3 wanted;
  Bodies others;
  for (const STRunner& runner : Runners().All()) {
    const int base = runner.onBase == NoBase ? runner.nextBase : runner.onBase;
    Vec3 place;
    if (Tags(fielder, runner)) {
      place = AsideFromTheTagged(fielder, runner);
    } else if (isAtThePlate && base == HomePlate) {
      if (IsFreeAtThePlate(fielder)) place = AsideAtThePlate(fielder, runner, aside);
    } else if (!GoesFirst(fielder, runner)) {
      AddIfNear(others, runner, fielder);
    }
    if (place != Vec3()) wanted = place;
  }
  for (const FieldPlayer& other : Fielders().All()) {
    if (GoesFirst(other, fielder)) AddIfNear(others, other, fielder);
  }
  return wanted == Vec3() ? AsideFrom(others, *BodyOf(fielder), Room) : wanted;
}

Vec3 AsideFromOthers(const STRunner& runner, Vec3 aside) {
  const bool comesHome = runner.currentBase == HomePlate || runner.nextBase == HomePlate;
  return comesHome ? Vec3() : AsideFromBasemen(runner, aside);
}

void GiveWay(const FieldPlayer& fielder) {
  Vec3& aside = BodyOf(fielder)->aside;
  const std::optional<Vec3> onTheBag = SideOfTheBag(fielder);
  const Vec3 wanted = onTheBag ? *onTheBag : AsideFromOthers(fielder, aside);
  // Who stands does not move for a trifle.
  const float least = fielder.ani->IsShuffling() ? Pace : 3 * Pace;
  if (Distance(wanted, aside) < least || !CanStepAside(fielder)) return;
  fielder.ani->ShuffleAside(Common::DiffAngle(fielder.angle, HeadingTo(aside, wanted)) > 0);
  aside = Common::GetMoveTargetFrame(aside, wanted, Pace);
}

void GiveWay(const STRunner& runner) {
  Vec3& aside = BodyOf(runner)->aside;
  const std::optional<Vec3> onTheBag = SideOfTheBag(runner);
  const Vec3 wanted = onTheBag ? *onTheBag : AsideFromOthers(runner, aside);
  const float pace = onTheBag && runner.state == RunnerState::SlidingAfter ? PaceInGettingUp : Pace;
  if (!runner.ani->Plays(RunnerAniType::Idle)) aside = Common::GetMoveTargetFrame(aside, wanted, pace);
}

}  // namespace

void MakeRoom() {
  for (const FieldPlayer& fielder : Fielders().All()) {
    GiveWay(fielder);
    BodyOf(fielder)->isAtEase = fielder.job == FielderJob::None && !HoldsBall(fielder);
  }
  for (const STRunner& runner : Runners().All()) {
    GiveWay(runner);
    BodyOf(runner)->isAtEase = runner.state == RunnerState::None || runner.state == RunnerState::RunningDockOut;
  }
}

}  // namespace Fielding
