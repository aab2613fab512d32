#include "match/fielding/ThrowChoice.h"

#include <optional>

#include "core/common/Motion.h"
#include "match/character/Mood.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/BaseChoice.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/fielding/Tags.h"
#include "match/fielding/ThrowModel.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr float TakesItHimselfWithin = 5, WeighsRunningWithin = 15;
constexpr int FirstTagFrames = 10;  // What a tag is taken to cost when the first throw is chosen.
constexpr int EndOfPlayFrames = 25;

// How the ball would get to one base: in his hand, by way of the relay man, or thrown once the cover is there.
struct WayToBase {
  int frames = 0;
  std::optional<TagPlan> tag;
  bool relayed = false;
  Vec3 relayPoint;
  int waitFrames = 0;
};
using WaysToBases = std::array<WayToBase, BaseCount>;

bool HasRelayMan() { return ThePlay().m_relayerWho != DefencePosition::NONE; }

int QuickWindUp(const FieldPlayer& fielder) { return fielder.ani->GetAniBeforeFrame(FielderThrowType::Infielder); }

// The cover, or the nearest who could be.
const FieldPlayer& GetBaseCover2(int base) {
  const DefencePosition cover = GetBaseCover(base);
  if (cover != DefencePosition::NONE) return Fielders()[cover];
  return *std::ranges::min_element(Fielders().All(), {}, [base](const FieldPlayer& fielder) {
    return std::pair(fielder.job == FielderJob::NormalCatcher, DistanceToBase(fielder, base));
  });
}

bool IsFirstAtBase(const FieldPlayer& holder, int base) {
  const FieldPlayer& cover = GetBaseCover2(base);
  return &cover == &holder || DistanceToBase(holder, base) < TakesItHimselfWithin ||
         StepsToBase(holder, base) < StepsToBase(cover, base);
}

// He holds the ball until it would not reach the base before the cover does.
int GetWaitThrowBaseCoverFrame(const FieldPlayer& holder, int base, const FieldPlayer& cover) {
  constexpr float OnTheBag = 0.5f;
  constexpr int ToSpare = 5;
  const float mine = DistanceToBase(holder, base), his = DistanceToBase(cover, base);
  if (his <= OnTheBag || mine <= his) return 0;
  const int ready = Trunc(his / cover.speed) + cover.ani->GetAniBeforeFrame(FielderCatchingType::NormalCatch);
  return std::max(ready - GetBallFrame(holder, mine - his) - QuickWindUp(cover) + ToSpare, 0);
}

// Where the relay man will have got to when he must turn for the throw.
Vec3 ExpectedRelayPoint(const FieldPlayer& thrower) {
  constexpr int FramesToSettle = 20;
  const FielderData& play = ThePlay();
  const FieldPlayer& relayMan = Fielders()[play.m_relayerWho];
  const int steps = GetBallFrame(thrower, Common::DistanceXZ(thrower.pos, play.m_relayerPos)) - FramesToSettle;
  return Common::GetMoveTargetFrame(relayMan.pos, play.m_relayerPos, relayMan.speed * float(std::max(steps, 0)));
}

// Nothing for a throw that is too short to need him, or that he would take out of its way.
std::optional<int> RelayFrames(const FieldPlayer& thrower, Vec3 relayPoint, int base) {
  constexpr float ShortestRelayed = 60, ShortestSecondLeg = 20, LongestDetour = 1.2f;
  const float direct = DistanceToBase(thrower, base);
  const float firstLeg = Common::DistanceXZ(thrower.pos, relayPoint);
  const float secondLeg = Common::DistanceXZ(relayPoint, FielderBasePos(base));
  if (direct < ShortestRelayed || secondLeg < ShortestSecondLeg || firstLeg + secondLeg > LongestDetour * direct)
    return std::nullopt;
  const FieldPlayer& relayMan = Fielders()[ThePlay().m_relayerWho];
  return QuickWindUp(thrower) + GetBallFrame(thrower, firstLeg) +
         relayMan.ani->GetAniAfterFrame(FielderCatchingType::NormalCatch) + QuickWindUp(relayMan) +
         GetBallFrame(relayMan, secondLeg);
}

// A throw, unless carrying it there is much quicker, or he would be at the base anyway by the time he may throw.
void WeighDirectThrow(WayToBase& way, const FieldPlayer& catcher, int base) {
  constexpr int MuchQuicker = 10;
  constexpr float TooNearToThrow = 2;
  const float distance = DistanceToBase(catcher, base);
  way.waitFrames = GetWaitThrowBaseCoverFrame(catcher, base, GetBaseCover2(base));
  const float left = distance - catcher.speed * float(way.waitFrames);
  way.frames = way.waitFrames + GetBallFrame(catcher, left) + QuickWindUp(catcher);
  if (distance >= WeighsRunningWithin) return;
  const TagPlan tag = PlanTag(catcher, base);
  if (tag.frame + MuchQuicker < way.frames || left < TooNearToThrow) way.tag = tag;
}

WayToBase BestWayTo(const FieldPlayer& catcher, int base) {
  WayToBase way;
  if (HasRelayMan()) way.relayPoint = ExpectedRelayPoint(catcher);
  if (!IsOutfielder(catcher.part) && IsFirstAtBase(catcher, base)) {
    way.tag = PlanTag(catcher, base);
  } else if (const auto frames = HasRelayMan() ? RelayFrames(catcher, way.relayPoint, base) : std::nullopt) {
    way.relayed = true;
    way.frames = *frames;
  } else {
    WeighDirectThrow(way, catcher, base);
  }
  if (way.tag) way.frames = way.tag->frame;
  return way;
}

// The cover, if any, makes way for a holder who takes the bag himself.
void StartTag(FieldPlayer& holder, TagPlan tag, DefencePosition cover) {
  const Vec3 bag = FielderBasePos(ThePlay().m_throwBase);
  const float heading = HeadingTo(holder.pos == tag.pos ? ThePlay().m_realCatchInfo.caPos : holder.pos, tag.pos);
  tag.angle = (Trunc(heading) + 360) % 360;
  if (ThePlay().m_throwBase == FirstBase && !tag.touchesBase &&
      Common::DistanceXZ(holder.pos, bag) < Common::DistanceXZ(holder.pos, tag.pos)) {
    tag.touchesBase = true;
    tag.pos = bag;
  }
  AdoptTag(tag);
  if (tag.touchesBase) {
    if (cover != DefencePosition::NONE && cover != holder.part) {
      Fielders()[cover].secondJob = FielderJob::None;
      Fielders().SetJob(cover, FielderJob::None);
    }
    holder.SetJob(FielderJob::BaseTager);
  } else {
    holder.SetJob(FielderJob::RunnerTager);
    PositionGloveBall(holder);
    SetTagType(holder);
  }
}

// Half the time a near cover who is still on his way is tossed the ball in his stride.
bool LeadsTheCover(const FieldPlayer& thrower, const FieldPlayer& cover) {
  constexpr int LongWait = 20;
  return !IsOutfielder(thrower.part) && Common::DistanceXZ(thrower.pos, cover.pos) < TOSS_DIS &&
         thrower.tInfo.throwWaitFrame > LongWait && Game().GetRandomValue(0, 100) < 50;
}

void ThrowToCover(const stCatchAniInfo& plan, int base, int waitFrames) {
  FieldPlayer& thrower = Fielders()[plan.def];
  FieldPlayer& cover = ReceiverAt(base);
  const Vec3 bag = FielderBasePos(base);
  Vec3 target = bag;
  thrower.tInfo.throwWaitFrame = waitFrames;
  if (LeadsTheCover(thrower, cover)) {
    thrower.tInfo.throwWaitFrame = 0;
    const int lead = Trunc(1.5f * float(GetBallFrame(thrower, Common::DistanceXZ(thrower.pos, cover.pos))));
    target = Common::GetMoveTargetFrame(cover.pos, bag, float(lead) * cover.speed);
  }
  const Vec3 start = Common::GetMoveTargetFrame(thrower.pos, bag, thrower.speed * float(thrower.tInfo.throwWaitFrame));
  SetThrowBall(start, target, thrower, cover, plan.type, plan.angle);
  SetBaseCoverBackUpJob(plan.cbPos, base);
}

void ThrowToRelayMan(const stCatchAniInfo& plan, FielderCatchingType catchType) {
  FieldPlayer& thrower = Fielders()[plan.def];
  FieldPlayer& relayMan = Fielders()[ThePlay().m_relayerWho];
  // He may have thrown or chased the ball since he was named, and a man without a job takes no throw.
  if (relayMan.job == FielderJob::None) relayMan.SetJob(FielderJob::Relayer);
  SetThrowBall(thrower.pos, ThePlay().m_relayerPos, thrower, relayMan, catchType, plan.angle);
}

void CheckThrow(const stCatchAniInfo& plan, const WaysToBases& ways) {
  FielderData& play = ThePlay();
  FieldPlayer& thrower = Fielders()[plan.def];
  const int base = play.m_throwBase;
  if (!HasRelayMan()) return ThrowToCover(plan, base, ways[base].waitFrames);
  if (thrower.tInfo.directFlag)
    return SetThrowBall(thrower.pos, FielderBasePos(base), thrower, ReceiverAt(base), plan.type, plan.angle);
  play.m_relayerPos = ways[base].relayPoint;
  ThrowToRelayMan(plan, FielderCatchingType::NormalCatch);
}

// No out is in sight, but the runners must be held: the ball comes in to the relay man, unless a skill finds one.
void ReturnBallToInfield(const stCatchAniInfo& plan, const WaysToBases& ways) {
  FielderData& play = ThePlay();
  play.m_relayerPos = Fielders()[play.m_relayerWho].pos;
  CheckLaserThrow(Fielders()[plan.def]);
  if (play.m_throwBase != NoBase) return CheckThrow(plan, ways);
  ThrowToRelayMan(plan, plan.type);
}

// He shows a distant runner the ball.
void LookRunnerBack(FieldPlayer& holder) {
  constexpr float Distant = 20;
  const STRunner* runner = FirstLiveRunner();
  if (!runner || Common::DistanceXZ(holder.pos, runner->pos) <= Distant) return;
  PlayAnimThrowCancel(holder);
  PositionThrowHandBall(holder);
  SetTargetAngle(holder, runner->pos);
}

// If nobody has run on it.
void CheerTheCatch() {
  const auto ran = [](const STRunner& runner) { return !runner.outFlag && runner.targetBase < runner.startBase; };
  if (ThePlay().m_bFlyOut && std::ranges::none_of(Runners().All(), ran))
    Mood::Set(Fielders()[ThePlay().m_firstCatcherWho].model, Mood::Glad);
}

void ChooseFirstPlay() {
  ThePlay().m_throwBase = NoBase;
  if (!IsAnyOutLeft()) return;
  RunnerTargetBase();
  SetRunnerLeads(FirstTagFrames);
  ThePlay().m_throwBase = SetThrowBaseCalc();
}

}  // namespace

void BaseTagCheck(const stCatchAniInfo& plan) {
  FielderData& play = ThePlay();
  FieldPlayer& catcher = Fielders()[plan.def];
  for (FieldPlayer& fielder : Fielders().All()) fielder.tInfo.laserFlag = fielder.tInfo.directFlag = false;
  // After a miss the relay man may have fetched the ball himself.
  if (play.m_relayerWho == plan.def) play.m_relayerWho = DefencePosition::NONE;

  WaysToBases ways;
  for (int base = 0; base < BaseCount; ++base) {
    ways[base] = BestWayTo(catcher, base);
    play.m_baseArriveFrame[base] = ways[base].frames;
  }
  ChooseFirstPlay();

  const int base = play.m_throwBase;
  if (base == NoBase) {
    if (FirstLiveRunner() && HasRelayMan() && IsOutfielder(plan.def)) {
      ReturnBallToInfield(plan, ways);
    } else if (EndPlay() && plan.def >= DefencePosition::B2) {
      LookRunnerBack(catcher);
    }
    SetBaseCoverBackUpJob(plan.cbPos, play.m_throwBase);
  } else if (ways[base].tag) {
    StartTag(catcher, *ways[base].tag, GetBaseCover(base));
    SetTargetAngle(catcher, play.m_bBaseTag ? FielderBasePos(base) : play.m_tagPos);
  } else {
    if (!ways[base].relayed) play.m_relayerWho = DefencePosition::NONE;
    CheckLaserThrow(catcher);
    CheckThrow(plan, ways);
  }
}

void BaseTagCheck2(FieldPlayer& holder) {
  FielderData& play = ThePlay();
  SetCheckBaseFrame();
  std::array<std::optional<TagPlan>, BaseCount> tags;
  for (int base = 0; base < BaseCount; ++base) {
    if (!IsFirstAtBase(holder, base)) continue;
    tags[base] = PlanTag(holder, base);
    play.m_baseArriveFrame[base] = tags[base]->frame;
  }
  SetThrowBase();

  const int base = play.m_throwBase;
  if (base == NoBase) {
    if (EndPlay()) LookRunnerBack(holder);
  } else if (tags[base]) {
    // Not by SetJob: what he did before the cover stays on record, and may decide how he throws.
    const DefencePosition cover = GetBaseCover(base);
    if (cover != DefencePosition::NONE) Fielders()[cover].job = FielderJob::None;
    StartTag(holder, *tags[base], cover);
  } else {
    FieldPlayer& cover = ReceiverAt(base);
    holder.tInfo.throwWaitFrame = GetWaitThrowBaseCoverFrame(holder, base, cover);
    SetThrowBall(holder.pos, FielderBasePos(base), holder, cover);
    SetBaseCoverBackUpJob(holder.pos, base);
  }
}

bool EndPlay() {
  const bool inningGoesOn = OutsToGo() > 0;
  CheerTheCatch();
  if (inningGoesOn) {
    Fielders().SetSceneChange(SceneChangeType::None, EndOfPlayFrames);
  } else if (!EndsTheHalf(ThePlay().m_sceneChangeType)) {  // A run may have ended it already.
    Defence().AttackRotation();
  }
  for (FieldPlayer& fielder : Fielders().All()) {
    if (fielder.job == FielderJob::DockOut) continue;
    fielder.secondJob = FielderJob::None;
    fielder.SetJob(FielderJob::None);
  }
  return inningGoesOn;
}

const STRunner* FirstLiveRunner() {
  const std::span<STRunner> runners = Runners().All();
  const auto found = std::ranges::find_if(runners, &STRunner::IsLive);
  return found == runners.end() ? nullptr : &*found;
}

}  // namespace Fielding
