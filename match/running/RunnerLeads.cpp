// The runners during a pitch: their leads, and the start of a steal.
#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "core/common/Shapes.h"
#include "engine/scene/SceneObject.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/ThrowModel.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"
#include "model/cards/UserBatterData.h"

namespace {

// Nothing decides a steal but the race. The draw sets the runner's speed, so that he arrives so many steps after a
// throw that left at once would: the catcher needs more than the first and less than the second for throw and tag.
constexpr int StealInTime = 15, StealTooLate = 35;
constexpr Vec3 CatchersPlace{0, 0, -1.5f};

// The terms of a steal's chance, each from 0 to about 1.

float SpeedTerm(const STRunner& runner) {
  using enum GMRunning;
  const float metresPerSecond = runner.m_speed * StepsPerSecond;
  return Common::Sin((metresPerSecond - Tuning(Steal_RunnerSpeed1)) * Tuning(Steal_RunnerSpeed2)) *
             Tuning(Steal_RunnerSpeed3) -
         Tuning(Steal_RunnerSpeed4);
}

float LeadTerm(const STRunner& runner) {
  using enum GMRunning;
  return Common::Sin((runner.baseLeadingDis - Tuning(Steal_BaseLeadDistance1)) * Tuning(Steal_BaseLeadDistance2)) *
             Tuning(Steal_BaseLeadDistance3) -
         Tuning(Steal_BaseLeadDistance4);
}

float WeakArmTerm(float power) {
  using enum GMRunning;
  const float arm =
      Common::Sin((power - Tuning(Steal_CatcherThrowBallVelocity2)) * Tuning(Steal_CatcherThrowBallVelocity3));
  return Tuning(Steal_CatcherThrowBallVelocity1) -
         (arm * Tuning(Steal_CatcherThrowBallVelocity4) + Tuning(Steal_CatcherThrowBallVelocity5));
}

float SlowPitchTerm(int pitchFrames) {
  using enum GMRunning;
  const float kmh = BallPark::MOUND_DISTANCE / float(pitchFrames) * StepsPerSecond * 3.6f;
  const float pace = Pow(Common::Sin(Tuning(Steal_PitchingBallVelocity2) * kmh), Tuning(Steal_PitchingBallVelocity3));
  return Tuning(Steal_PitchingBallVelocity1) -
         (pace * Tuning(Steal_PitchingBallVelocity4) - Tuning(Steal_PitchingBallVelocity5));
}

float LowPitchTerm() {
  const StrikeZone& zone = *InGame().strikeZone;
  const float below = zone.strikeCenterPosition.y - ThePitch().pitchingArrive.arrivePos.y;
  return Tuning(GMRunning::Steal_PitchingZoneHeight2) +
         Tuning(GMRunning::Steal_PitchingZoneHeight1) * (below / zone.strikeZoneSize.y * 100 + 50);
}

float WidePitchTerm() {
  return InGame().strikeZone->CheckStrikeZone() ? 0 : Tuning(GMRunning::Steal_PitchingDecisionBall);
}

// Home is never stolen.
bool DrawSteal(const STRunner& runner, float catchersPower, int pitchFrames) {
  using enum GMRunning;
  if (runner.currentBase != FirstBase && runner.currentBase != SecondBase) return false;
  const float speed = SpeedTerm(runner) * Tuning(StealRatio_RunnerSpeed);
  const float skill = runner.batter->GetSkillStat(SkillEffectType::SkEfBatter_Bf_RunnerStealPerUp_Steal_Ratio);
  const float chance = speed + LeadTerm(runner) * Tuning(StealRatio_BaseLeadDistance) +
                       WeakArmTerm(catchersPower) * Tuning(StealRatio_CatcherThrowBallVelocity) +
                       SlowPitchTerm(pitchFrames) * Tuning(StealRatio_PitchingBallVelocity) +
                       LowPitchTerm() * Tuning(StealRatio_PitchingZoneHeight) +
                       WidePitchTerm() * Tuning(StealRatio_PitchingDecisionBall) + (1 - speed) * skill;
  const float percent = chance * 100 * Tuning(runner.currentBase == FirstBase ? Steal_Base2nd : Steal_Base3rd);
  return Game().GetRandomRatio(float(Trunc(percent)));
}

int GetArriveStealFrame(const STRunner& runner, int pitchFrames) {
  const FieldPlayer& catcher = Fielders()[DefencePosition::C];
  const float power = Fielding::GetPower(catcher, false);
  const bool succeeds = DrawSteal(runner, power, pitchFrames);
  const float distance = Common::DistanceXZ(CatchersPlace, BallPark::GetBasePos2(runner.currentBase - 1));
  return pitchFrames + Fielding::GetBallFrame(catcher, distance) + (succeeds ? StealInTime : StealTooLate);
}

// The shuffle carries him until he is as far out as he dares.
void TakeLead(STRunner& runner) {
  runner.pos = runner.model->position;
  if (Common::DistanceXZ(runner.pos, BaseRunning::RunnerBasePos(runner.currentBase)) >= runner.baseLeadingDis)
    runner.ani->SetLeading(false);
}

}  // namespace

void Runner::RunnerReady() {
  // Facing these, his right shoulder points to the next base.
  static constexpr Vec3 Infield[BaseCount] = {{}, {0, 0, 30}, {10, 0, 0}, {0, 0, 10}};
  for (STRunner& runner : All()) {
    if (runner.currentBase < BaseCount) BaseRunning::SetTargetAngle(runner, Infield[runner.currentBase]);
    runner.ani->SetLeading(true);
  }
}

void Runner::SetStealRunnerPos(int pitchFrames) {
  for (STRunner& runner : All()) {
    BaseRunning::SetBaseLeadDis(runner);
    runner.pos = BaseRunning::GetRunnerDisPos(runner.currentBase, runner.baseLeadingDis);
    if (!runner.stealFlag) continue;
    const Vec3 goal = BaseRunning::RunnerBasePos(runner.currentBase - 1);
    runner.m_speed = Common::DistanceXZ(runner.pos, goal) / float(GetArriveStealFrame(runner, pitchFrames));
    runner.stealBaseLeadingPos = Common::GetMoveTargetFrame(runner.pos, goal, runner.m_speed * float(pitchFrames));
  }
}

void Runner::UpdateTootaRunner() {
  using namespace BaseRunning;
  for (STRunner& runner : All()) {
    if (runner.stealFlag && Defence().m_pitchingBallShow && runner.currentBase != HomePlate) {
      RunningProc(runner, RunnerBasePos(runner.currentBase - 1), Arrival::Brakes, runner.m_speed);
      SetRunnerPos(runner);
    } else if (runner.ani->IsLeading()) {
      TakeLead(runner);
    } else if (Defence().m_pitchingBallCatcher) {
      runner.pos = runner.model->position;
      if (WalkingProc(runner, GetRunnerDisPos(runner.currentBase, InitBasePosDis))) SetTargetAngle(runner, {});
      SetRunnerPos(runner);
    }
  }
}
