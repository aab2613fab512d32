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

// Metres between the middle of the bag and a runner, and between the two.
constexpr float RunnersPart = 0.45f, Room = 0.75f;

bool IsThere(const STRunner& runner, int base) {
  constexpr float There = 0.3f;
  return Common::DistanceXZ(runner.pos, BaseRunning::RunnerBasePos(base)) < There;
}

// As he is drawn.
Vec3 SeenPlace(const auto& person) { return person.pos + person.model->template Get<BetweenSteps>()->aside; }

// Whoever is there, or else comes.
const STRunner* RunnerAt(int base) {
  const STRunner* found = nullptr;
  for (const STRunner& runner : Runners().All()) {
    if (BagOf(runner) == base && (!found || IsThere(runner, base))) found = &runner;
  }
  return found;
}

// Across the picture of that base, toward the one before it.
Vec3 AcrossTheBag(int base) {
  const Vec3 bag = BallPark::GetBasePos2(base), ahead = (bag - BallPark::GetBasePos2(SecondBase) / 2).Normalized();
  const Vec3 across{ahead.z, 0, -ahead.x};
  return Dot(across, BallPark::GetBasePos2(base + 1) - bag) < 0 ? -across : across;
}

// A runner who has long been there may stand in the middle.
constexpr float Middle = 0.25f;

float SideOf(const auto& person, int base) {
  return Dot(SeenPlace(person) - BallPark::GetBasePos2(base), AcrossTheBag(base));
}

// The baseman leaves him the side from which he comes, and passes nobody who stands there.
float BasemansSide(const FieldPlayer& fielder, const STRunner& runner, int base) {
  if (!IsThere(runner, base)) return std::copysign(Room - RunnersPart, -SideOf(runner, base));
  const float side = SideOf(runner, base);
  return side + std::copysign(Room, std::fabs(side) < Middle ? SideOf(fielder, base) - side : -side);
}

float RunnersSide(const STRunner& runner, const FieldPlayer& baseman, int base) {
  const float side = SideOf(runner, base);
  const bool isHis = IsThere(runner, base) && std::fabs(side) > Middle;
  return std::copysign(RunnersPart, isHis ? side : -SideOf(baseman, base));
}

bool RunsAt(const FieldPlayer& fielder, const STRunner& runner) {
  return fielder.job == FielderJob::RunnerTager && TargetRunner() == &runner &&
         ThePlay().m_tagType == +FielderTagType::RunningTag;
}

}  // namespace

bool IsOnTheBag(const FieldPlayer& fielder, int base) {
  constexpr float Beside = 1, Coming = 6;
  return DistanceToBase(fielder, base) < (fielder.job == CoverJob(base) ? Coming : Beside);
}

// A batter runs through first, and only then comes back to it.
int BagOf(const STRunner& runner) {
  if (!runner.IsLive()) return NoBase;
  const bool isNext = runner.targetBase == runner.nextBase || runner.targetBase == runner.currentBase;
  int bag = isNext && runner.targetBase != HomePlate ? runner.targetBase : NoBase;
  for (int base : ScoringBases) {
    if (IsThere(runner, base)) bag = base;
  }
  const bool runsThrough = bag == FirstBase && runner.startBase == BattersBox && runner.state != RunnerState::None;
  return runsThrough ? NoBase : bag;
}

std::optional<Vec3> SideOfTheBag(const FieldPlayer& fielder) {
  for (int base : ScoringBases) {
    const STRunner* runner = IsOnTheBag(fielder, base) ? RunnerAt(base) : nullptr;
    if (!runner || RunsAt(fielder, *runner)) continue;
    const Vec3 place = BallPark::GetBasePos2(base) + AcrossTheBag(base) * BasemansSide(fielder, *runner, base);
    return place - FielderBasePos(base);
  }
  return std::nullopt;
}

std::optional<Vec3> SideOfTheBag(const STRunner& runner) {
  constexpr float Near = 3;
  const int base = BagOf(runner);
  const Vec3 bag = BallPark::GetBasePos2(base);
  if (base == NoBase || Common::DistanceXZ(runner.pos, bag) > Near) return std::nullopt;
  const auto distance = [base](const FieldPlayer& fielder) { return DistanceToBase(fielder, base); };
  const FieldPlayer& baseman = *std::ranges::min_element(Fielders().All(), {}, distance);
  if (!IsOnTheBag(baseman, base))
    return Common::GetMoveTargetFrame({}, runner.model->Get<BetweenSteps>()->aside, RunnersPart);
  return bag + AcrossTheBag(base) * RunnersSide(runner, baseman, base) - BaseRunning::RunnerBasePos(base);
}

}  // namespace Fielding
