/*
 * Works out how the man with the ball gets an out without a throw, at the runner or at the bag.
 * PlanTag plays the race forward and only returns a plan, so plans for several bases can be
 * compared. AdoptTag writes the chosen one into the shared play data. SetTagType reads the
 * position from there and must therefore come after it. CallForces looks only at where the holder
 * stands now.
 */
#include "match/fielding/Tags.h"

#include <optional>

#include "core/common/Motion.h"
#include "match/field/BallPark.h"
#include "match/fielding/BaseChoice.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr int LongestTagChase = 300;
constexpr int GloveReachFrames = 5;
// How far he runs on past the point, in a hurry and at leisure.
constexpr float HurriedRunThrough = 1.5f, EasyRunThrough = 3;

// There is another out to be had after this one.
bool IsInAHurry(int base) {
  constexpr int CloseRace = 20;
  return std::ranges::any_of(Runners().All(), [base](const STRunner& other) {
    return IsOnTheWay(other) && other.nextBase != base && LeadOnTheBall(other) < CloseRace;
  });
}

// The first point of the runner's path at which the holder can be.
std::optional<TagPlan> HeadOff(const FieldPlayer& holder, int slot, bool hurry) {
  // A copy: the search below moves it along its path and leaves the real runner where he is.
  STRunner runner = Runners()[slot];
  const Vec3 bag = BaseRunning::RunnerBasePos(runner.nextBase);
  for (int step = 0; step < LongestTagChase; ++step) {
    const Vec3 aim = BaseRunning::GetCircleTargetPos(runner.nextBase, runner, runner.pos, bag);
    runner.pos = Common::GetMoveTargetFrame(runner.pos, aim, runner.m_speed);
    // For the man in slot 0 the search ends at the bag, without a point. For the others it goes on
    // up to the limit.
    if (slot == 0 && Common::DistanceXZ(runner.pos, bag) == 0) break;
    const float gap = Common::DistanceXZ(holder.pos, runner.pos) - holder.speed * float(step);
    // At 0.1 metres a step, a point 5 metres off is within reach at step 50. In a hurry that will
    // do; otherwise he wants more than 0.1 metres to spare. The frame is earlier by the reach of
    // his glove: step 50 gives 45, and step 3 gives 0.
    if (hurry ? gap <= 0 : gap < -0.1f)
      return TagPlan{.pos = runner.pos, .frame = std::max(step - GloveReachFrames, 0)};
  }
  return std::nullopt;
}

}  // namespace

TagPlan PlanTag(const FieldPlayer& holder, int base) {
  // Negative if nobody heads for that base. Then the plan is simply the way to the bag.
  const int slot = Runners().GetRunnerNextBase(base);
  const bool hurry = slot >= 0 && IsInAHurry(base);
  const std::optional<TagPlan> onHisPath = slot >= 0 ? HeadOff(holder, slot, hurry) : std::nullopt;

  TagPlan tag{.pos = FielderBasePos(base), .frame = Common::RoundToInt(StepsToBase(holder, base))};
  // The glove's reach is added back to compare whole runs: a meeting at step 40 is stored as 35,
  // and the bag is preferred if he is there by 39. Without bPosOut the bag is no choice.
  tag.touchesBase =
      slot >= 0 && Runners()[slot].bPosOut && (!onHisPath || tag.frame < onHisPath->frame + GloveReachFrames);
  if (onHisPath && !tag.touchesBase) tag = *onHisPath;
  tag.angle = Trunc(HeadingTo(holder.pos, tag.pos));

  const bool stopsThere = !tag.touchesBase && (onHisPath || Common::DistanceXZ(holder.pos, tag.pos) < 0.5f);
  const float runThrough = hurry ? HurriedRunThrough : stopsThere ? 0 : EasyRunThrough;
  // Only the aim moves on, along the heading already taken. The frame still stands for the tag
  // itself.
  tag.pos = Common::GetMoveAngleFrame(tag.pos, float(tag.angle), runThrough);
  return tag;
}

bool TouchesBag(const FieldPlayer& fielder, int base) {
  constexpr float FootOnTheBag = 0.62f, Stretching = 1.07f;
  const bool stretches = fielder.ani->Plays(FielderAniType::Catch, FielderCatchingType::BaseSpecialCatch);
  return Common::DistanceXZ(fielder.pos, BallPark::GetBasePos2(base)) < (stretches ? Stretching : FootOnTheBag);
}

bool CallForces(const FieldPlayer& holder) {
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    // Base numbers fall toward home, so the bag he is forced to is one below his start. The first
    // match ends the search: one call gives one out at most.
    if (!Runners().IsForced(slot) || !TouchesBag(holder, Runners()[slot].startBase - 1)) continue;
    Fielders().AddOut(slot);
    return true;
  }
  return false;
}

void AdoptTag(const TagPlan& tag) {
  FielderData& play = ThePlay();
  play.m_tagPos = tag.pos;
  play.m_tagFrame = tag.frame;
  play.m_tagAngle = tag.angle;
  play.m_bBaseTag = tag.touchesBase;
}

void SetTagType(const FieldPlayer& holder) {
  constexpr float WaitsWithin = 1;
  FielderData& play = ThePlay();
  // Without a target runner the type stays as it was.
  if (play.m_throwTargetRunner >= 0)
    play.m_tagType = Common::DistanceXZ(holder.pos, play.m_tagPos) < WaitsWithin ? +FielderTagType::CatchToTag_F
                                                                                 : +FielderTagType::RunningTag;
}

void SetTagAni(FieldPlayer& holder, int coverBase) {
  const int slot = Runners().GetRunnerNextBase(coverBase);
  const int toRunner = slot >= 0 ? Trunc(HeadingTo(holder.pos, Runners()[slot].pos)) : 0;
  const int facing = Trunc(holder.angle);
  // For a turn of 150 he is set 90 degrees short of the runner and so swings round by only 60.
  const float turn = Common::DiffAngle(float(facing), float(toRunner));
  // His glove sweeps a quarter of a circle. For more he turns.
  ThePlay().m_tagAngle = std::fabs(turn) <= 90 ? facing : toRunner + (turn > 0 ? -90 : 90);
  SetAngle(holder, float(ThePlay().m_tagAngle));
  // The comparison swaps sides for a left-hander: a turn of 30 plays CatchToTag_L for a
  // right-hander and CatchToTag_R for him.
  const bool onGloveSide = (turn >= 0) != holder.ani->m_data.m_bThrowLeftHand;  // The clips are a right-hander's.
  holder.ani->PlayAnim(FielderAniType::Tag,
                       float(+(onGloveSide ? FielderTagType::CatchToTag_L : FielderTagType::CatchToTag_R)));
}

}  // namespace Fielding
