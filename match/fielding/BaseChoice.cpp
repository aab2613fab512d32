#include "match/fielding/BaseChoice.h"

#include "match/fielding/Assignments.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/ThrowModel.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace Fielding {
namespace {

using Targets = std::vector<const STRunner*>;  // The lead runner first.
using ByBase = std::array<int, BaseCount>;     // Home plate first.

constexpr float LongThrow = 60;  // It takes an outfielder's wind-up.
constexpr int NeverAtBase = 500;
constexpr int OffTheWallFrames = 10;
constexpr int UsualTagFrames = 3;

// The lead on the ball below which a runner is worth a thought: going back, and going on.
constexpr int HopeGoingBack = 40, HopeGoingOn = 60;
// The same for a play on him: in a steal or pick-off, when there is nobody else, and when there is a choice.
constexpr int PlayOnAThief = 5, PlayOnTheOnlyOne = 35;
constexpr ByBase SureOut{-20, -15, -10, -10};
// And for the two outs of a double play, both by the base of the first.
constexpr ByBase FirstOfTwo{0, 0, 10, 10}, SecondOfTwo{-20, -20, -10, -10};

int WindUpAndFlight(const FieldPlayer& thrower, float distance, bool isLong) {
  return thrower.ani->GetAniBeforeFrame(isLong ? FielderThrowType::Outfielder : FielderThrowType::Infielder) +
         GetBallFrame(thrower, distance);
}

int CheckBaseFrameCatchBefore(int base) {
  const BallData& flight = TheFlight();
  if (LeavesThePark(flight)) return NeverAtBase;
  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  const FieldPlayer& catcher = Fielders()[plan.def];
  const float distance = Common::DistanceXZ(plan.cbPos, FielderBasePos(base));
  const bool offTheWall = IsOutfielder(plan.def) && HitsFenceBefore(flight, plan.cbFrame);
  return plan.cbFrame - flight.m_frame + catcher.ani->GetAniAfterFrame(plan.type) +
         WindUpAndFlight(catcher, distance, distance > LongThrow) + (offTheWall ? OffTheWallFrames : 0);
}

int CheckBaseFrameCatchAfter(int base) {
  const FieldPlayer& holder = Fielders()[ThePlay().m_ballWho];
  const float distance = DistanceToBase(holder, base);
  return WindUpAndFlight(holder, distance, distance >= LongThrow);
}

bool IsStealingHomeOnThePickOff() {
  if (!IsStatus(PlayStatus::PickOff) || ThePlay().m_baseCoverMissCount > 0) return false;
  const STRunner& lead = Runners()[0];
  return !lead.deleteFlag && lead.nextBase == HomePlate && lead.stealFlag && lead.onBase == NoBase &&
         ThePlay().m_ballWho == DefencePosition::C;
}

Targets RunnersInReach() {
  Targets targets;
  for (const STRunner& runner : Runners().All()) {
    const int hope = runner.nextBase == runner.currentBase ? HopeGoingBack : HopeGoingOn;
    if (IsOnTheWay(runner) && LeadOnTheBall(runner) < hope) targets.push_back(&runner);
  }
  return targets;
}

int EasiestOut(const Targets& targets) {
  return std::ranges::min(targets, {}, [](const STRunner* runner) { return LeadOnTheBall(*runner); })->nextBase;
}

bool CanStartDoublePlay(const STRunner& runner) {
  const FielderData& play = ThePlay();
  const bool acrossFromSecondBaseman = play.m_firstCatcherWho == DefencePosition::B2 &&
                                       play.m_ballWho == DefencePosition::B2 && runner.nextBase == ThirdBase &&
                                       IsStatus(PlayStatus::Hitting);
  return IsBallHeld() && !acrossFromSecondBaseman && LeadOnTheBall(runner) < FirstOfTwo[runner.nextBase];
}

// The runner's lead on a ball that goes by way of that base.
int LeadOnTheRelay(int pivotBase, const STRunner& runner) {
  const DefencePosition holder = ThePlay().m_ballWho, cover = GetBaseCover(pivotBase);
  const float distance = Common::DistanceXZ(FielderBasePos(pivotBase), FielderBasePos(runner.nextBase));
  const int relay = cover == holder
                        ? 0
                        : WindUpAndFlight(Fielders()[cover == DefencePosition::NONE ? holder : cover], distance, false);
  return ThePlay().m_baseArriveFrame[pivotBase] + relay - BaseRunning::GetRunArriveFrame(runner, runner.nextBase);
}

// The base of its first out, or NoBase.
int DoublePlayBase(const Targets& targets) {
  if (IsRunnersPlay()) return NoBase;
  ByBase leads;
  leads.fill(INT32_MAX);
  for (const STRunner* first : targets) {
    if (!CanStartDoublePlay(*first)) continue;
    const int base = first->nextBase;
    for (const STRunner* second : targets) {
      if (second == first) continue;
      leads[base] = LeadOnTheRelay(base, *second);
      if (leads[base] < SecondOfTwo[base]) return int(std::ranges::min_element(leads) - leads.begin());
    }
  }
  return NoBase;
}

int LeadRunnerIfSure(const Targets& targets) {
  const bool noChoice = targets.size() == 1 || ThePlay().m_bFlyOut;
  for (const STRunner* runner : targets) {
    const int limit = IsRunnersPlay() ? PlayOnAThief : noChoice ? PlayOnTheOnlyOne : SureOut[runner->nextBase];
    if (LeadOnTheBall(*runner) < limit) return runner->nextBase;
  }
  return EasiestOut(targets);
}

int BaseForTheThirdOut(const Targets& targets) {
  const auto anyHeadsFor = [&](int base) { return std::ranges::count(targets, base, &STRunner::nextBase) > 0; };
  if (IsStatus(PlayStatus::Hitting) && anyHeadsFor(FirstBase)) return FirstBase;
  if (IsStatus(PlayStatus::Steal) && anyHeadsFor(HomePlate)) return HomePlate;
  return EasiestOut(targets);
}

bool ComesFromTheOutfield() {
  const FielderData& play = ThePlay();
  if (IsBallHeld()) return IsOutfielder(play.m_ballWho) || play.m_ballWho == play.m_relayerWho;
  return play.m_state == FielderState::Catching && IsOutfielder(Fielders().CheckCatchInfo().def);
}

// The run that would win the match is on its way, and the outs elsewhere would not end the inning.
bool MustCutOffTheRun() {
  const Innings& match = Game().m_data;
  return match.IsLastHalf() && match.Leader() == HomeAway::None && (ThePlay().m_bDoubleTry ? 2 : 1) < OutsToGo() &&
         Runners().GetRunnerNextBase(HomePlate) >= 0;
}

// A skill is for a runner who is far enough off, and whom an ordinary throw does not beat by a mile.
constexpr float LASER_THROW_MIN_DIS = 10;
constexpr int LaserGetsHim = 4;

int LeadOnTheLaser(const FieldPlayer& thrower, const STRunner& runner) {
  const float distance = DistanceToBase(thrower, runner.nextBase);
  const int angle = GetThrowBallAngleY(thrower, distance, thrower.tInfo.laserFlag, false);
  const auto windUp = IsOutfielder(thrower.part) ? FielderThrowType::Outfielder : FielderThrowType::Infielder;
  return GetBallFrame(thrower, distance, float(angle)) + thrower.ani->GetAniBeforeFrame(windUp) -
         BaseRunning::GetRunArriveFrame(runner, runner.nextBase) + (runner.bPosOut ? 5 : 10);
}

// The lead runner whom it gets, or for the third out the surest; else the closest race. A slot, or -1.
int LaserTarget(const FieldPlayer& thrower) {
  int target = -1, shortest = INT32_MAX;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    STRunner& runner = Runners()[slot];
    if (!IsOnTheWay(runner) || LeadOnTheBall(runner) <= NoRaceLead) continue;
    if (DistanceToBase(thrower, runner.nextBase) <= LASER_THROW_MIN_DIS) continue;
    const int lead = LeadOnTheLaser(thrower, runner);
    if (lead >= shortest) continue;
    target = slot;
    shortest = lead;
    if (lead > LaserGetsHim) continue;
    runner.baseArriveRemindFrame[runner.nextBase] = lead;
    if (OutsToGo() > 1) break;
  }
  return target;
}

bool PlansASureOut() {
  const FielderData& play = ThePlay();
  return play.m_throwBase != NoBase && LeadOnTheBall(Runners()[play.m_throwTargetRunner]) < SureOut[play.m_throwBase];
}

// So that it is not shown with the throw.
void PutAwayArmSkill(UserPlayerData& card) {
  const auto strengthensTheArm = [](const auto& effect) {
    return effect->SkillEffectTypeEnumId == SkillEffectType::SkEfBatter_Bf_ThrowBallVUp_Num ||
           effect->SkillEffectTypeEnumId == SkillEffectType::SkEfBatter_Bf_DirectThrowBallVUp_Num;
  };
  const auto found = std::ranges::find_if(card.applySkill, [&](const Ref<InGameSkill>& applied) {
    return std::ranges::any_of(Tables().skillEffectTable.GetSkillEffects(applied->skill->SkillEffectId),
                               strengthensTheArm);
  });
  if (found != card.applySkill.end()) card.applySkill.erase(found);
}

bool CanThrowBehind(const FieldPlayer& holder, const STRunner& runner, int base) {
  constexpr float NearBase = 20;
  const bool hasADuty = holder.job >= FielderJob::Relayer && holder.job <= FielderJob::Cover_Home;
  const bool seesItAhead = holder.part > DefencePosition::B3 && runner.nextBase <= ThirdBase;
  const float distance = DistanceToBase(holder, base);
  return (!hasADuty || seesItAhead) && runner.onBase == NoBase && Runners().GetRunnerOnBase(base) < 0 &&
         Runners().GetRunnerCurrentBase(base) < 0 && distance > NearBase &&
         float(runner.baseArriveRemindFrame[base]) > -3 * distance;
}

}  // namespace

void SetCheckBaseFrame() {
  for (int base = 0; base < BaseCount; ++base)
    ThePlay().m_baseArriveFrame[base] = IsBallHeld() ? CheckBaseFrameCatchAfter(base) : CheckBaseFrameCatchBefore(base);
}

void SetRunnerLeads(int tagFrames) {
  for (STRunner& runner : Runners().All()) {
    for (int base = 0; base <= std::min<int>(runner.currentBase, FirstBase); ++base) {
      runner.baseArriveRemindFrame[base] = ThePlay().m_baseArriveFrame[base] -
                                           BaseRunning::GetRunArriveFrame(runner, base) +
                                           (runner.bPosOut ? 0 : tagFrames);
    }
  }
}

void RunnerTargetBase() {
  SetRunnerLeads(UsualTagFrames);
  Runners().SetTargetBase();
}

bool IsAnyOutLeft() { return OutsToGo() > 0 && ThePlay().m_state != FielderState::SceneChange; }

void SetThrowBase() {
  if (!IsAnyOutLeft()) {
    ThePlay().m_throwBase = NoBase;
    return;
  }
  RunnerTargetBase();
  ThePlay().m_throwBase = SetThrowBaseCalc();
}

int SetThrowBaseCalc() {
  FielderData& play = ThePlay();
  if (IsStealingHomeOnThePickOff()) {
    play.m_throwTargetRunner = 0;
    return HomePlate;
  }
  const Targets targets = RunnersInReach();
  int base = OutsToGo() > 1 ? DoublePlayBase(targets) : NoBase;
  play.m_bDoubleTry = base != NoBase;
  if (!play.m_bDoubleTry && !targets.empty())
    base = OutsToGo() > 1 ? LeadRunnerIfSure(targets) : BaseForTheThirdOut(targets);

  if (base == FirstBase && play.m_baseCoverMissCount == 0 && ComesFromTheOutfield()) base = NoBase;
  if (base != NoBase && MustCutOffTheRun()) base = HomePlate;
  play.m_throwTargetRunner = Runners().GetRunnerNextBase(base);
  return base;
}

void CheckLaserThrow(FieldPlayer& thrower) {
  FielderData& play = ThePlay();
  stThrowAniInfo& skills = thrower.tInfo;
  skills.laserFlag = thrower.card->GetSkillStat(SkillEffectType::SkEfBatter_Bf_ThrowBallVUp_Num) > 0;
  skills.directFlag = thrower.card->GetSkillStat(SkillEffectType::SkEfBatter_Bf_DirectThrowBallVUp_Num) > 0;
  if (!skills.laserFlag && !skills.directFlag) return;

  const bool isSure = PlansASureOut();  // Asked first: the skill's leads may take the place of the throw's.
  const int planned = play.m_throwTargetRunner, target = LaserTarget(thrower);
  const auto isWorthTheOut = [&] {
    return OutsToGo() > 1 && LeadOnTheLaser(thrower, Runners()[target]) <= LaserGetsHim;
  };
  if (target < 0 || (isSure && target != planned && !isWorthTheOut())) {
    skills.laserFlag = skills.directFlag = false;
    return PutAwayArmSkill(*thrower.card);
  }
  if (DistanceToBase(thrower, play.m_throwBase) <= LASER_THROW_MIN_DIS) skills.laserFlag = false;
  play.m_throwBase = Runners()[target].nextBase;
  play.m_throwTargetRunner = target;
  if (!skills.directFlag) return;
  Runners().FlameThrow = true;
  for (STRunner& runner : Runners().All()) BaseRunning::SetRunnerSpeed(runner);
}

int CheckOverRunThrowBase() {
  constexpr int RearRunnersBonus = 20;
  int chosen = NoBase, shortest = INT32_MAX;
  for (int slot = Runners().Count() - 1; slot >= 0; --slot) {
    const STRunner& runner = Runners()[slot];
    const int base = std::max(runner.nextBase - 1, 0);
    const int lead = runner.baseArriveRemindFrame[base];
    if (!runner.IsLive() || lead >= shortest) continue;
    if (IsBallHeld() && !CanThrowBehind(Fielders()[ThePlay().m_ballWho], runner, base)) continue;
    chosen = base;
    shortest = lead - (IsBallHeld() ? RearRunnersBonus : 0);
  }
  return chosen;
}

}  // namespace Fielding
