// Sets up a throw that has been decided: who takes it, how it is made and where it goes.
#include "match/fielding/BaseChoice.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/ThrowModel.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr int NoCatchPlanned = 100000;
constexpr int CloseAtThePlate = 6;
constexpr float UpTheLine = 0.015f;  // A throw home is aimed toward the runner, by so much of its length.

const STRunner* RunnerAtThrowBase() {
  const int base = ThePlay().m_throwBase;
  const int slot = base == NoBase ? -1 : Runners().GetRunnerNextBase(base);
  return slot < 0 ? nullptr : &Runners()[slot];
}

// He has all the time in the world for the play's last out, and pats the ball first.
bool CanTakeHisTime(const FieldPlayer& thrower, FielderCatchingType catchType, float dis) {
  constexpr float AcrossTheInfield = 15;
  constexpr int ToSpare = 15;
  const STRunner* runner = RunnerAtThrowBase();
  if (ThePlay().m_throwBase != FirstBase || !runner || dis <= AcrossTheInfield) return false;
  const int frames = thrower.ani->GetAniAfterFrame(catchType) +
                     thrower.ani->GetAniBeforeFrame(FielderThrowType::Knock) + GetBallFrame(thrower, dis);
  return frames + ToSpare < BaseRunning::GetRunArriveFrame(*runner, FirstBase) &&
         (Runners().Count() == 1 || OutsToGo() <= 1);
}

// Out or not, he slides into the pivot man.
bool IsRunnerBearingDownOnSecond() {
  constexpr float Upon = 4;
  const std::span<STRunner> runners = Runners().All();
  const auto runner = std::ranges::find(runners, SecondBase, &STRunner::nextBase);
  return runner != runners.end() && Common::DistanceXZ(runner->pos, FielderBasePos(SecondBase)) < Upon;
}

// `turn` is from the way that he ran for the catch to the way that he throws.
FielderThrowType ThrowTypeFor(const FieldPlayer& thrower, FielderCatchingType catchType, float dis, float turn) {
  using enum FielderThrowType;
  constexpr float InHisStride = 45;
  if (dis < TOSS_DIS) return Toss;
  const bool inTheOutfield = IsOutfielder(thrower.part);
  if (thrower.beforeJob == FielderJob::Cover_2B && ThePlay().m_throwBase == FirstBase) {
    if (IsRunnerBearingDownOnSecond()) return Jump;
  } else if (catchType >= FielderCatchingType::GroundBallCatch_Run_F &&
             catchType <= FielderCatchingType::GroundBallCatch_Run_L) {
    if (std::fabs(turn) <= InHisStride)
      return !ThePlay().m_bPress ? Running : Game().GetRandomRatio(50) ? RunningFast : Jump;
    if (turn > InHisStride && !inTheOutfield && thrower.part != DefencePosition::P) return Jump;
  }
  return inTheOutfield ? Outfielder : CanTakeHisTime(thrower, catchType, dis) ? Knock : Infielder;
}

}  // namespace

void SetThrowBall(Vec3 start, Vec3 target, FieldPlayer& thrower, FieldPlayer& receiver, FielderCatchingType catchType,
                  float catchAngle) {
  FielderData& play = ThePlay();
  receiver.cInfo.cbFrame = NoCatchPlanned;
  play.m_ballTakerTemp = receiver.part;
  thrower.SetJob(FielderJob::Thrower);

  const STRunner* runner = RunnerAtThrowBase();
  play.m_bPress = (runner && LeadOnTheBall(*runner) > NoRaceLead) || play.m_bDoubleTry;
  play.m_homeThrowEff = play.m_bPress && receiver.part == DefencePosition::C && play.m_throwBase == HomePlate &&
                        runner && LeadOnTheBall(*runner) <= CloseAtThePlate;

  const float heading = HeadingTo(start, target), dis = Common::DistanceXZ(start, target);
  stThrowAniInfo& thrown = thrower.tInfo;
  thrown.throwState = ThrowState::NotStarted;
  thrown.type = ThrowTypeFor(thrower, catchType, dis, Common::DiffAngle(catchAngle, heading));

  if (receiver.job == FielderJob::Cover_Home) target = {-UpTheLine * dis, target.y, UpTheLine * dis};
  const bool deadOn = thrown.laserFlag || thrown.type == FielderThrowType::Toss;
  thrown.throwTargetPos = deadOn ? target : SpreadThrow(thrower, target, dis, heading);
}

}  // namespace Fielding
