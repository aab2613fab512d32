#include "match/fielding/SharedBag.h"

#include "core/common/Motion.h"
#include "match/character/BetweenSteps.h"
#include "match/field/BallPark.h"
#include "match/fielding/Situation.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

// Metres from the middle of the bag. Who slides comes in between the feet of the others.
constexpr float RunnersPart = 0.3f, SlidersPart = 0.1f, BasemansPart = 0.42f;
constexpr float Room = 0.72f;  // Between the two.
constexpr float Middle = 0.25f;

// Not on his way past it.
bool IsThere(const STRunner& runner, int base) {
  constexpr float There = 0.3f;
  const bool passes = runner.state == RunnerState::Running || runner.state == RunnerState::RunningBaseLeading;
  return !passes && Common::DistanceXZ(runner.pos, BaseRunning::RunnerBasePos(base)) < There;
}

// On which he stands, or is to stop. A batter runs through first, and nobody needs it when he comes back to it.
int BagOf(const STRunner& runner) {
  if (!runner.IsLive()) return NoBase;
  const bool isNext = runner.targetBase == runner.nextBase || runner.targetBase == runner.currentBase;
  int bag = isNext && runner.targetBase != HomePlate ? runner.targetBase : NoBase;
  for (int base : ScoringBases) {
    if (IsThere(runner, base)) bag = base;
  }
  return bag == FirstBase && runner.startBase == BattersBox ? NoBase : bag;
}

// Whoever is there, or else comes.
const STRunner* RunnerAt(int base) {
  const STRunner* found = nullptr;
  for (const STRunner& runner : Runners().All()) {
    if (BagOf(runner) == base && (!found || IsThere(runner, base))) found = &runner;
  }
  return found;
}

bool IsOnTheBag(const FieldPlayer& fielder, int base) {
  constexpr float Beside = 1, Coming = 6;
  return DistanceToBase(fielder, base) < (fielder.job == CoverJob(base) ? Coming : Beside);
}

// Whoever covers it, or else stands there.
const FieldPlayer* BasemanAt(int base) {
  const FieldPlayer* found = nullptr;
  for (const FieldPlayer& fielder : Fielders().All()) {
    if ((!found || fielder.job == CoverJob(base)) && IsOnTheBag(fielder, base)) found = &fielder;
  }
  return found;
}

// Across the pictures of third, second and first base, to the side of it that is the runner's.
constexpr Vec3 Across[] = {{}, {0.36f, 0, 0.93f}, {1, 0, 0}, {-0.36f, 0, 0.93f}};

// As he is drawn.
float SideOf(const auto& person, int base) {
  const Vec3 seen = person.pos + person.model->template Get<BetweenSteps>()->aside;
  return Dot(seen - BallPark::GetBasePos2(base), Across[base]);
}

// He leaves the runner the side from which that one comes, but does not change his own at the last moment. A runner who
// has long been there may stand in the middle: then he does not pass him.
float SideFor(const FieldPlayer& baseman, const STRunner& runner, int base) {
  constexpr float LastMetres = 7;
  const float own = SideOf(baseman, base), his = SideOf(runner, base);
  if (!IsThere(runner, base)) {
    const bool isNear = Common::DistanceXZ(runner.pos, BallPark::GetBasePos2(base)) < LastMetres;
    const bool hasOne = isNear && std::fabs(own) > Middle && DistanceToBase(baseman, base) < 1;
    return std::copysign(BasemansPart, hasOne ? own : -his);
  }
  return his + std::copysign(Room, std::fabs(his) < Middle ? own - his : -his);
}

float SideFor(const STRunner& runner, const FieldPlayer& baseman, int base) {
  const float own = SideOf(runner, base);
  const bool hasOne = std::fabs(own) > Middle && IsThere(runner, base);
  const float part = runner.state == RunnerState::Sliding ? SlidersPart : RunnersPart;
  return std::copysign(part, hasOne ? own : -SideOf(baseman, base));
}

bool TagsOnTheRun(const FieldPlayer& fielder) {
  return fielder.job == FielderJob::RunnerTager && ThePlay().m_tagType == +FielderTagType::RunningTag;
}

// The plate is filmed from its outer side. There whoever scores comes in, with a hand or foot on it. Who takes the
// throw stands before it, or with a foot on its edge if it may be an out.
constexpr Vec3 TowardTheInfield{0.7071f, 0, 0.7071f}, AlongTheLine{0.7071f, 0, -0.7071f};

bool MayBeOutAtHome(const STRunner& runner) {
  constexpr int Close = 8;  // Steps.
  return runner.nextBase == HomePlate && runner.baseArriveRemindFrame[HomePlate] < Close;
}

std::optional<Vec3> SideOfThePlate(const FieldPlayer& fielder) {
  constexpr Vec3 OnItsEdge{0.22f, 0, 0.22f}, BeforeIt{0.14f, 0, 0.57f};
  const bool isDone = fielder.job == FielderJob::None || fielder.job == FielderJob::DockOut;
  if (ThePlay().m_throwBase != HomePlate || isDone || TagsOnTheRun(fielder)) return std::nullopt;
  if (!IsOnTheBag(fielder, HomePlate) || BasemanAt(HomePlate) != &fielder) return std::nullopt;
  return std::ranges::any_of(Runners().All(), MayBeOutAtHome) ? OnItsEdge : BeforeIt;
}

// From the middle of the plate, outward.
float ScorersPart(const STRunner& runner) {
  constexpr float Running = 0.2f, RunningWhenOut = 0.5f, HandsFirst = 0.36f, FeetFirst = 0.15f, GettingUp = 0.33f;
  if (runner.slidingType == SlidingType::Undecided) return runner.outFlag ? RunningWhenOut : Running;
  if (runner.currentBase == HomePlate) return GettingUp;
  return runner.slidingType == SlidingType::HeadFirst ? HandsFirst : FeetFirst;
}

// He gets there in a straight line, and leaves in one. Who is out before he is there stops short of it.
std::optional<Vec3> SideOfThePlate(const STRunner& runner) {
  constexpr float LastMetres = 5.5f, Short = 0.3f;
  const Vec3 place = BaseRunning::RunnerBasePos(HomePlate);
  const float share = 1 - Common::DistanceXZ(runner.pos, place) / LastMetres;
  const bool scores = runner.currentBase <= ThirdBase && runner.nextBase == HomePlate;
  if (!scores || share <= 0 || runner.state == RunnerState::HomerunCeremony) return std::nullopt;
  const Vec3 seen = BallPark::GetBasePos2(HomePlate) - TowardTheInfield * ScorersPart(runner) -
                    AlongTheLine * (runner.outFlag && runner.finalBase != HomePlate ? Short : 0);
  return (seen - place) * share;
}

}  // namespace

bool SharesABag(const FieldPlayer& fielder, const STRunner& runner) {
  const int base = BagOf(runner);
  return base != NoBase && IsOnTheBag(fielder, base) && BasemanAt(base) == &fielder;
}

std::optional<Vec3> SideOfTheBag(const FieldPlayer& fielder) {
  if (const std::optional<Vec3> ofThePlate = SideOfThePlate(fielder)) return ofThePlate;
  for (int base : ScoringBases) {
    const STRunner* runner = IsOnTheBag(fielder, base) && BasemanAt(base) == &fielder ? RunnerAt(base) : nullptr;
    if (!runner || (TagsOnTheRun(fielder) && TargetRunner() == runner)) continue;
    return BallPark::GetBasePos2(base) + Across[base] * SideFor(fielder, *runner, base) - FielderBasePos(base);
  }
  return std::nullopt;
}

std::optional<Vec3> SideOfTheBag(const STRunner& runner) {
  if (const std::optional<Vec3> ofThePlate = SideOfThePlate(runner)) return ofThePlate;
  constexpr float Near = 3;
  const int base = BagOf(runner);
  const Vec3 bag = BallPark::GetBasePos2(base);
  if (base == NoBase || Common::DistanceXZ(runner.pos, bag) > Near) return std::nullopt;
  const FieldPlayer* baseman = BasemanAt(base);
  if (!baseman) return Common::GetMoveTargetFrame({}, runner.model->Get<BetweenSteps>()->aside, RunnersPart);
  return bag + Across[base] * SideFor(runner, *baseman, base) - BaseRunning::RunnerBasePos(base);
}

}  // namespace Fielding
