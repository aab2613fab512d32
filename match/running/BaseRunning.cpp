#include "match/running/BaseRunning.h"

#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "core/common/Shapes.h"
#include "engine/scene/SceneObject.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"
#include "model/cards/UserBatterData.h"

namespace BaseRunning {

namespace {

// Metres, and metres a step.
constexpr float NearEnough = 0.1f;
constexpr float BrakingDistance = 4;
constexpr float SlowestRun = 0.1f, BrakingAtBase = 0.005f;
constexpr float SlowestRunOut = 0.05f, BrakingInTheOpen = 0.001f;
constexpr float WalkingStep = 0.03f;

// With so many steps in hand he goes into a base standing up, and slows down for it.
constexpr int EasyMargin = 21;

constexpr float FullCondition = 100;

float Agility(const STRunner& runner) { return float(runner.batter->GetStat(StatusType::Agility)); }

// How far toward the target he is, as an angle: 0 at the start, 90 on it.
float WayAngle(Vec3 start, Vec3 current, Vec3 target) {
  const float whole = Common::DistanceXZ(target, start);
  return whole == 0 ? 90 : 90 - Common::DistanceXZ(current, target) / whole * 90;
}

// Out of the box he runs straight for a third of the way, and only then swings out.
Vec3 SwingOutOfBox(STRunner& runner, Vec3 current, Vec3 target) {
  const Vec3 turningPoint = (RunnerBasePos(FirstBase) - RunnerBasePos(BattersBox)) * 0.33f;
  if (current.z <= turningPoint.z) {
    runner.circleRunFlag = false;
    return {};
  }
  return Vec3{1, 0, -1} * (Common::Cos(WayAngle(turningPoint, current, target)) * 4 * 0.175f);
}

}  // namespace

// Places.

Vec3 RunnerBasePos(int base) {
  static constexpr Vec3 Offsets[] = {{0, 0, 0.4f}, {-0.2f, 0, 0}, {0.1f, 0, 0.2f}, {0.2f, 0, 0}, {0, 0, 0.4f}};
  return BallPark::GetBasePos2(base) + Offsets[Clamp<int>(base, HomePlate, BattersBox)];
}

Vec3 GetRunnerDisPos(int base, float distance) {
  const Vec3 start = RunnerBasePos(base);
  if (base == HomePlate || base == BattersBox) return start;
  return start + (RunnerBasePos(base - 1) - start).Normalized() * distance;
}

Vec3 RunnerHitterPos(const STRunner& runner) {
  return {runner.batter->hitterPos == HitterPosition::Right ? 1.1f : -1.1f, 0, 0};
}

// A batter runs through first on its outer edge, clear of the man who covers it.
Vec3 CrossingPoint(const STRunner& runner, int base) {
  constexpr Vec3 ToOuterEdge{0.25f, 0, -0.25f};
  const bool runsThroughFirst =
      base == FirstBase && runner.targetBase == FirstBase && runner.startBase == BattersBox && !runner.circleRunFlag;
  return RunnerBasePos(base) + (runsThroughFirst ? ToOuterEdge : Vec3{});
}

Vec3 GetCircleTargetPos(int nextBase, STRunner& runner, Vec3 current, Vec3 target) {
  // By the base that he leaves: which way is outward, and how wide he goes with a run-up and from a standing start.
  struct Arc {
    Vec3 outward;
    float withRunUp, fromStanding;
  };
  static constexpr Arc Arcs[] = {{}, {{-1, 0, -1}, 10, 3}, {{-0.175f, 0, 0.175f}, 15, 4}, {{0.175f, 0, 0.175f}, 25, 4}};

  if (!runner.circleRunFlag || nextBase >= runner.currentBase || Common::DistanceXZ(current, target) == 0)
    return target;
  if (runner.currentBase == BattersBox) return target + SwingOutOfBox(runner, current, target);
  const Arc& arc = Arcs[runner.currentBase];
  const float progress = WayAngle(RunnerBasePos(runner.currentBase), current, target);
  const float width = runner.currentBase < runner.startBase ? arc.withRunUp - Common::Sin(progress) * arc.withRunUp
                                                            : Common::Cos(progress) * arc.fromStanding;
  return target + arc.outward * width;
}

// His numbers.

void SetRunnerSpeed(STRunner& runner) {
  using enum GMRunning;
  using Skill = SkillEffectType;
  const UserBatterData& card = *runner.batter;
  const auto skill = [&](Skill effect, bool applies = true) { return applies ? card.GetSkillStat(effect) : 0; };
  const bool isHit = Defence().m_status == DefenceManager::Status::Hitting;

  const float own = Tuning(RunnerBasicSpeed_Normal, card.rarity) +
                    Common::Sin(Tuning(RunnerSpeed1_Normal, card.rarity) * Agility(runner)) *
                        Tuning(RunnerSpeed2_Normal, card.rarity) -
                    Tuning(RunnerSpeed3_Normal, card.rarity);
  const float condition =
      Pow(Common::Sin(Tuning(ConditionRunnerSpeed1) * FullCondition), Tuning(ConditionRunnerSpeed2));
  const float factor = (1 + skill(Skill::SkEfBatter_Bf_RunnerSpeedUp_Ratio) / 100) *
                       (1 + skill(Skill::SkEfBatter_Bf_RunnerSpeedUp_Bunt_Ratio, isHit && Defence().m_bBunt) / 100) *
                       (1 - skill(Skill::SkEfBatter_Df_RunnerSpeeddown_Ratio) / 100);
  const float extra =
      skill(Skill::SkEfBatter_Bf_RunnerSpeedUp_Num) +
      skill(Skill::SkEfBatter_Bf_RunnerSpeedUp_OutFieldHittedBall_Num, isHit && BallInPlay().CheckOutfieldBall()) +
      skill(Skill::SkEfBatter_Bf_RunnerSpeedUp_FlameThrow_Num, Runners().FlameThrow);
  runner.m_speed = (condition * own * factor + extra) * StepSeconds;
}

void SetBaseLeadDis(STRunner& runner) {
  using enum GMRunning;
  const float own = Tuning(BaseLeadDistanceBasic) +
                    Tuning(BaseLeadDistance2) * Common::Sin(Tuning(BaseLeadDistance1) * Agility(runner)) -
                    Tuning(BaseLeadDistance3);
  const float skill = runner.batter->GetSkillStat(SkillEffectType::SkEfBatter_Bf_RunnerStillDistanceUp_Ratio);
  runner.baseLeadingDis = (1 + skill / 100) * own;
}

int GetRunnerHitWaitFrame(const STRunner& runner) {
  return Trunc(Tuning(GMRunning::HitAfterDelayTime_Normal, runner.batter->rarity) * StepsPerSecond);
}

int GetRunArriveFrame(const STRunner& runner, int targetBase) {
  const int ahead = runner.currentBase - targetBase;
  const int firstStop = ahead > 0 ? runner.currentBase - 1 : targetBase;
  const int wholeBases = ahead > 0 ? ahead - 1 : -ahead;
  return GetRunArriveFrame(runner, RunnerBasePos(firstStop)) +
         Trunc(float(wholeBases) * BallPark::BASE_DISTANCE / runner.m_speed);
}

int GetRunArriveFrame(const STRunner& runner, Vec3 point) {
  return runner.waitFrame + Trunc(Common::DistanceXZ(runner.pos, point) / runner.m_speed);
}

// His place and heading.

void SetNextBase(STRunner& runner) {
  runner.nextBase = runner.currentBase - runner.targetBase < 2 ? runner.targetBase : runner.currentBase - 1;
}

void SetAngle(STRunner& runner, float angle) {
  runner.angle = angle;
  runner.model->rotation = Quat::About(Vec3::Up, 90 - angle);
}

void SetTargetAngle(STRunner& runner, Vec3 target) {
  const Vec3 way = target - runner.pos;
  if (way.x * way.x + way.z * way.z >= 1e-10f) SetAngle(runner, Common::Angle(way.x, way.z));
}

void SetRunnerPos(STRunner& runner) {
  runner.pos.y = BallPark::BALLPARK_BOTTOM_H;
  runner.model->position = runner.pos;
}

// His gaits.

bool RunningProc(STRunner& runner, Vec3 target, Arrival arrival, float stepLength) {
  const float distance = Common::DistanceXZ(runner.pos, target);
  const bool brakes = arrival == Arrival::Brakes;
  if (brakes && distance <= NearEnough) {
    runner.ani->PlayAnim(RunnerAniType::Idle);
    return true;
  }
  if (brakes || !runner.ani->Plays(RunnerAniType::Run)) SetTargetAngle(runner, target);
  if (brakes && distance < BrakingDistance)
    stepLength = std::max(runner.ani->CurrentAni(RunnerAniType::Run) - BrakingAtBase, SlowestRun);
  runner.ani->PlayAnim(RunnerAniType::Run, stepLength);
  runner.pos = Common::GetMoveTargetFrame(runner.pos, target, stepLength);
  return false;
}

bool WalkingProc(STRunner& runner, Vec3 target) {
  const bool isThere = Common::DistanceXZ(runner.pos, target) <= NearEnough;
  if (isThere) {
    runner.ani->PlayAnim(RunnerAniType::Idle);
  } else {
    SetTargetAngle(runner, target);
    // There is one way to walk, but the draw for it counts on both phones.
    if (!runner.ani->Plays(RunnerAniType::Walk))
      runner.ani->PlayAnim(RunnerAniType::Walk, float(Game().GetRandomValue(0, 1)));
  }
  runner.pos = Common::GetMoveTargetFrame(runner.pos, target, WalkingStep);
  return isThere;
}

void BaseRunningProc(STRunner& runner, int targetBase, int nextBase) {
  if (runner.startBase - targetBase >= 2) runner.circleRunFlag = true;
  const Vec3 aim = GetCircleTargetPos(nextBase, runner, runner.pos, CrossingPoint(runner, nextBase));
  const bool easesUp =
      targetBase == nextBase && targetBase != FirstBase && runner.baseArriveRemindFrame.at(targetBase) >= EasyMargin;
  RunningProc(runner, aim, easesUp ? Arrival::Brakes : Arrival::RunsThrough, runner.m_speed);
  SetTargetAngle(runner, aim);
}

void BreakingProc(STRunner& runner) {
  const float step = runner.ani->CurrentAni(RunnerAniType::Run) - BrakingInTheOpen;
  if (step <= SlowestRunOut) return runner.ani->PlayAnim(RunnerAniType::Idle);
  runner.ani->PlayAnim(RunnerAniType::Run, step);
  runner.pos = Common::GetMoveAngleFrame(runner.pos, runner.angle, step);
}

}  // namespace BaseRunning
