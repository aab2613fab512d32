// One step of each runner during a play, by his state; and his outs and runs.
#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "core/common/Shapes.h"
#include "engine/scene/SceneObject.h"
#include "match/Match.h"
#include "match/character/Mood.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"

namespace BaseRunning {

namespace {

using Ani = RunnerAniType;
using enum RunnerState;

constexpr float TrotStep = 0.08f, JogStep = 0.1f;  // Metres.

bool IsBatter(const STRunner& runner) { return runner.startBase == BattersBox; }
bool IsAt(const STRunner& runner, Vec3 point) { return Common::DistanceXZ(runner.pos, point) < 1e-5f; }

bool IsFreePass() {
  const DefenceManager::Status status = Defence().m_status;
  return status == DefenceManager::Status::BaseOnBalls || status == DefenceManager::Status::HitByPitched;
}

// One that is caught stays live.
bool IsFoulBall() {
  return Defence().m_status == DefenceManager::Status::Hitting && TheFlight().m_bFoulAngle && !ThePlay().m_bFlyOut;
}

bool IsOverFence(FENCERELSULT how) {
  return Defence().m_status == DefenceManager::Status::Hitting && TheFlight().m_ballCheckResult == how;
}

bool IsHalfEnding() { return EndsTheHalf(ThePlay().m_sceneChangeType); }

// While the ball is live he leaves by the nearer dugout, to be out of the way. The next run is filmed from the left.
Vec3 ExitOf(const STRunner& runner) {
  const FielderState defence = ThePlay().m_state;
  if (defence != FielderState::Catching && defence != FielderState::Throwing) return Runners().dockOutPos;
  const bool leavesOnTheRight = runner.pos.x > 0 || runner.currentBase == HomePlate;
  return BallPark::DockOutPos(leavesOnTheRight ? HomeAway::Home : HomeAway::Away);
}

void TouchBase(STRunner& runner, int base) {
  if (base == HomePlate && !IsFoulBall()) {
    runner.deleteFlag = true;
    if (!runner.outFlag) Mood::Set(runner.model, Mood::Glad);
  }
  if ((IsBatter(runner) || base == HomePlate) && !runner.outFlag) Runners().m_bScoreCheck = true;
  runner.currentBase = base;
  SetNextBase(runner);
}

// Running.

// A close play, and any steal, ends in a slide. Its kind is drawn once, and each kind has its own run-up.
void ConsiderSlide(STRunner& runner) {
  constexpr int Close = 50, VeryClose = 30;
  if (Game().m_data.IsHalfOver() || IsFreePass()) return;
  if (IsOverFence(FENCERELSULT::HomeRun) || IsOverFence(FENCERELSULT::GroundRuleDouble)) return;
  if (runner.currentBase == BattersBox || runner.nextBase != runner.targetBase) return;
  const int margin = std::abs(runner.baseArriveRemindFrame.at(runner.targetBase));
  if (margin >= Close && Defence().m_status != DefenceManager::Status::Steal) return;

  if (runner.slidingType == SlidingType::Undecided) {
    const float share =
        Tuning(margin <= VeryClose ? GMRunning::Sliding30FPS_HeadRatio : GMRunning::Sliding50FPS_HeadRatio);
    const bool headFirst = Game().GetRandomRatio(float(Common::RoundToInt(share * 100)));
    runner.slidingType = headFirst ? SlidingType::HeadFirst : SlidingType::FeetFirst;
  }
  const int frames = GetRunArriveFrame(runner, runner.targetBase);
  const auto [least, most] = runner.slidingType == SlidingType::HeadFirst ? std::pair(40, 50) : std::pair(20, 42);
  if (frames < least || frames > most) return;
  runner.slidingTargetBase = runner.targetBase;
  runner.SetState(Sliding);
}

bool HasArrived(const STRunner& runner) {
  const float distance = Common::DistanceXZ(runner.pos, CrossingPoint(runner, runner.nextBase));
  const bool runsThroughFirst = IsBatter(runner) && runner.targetBase == FirstBase && !runner.circleRunFlag;
  return runsThroughFirst ? distance < 0.4f : distance <= 0.15f;
}

// With time to spare he rounds the base and looks. It gives how far, or 0.
float TurnPastBase(const STRunner& runner) {
  constexpr int AmpleMargin = 70;
  constexpr float Shortest = 2.5f, Longest = 7;
  const int margin = runner.baseArriveRemindFrame.at(runner.targetBase);
  if (runner.targetBase == HomePlate || runner.targetBase >= runner.currentBase) return 0;
  if (margin <= AmpleMargin || !runner.circleRunFlag || runner.state == Sliding) return 0;
  const float distance = std::min(float(margin / 4) * runner.m_speed * 0.5f, Longest);
  return distance > Shortest ? distance : 0;
}

void StopAtTarget(STRunner& runner) {
  if (const float distance = TurnPastBase(runner)) {
    runner.baseLeadingDis = distance;
    return runner.SetState(RunningBaseLeading);
  }
  runner.onBase = runner.targetBase;
  if (IsBatter(runner) && std::ranges::none_of(Runners().All(), &STRunner::outFlag))
    Mood::Set(runner.model, Mood::Glad);
  if (runner.onBase == HomePlate) {
    runner.SetState(runner.ani->CurrentAni(Ani::Run) > JogStep ? AddRunning : WalkingDockOut);
  } else {
    runner.SetState(runner.currentBase == BattersBox ? AddRunning : None);
  }
}

void Run(STRunner& runner) {
  runner.onBase = NoBase;
  if (runner.targetBase == NoBase) return runner.SetState(runner.IsLive() ? None : RunningDockOut);
  BaseRunningProc(runner, runner.targetBase, runner.nextBase);
  ConsiderSlide(runner);
  if (!HasArrived(runner)) return;
  if (runner.targetBase == runner.nextBase) StopAtTarget(runner);
  if (runner.stealFlag) SetRunnerSpeed(runner);
  TouchBase(runner, runner.nextBase);
}

void Slide(STRunner& runner) {
  constexpr int Shortest = 28, SoundFrame = 10, FirstDust = 20, SecondDust = 23;
  const int base = runner.slidingTargetBase;
  runner.onBase = NoBase;
  runner.pos = Common::GetMoveTargetFrame(runner.pos, RunnerBasePos(base), runner.m_speed);
  if (!runner.ani->Plays(Ani::Sliding)) {
    runner.ani->PlayAnim(Ani::Sliding, float(+runner.slidingType));
    return SetTargetAngle(runner, RunnerBasePos(base));
  }

  const int frame = runner.ani->AniFrame();
  if (frame == SoundFrame) PlayEffect("07_effect_sliding");
  if (frame == FirstDust || frame == SecondDust) InGame().inGameGoPool->ShowDust(runner.pos);
  if (frame < Shortest || !IsAt(runner, RunnerBasePos(base))) return;
  if (base == runner.targetBase) runner.onBase = base;
  if (!runner.outFlag) Mood::Set(runner.model, Mood::Glad);
  TouchBase(runner, base);
  SetRunnerSpeed(runner);
  runner.SetState(SlidingAfter);
}

void GetUp(STRunner& runner) {
  constexpr int FromBelly = 59, FromBack = 41;  // Steps.
  runner.ani->PlayAnim(Ani::Sliding_After, float(+runner.slidingType));
  const int needs = runner.slidingType == SlidingType::HeadFirst ? FromBelly : FromBack;
  if (runner.ani->AniFrame() <= needs || !runner.ani->IsAniEnd(Ani::Sliding_After)) return;
  if (runner.outFlag || runner.currentBase == HomePlate || IsHalfEnding()) return runner.SetState(RunningDockOut);
  runner.SetState(runner.onBase == runner.targetBase ? None : RunnerState::Running);
}

// Past first base, past the plate, or after his out: he runs out his momentum.
void RunOut(STRunner& runner) {
  constexpr int Turns = 30, Done = 50;
  if (runner.frame < Turns || runner.circleRunFlag || runner.deleteFlag) {
    BreakingProc(runner);
  } else if (runner.frame == Turns) {
    runner.ani->PlayAnim(Ani::TurnToWalk);
  }
  if (runner.frame++ <= Done) return;
  if (runner.deleteFlag) return runner.SetState(RunningDockOut);
  if (runner.circleRunFlag) return runner.SetState(RunnerState::Running);
  runner.targetBase = runner.currentBase;
  SetTargetAngle(runner, RunnerBasePos(runner.nextBase));
  runner.SetState(WalkingBase);
}

void RoundBase(STRunner& runner) {
  constexpr float TurningRoom = 2;
  runner.onBase = NoBase;
  if (Common::DistanceXZ(runner.pos, RunnerBasePos(runner.currentBase)) >= runner.baseLeadingDis - TurningRoom)
    return runner.SetState(OverRunReturnBreaking);
  BaseRunningProc(runner, runner.currentBase - 1, runner.currentBase - 1);
}

// The nearer the base, the quicker.
void TurnRound(STRunner& runner) {
  if (!runner.ani->Plays(Ani::TurnToRun)) {
    const float distance = Common::DistanceXZ(runner.pos, RunnerBasePos(runner.currentBase));
    return runner.ani->PlayAnim(Ani::TurnToRun, std::max(10 - distance, 0.0f) * 0.1f);
  }
  if (runner.frame++ > Trunc(31 - 12 * runner.ani->CurrentAni(Ani::TurnToRun))) runner.SetState(RunnerState::Running);
}

void ReturnTo(STRunner& runner, int base, RunnerState then) {
  if (!RunningProc(runner, RunnerBasePos(base), Arrival::Brakes, runner.m_speed)) return;
  runner.onBase = runner.currentBase = base;
  runner.stealFlag = false;
  runner.SetState(then);
}

// Standing and walking.

void WatchBall(STRunner& runner) {
  constexpr int Glances = 5;
  constexpr float CornerOfEye = 45;
  if (runner.frame++ % Glances != 0) return;
  const Vec3 way = Fielders().WhereTheBallIs() - runner.pos;
  if (std::fabs(Common::DiffAngle(runner.angle, Common::Angle(way.x, way.z))) > CornerOfEye)
    SetTargetAngle(runner, Fielders().WhereTheBallIs());
  runner.ani->PlayAnim(Ani::Idle);
}

void WaitHalfWay(STRunner& runner) {
  if (RunningProc(runner, runner.baseLeadingPos, Arrival::Brakes, runner.m_speed))
    SetTargetAngle(runner, Fielders().CheckCatchInfo().cbPos);
}

void WalkToBase(STRunner& runner) {
  const Vec3 place = runner.currentBase == BattersBox ? RunnerHitterPos(runner) : RunnerBasePos(runner.currentBase);
  if (WalkingProc(runner, place)) runner.SetState(None);
}

void PullUp(STRunner& runner) {
  BreakingProc(runner);
  runner.targetBase = runner.currentBase;
  runner.SetState(WalkingBase);
}

// The picture comes to the plate when he does. Most of his trot is left out.
void BringForcedRunHome(STRunner& runner) {
  constexpr float UpTheLine = 5.5f;
  const Vec3 plate = RunnerBasePos(HomePlate);
  if (runner.frame++ == StepsUntilForcedRun && runner.targetBase == HomePlate)
    runner.pos = plate + (RunnerBasePos(ThirdBase) - plate).Normalized() * UpTheLine;
}

void TrotOnFreePass(STRunner& runner) {
  BringForcedRunHome(runner);
  const Vec3 base = RunnerBasePos(runner.targetBase);
  if (!IsAt(runner, base)) {
    SetTargetAngle(runner, base);
    RunningProc(runner, base, Arrival::RunsThrough, TrotStep);
    return;
  }
  runner.SetState(None);
  runner.ani->PlayAnim(Ani::Idle);
  runner.onBase = runner.targetBase;
  TouchBase(runner, runner.targetBase);
}

// Leaving.

Common::Bearing BearingOf(const STRunner& runner) {
  const Vec3 ahead = runner.model->rotation * Vec3::Forward;
  return {runner.pos, Common::Angle(ahead.x, ahead.z)};
}

void TurnToGo(STRunner& runner, const Common::Bearing& before) {
  const auto [place, heading] = Common::TurnToGo(before, BearingOf(runner));
  runner.pos = place;
  SetAngle(runner, heading);
}

void JogOff(STRunner& runner) {
  constexpr int Hesitation = 24;
  if (runner.frame++ > Hesitation) {
    const Common::Bearing before = BearingOf(runner);
    RunningProc(runner, ExitOf(runner), Arrival::Brakes, JogStep);
    if (IsHalfEnding()) TurnToGo(runner, before);
  } else {
    BreakingProc(runner);
  }
}

void WalkOff(STRunner& runner) {
  constexpr int Hesitation = 9;
  if (runner.frame++ <= Hesitation) return runner.ani->PlayAnim(Ani::Idle);
  const Common::Bearing before = BearingOf(runner);
  WalkingProc(runner, ExitOf(runner));
  TurnToGo(runner, before);
}

// He lands on the plate, and trots off in a curve.
void Celebrate(STRunner& runner) {
  constexpr int StraightOn = 10;
  if (runner.ani->IsAniEnd(Ani::Ceremony)) runner.ani->PlayAnim(Ani::Ceremony_End);
  if (!runner.ani->Plays(Ani::Ceremony_End)) return;
  runner.pos = runner.model->position;
  if (runner.ani->AniFrame() <= StraightOn) return;
  const Vec3 way = Runners().dockOutPos - runner.pos;
  SetAngle(runner, runner.angle + Common::DiffAngle(runner.angle, Common::Angle(way.x, way.z)) / 10);
}

void Act(STRunner& runner) {
  switch (runner.state) {
    case None: return WatchBall(runner);
    case RunnerState::Running: return Run(runner);
    case Sliding: return Slide(runner);
    case SlidingAfter: return GetUp(runner);
    case AddRunning: return RunOut(runner);
    case RunningBaseLeading: return RoundBase(runner);
    case OverRunReturnBreaking: return TurnRound(runner);
    case OverRunReturnBase: return ReturnTo(runner, runner.currentBase, None);
    case FlyOutBaseLeading: return WaitHalfWay(runner);
    case FlyOutReturnBase: return ReturnTo(runner, runner.startBase, UnderBaseWaiting);
    case UnderBaseWaiting: return SetTargetAngle(runner, Fielders().WhereTheBallIs());
    case FoulBreaking: return PullUp(runner);
    case WalkingBase: return WalkToBase(runner);
    case HBPRunning: return TrotOnFreePass(runner);
    case RunningDockOut: return JogOff(runner);
    case WalkingDockOut: return WalkOff(runner);
    case HomerunCeremony: return Celebrate(runner);
  }
}

}  // namespace

}  // namespace BaseRunning

void Runner::UpdateRunner() {
  for (int slot = 0; slot < m_runnerNum; ++slot) {
    STRunner& runner = m_stRunner[slot];
    runner.outFrame += runner.outFlag;
    if (!runner.model->IsActive()) continue;
    if (runner.waitFrame > 0) {
      --runner.waitFrame;
      continue;
    }
    BaseRunning::Act(runner);
    SetBPosOut(slot);
    // A turn carries him.
    if (runner.ani->Plays(RunnerAniType::TurnToWalk) || runner.ani->Plays(RunnerAniType::TurnToRun))
      runner.pos = runner.model->position;
    BaseRunning::SetRunnerPos(runner);
  }
  if (m_bScoreCheck && !BaseRunning::IsOverFence(FENCERELSULT::HomeRun)) AddScoreCheck();
}

// The live runners behind him, and he, fill all the bases up to that one.
bool Runner::IsPushedTo(int base, int slot) const {
  return IsForcedTo(base, int(std::ranges::count_if(All().subspan(slot), &STRunner::IsLive)));
}

void Runner::SetBPosOut(int slot) {
  STRunner& runner = m_stRunner[slot];
  const DefenceManager::Status status = Defence().m_status;
  if (status == DefenceManager::Status::PickOff || status == DefenceManager::Status::Steal) runner.bPosOut = false;
  if (status != DefenceManager::Status::Hitting) return;
  runner.bPosOut = runner.nextBase == runner.currentBase - 1 && IsPushedTo(runner.nextBase, slot);
}

void Runner::OutRunner(int slot) {
  STRunner& runner = (*this)[slot];
  runner.outFlag = runner.deleteFlag = true;
  runner.finalBase = runner.currentBase;
  Mood::Set(runner.model, Mood::Beaten);
  runner.SetState(runner.state == RunnerState::Running ? RunnerState::AddRunning : runner.state);
  if (runner.stealFlag) BaseRunning::SetRunnerSpeed(runner);
  if (slot != m_runnerNum - 1) return;
  m_bScoreCheck = true;
  Progress::Count(Zez::LessonXpGetType::Out);
}

// The batter is, until he has reached first base.
bool Runner::IsForced(int slot) const {
  const STRunner& runner = m_stRunner[slot];
  return Defence().m_status == DefenceManager::Status::Hitting && runner.IsLive() &&
         runner.currentBase == runner.startBase && IsPushedTo(runner.startBase - 1, slot);
}

bool Runner::IsForceOrCatch(int slot) const {
  const bool isCatch = slot == m_runnerNum - 1 && Fielders().IsFlyOut();
  return IsForced(slot) || (isCatch && Defence().m_status == DefenceManager::Status::Hitting);
}

// Nobody has scored on a fly until it is caught or down, though the fielders know which it will be.
void Runner::AddScoreCheck() {
  if (BaseRunning::IsHalfEnding() || TheFlight().IsInTheAir()) return;
  const int outsToGo = Game().m_data.OutsToGo();
  const STRunner& batter = Last();
  const bool batterIsSettled = batter.deleteFlag || BaseRunning::IsFreePass() ||
                               (batter.currentBase <= FirstBase && !(outsToGo == 1 && Fielders().IsFlyOut()));
  const auto isForced = [](const STRunner& runner) { return runner.IsLive() && runner.bPosOut; };
  const bool isHit = Defence().m_status == DefenceManager::Status::Hitting;
  const int forced = isHit ? int(std::ranges::count_if(All(), isForced)) : 0;
  if (outsToGo > 0 && MayStillBeTakenBack(outsToGo, batterIsSettled, forced)) return;

  m_bScoreCheck = false;
  if (outsToGo > 0) CountRuns();
}

void Runner::CountRuns() {
  constexpr float PopupSeconds = 1.5f;
  constexpr int LingeringFrames = 70;
  if (BaseRunning::IsFoulBall()) return;
  int runs = 0;
  for (STRunner& runner : All()) {
    if (runner.outFlag || runner.currentBase != HomePlate || runner.score) continue;
    runner.score = true;
    ++runs;
  }
  if (runs == 0) return;
  Defence().AddScore(runs, PopupSeconds);
  if (!BaseRunning::IsHalfEnding()) ThePlay().m_tootaChangeFrame = LingeringFrames;
}
