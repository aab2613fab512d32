/*
 * Takes a fielder through a throw, from waiting on his cover to the moment he gives up the job.
 * ThrowerProc counts down the wait first and then goes by tInfo.throwState, from NotStarted
 * through WindingUp and Released to Finished. The frames of the throw animation decide when the
 * ball leaves him and when the throw is over. Aim turns him before the state is looked at, and
 * Launch works out angle and speed from the point of release.
 */
#include "core/common/Chance.h"
#include "core/common/Motion.h"
#include "match/cameras/MainCamera.h"
#include "match/control/Feel.h"
#include "match/control/Progress.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowModel.h"
#include "match/fielding/jobs/Jobs.h"

namespace Fielding {
namespace {

constexpr float NearEnoughToWait = 3;  // To the base.
constexpr float AimShare = 0.1f;       // Of the turn that is left, in each step.
constexpr float WindUpFade = 0.2f;
// The ball is to arrive that far in front of its target, and that high.
constexpr float ReceiversReach = 1, ReceivedHeight = 1;
constexpr int StepsToLinger = 15;

// The cover is not there yet.
void CloseInOnTheBase(FieldPlayer& thrower) {
  const Vec3 base = FielderBasePos(ThePlay().m_throwBase);
  if (Common::DistanceXZ(thrower.pos, base) <= NearEnoughToWait) return PlayAnimIdle(thrower);
  RunningProc(thrower, base, false);
}

// A jump throw turns him by itself.
void Aim(FieldPlayer& thrower) {
  const stThrowAniInfo& info = thrower.tInfo;
  FielderAniManager& ani = *thrower.ani;
  const float turn = Common::DiffAngle(thrower.angle, HeadingTo(thrower.pos, info.throwTargetPos));
  if (info.type == FielderThrowType::Jump) {
    // The turn is handed to the animation once, before it starts, and not corrected afterwards.
    if (info.throwState == ThrowState::NotStarted) ani.SetThrowAngleDiff(ani.TurnToGloveSide(turn));
  } else if (info.throwState != ThrowState::Finished && ani.m_data.m_aniFrame <= ani.GetAniBeforeFrame(info.type)) {
    // A tenth of what is left makes the turn quick at first and then gentle: with 40 to go he
    // turns by 4, then by 3.6. It ends with the frame of release.
    SetAngle(thrower, thrower.angle + turn * AimShare);
  }
}

void CountThrow(const FieldPlayer& thrower) {
  // Missions count only the user's own fielders, and only on a ball that was hit.
  if (!Game().IsMyDefence() || !IsStatus(PlayStatus::Hitting)) return;
  Progress::Count(CardMission::Throw, thrower.card);
  // A throw made while behind counts for both missions. A tied score does not count as losing.
  if (Game().GetTeamScore(Game().GetHomeAwayDefence()) < Game().GetTeamScore(Game().GetHomeAwayAttack())) {
    Progress::Count(CardMission::LosingDefence, thrower.card);
  }
}

void WindUp(FieldPlayer& thrower) {
  thrower.ShowSkills(AppearTimingType::Appear_DefenceTurn_BallThrow);
  PlayAnimThrow(thrower, thrower.tInfo.type, WindUpFade);
  if (thrower.tInfo.type == FielderThrowType::GloveToss) {
    PositionGloveBall(thrower);
  } else {
    PositionThrowHandBall(thrower);
  }
  thrower.tInfo.throwState = ThrowState::WindingUp;
  CountThrow(thrower);
}

void Launch(FieldPlayer& thrower, Vec3 from) {
  stThrowAniInfo& info = thrower.tInfo;
  const bool isToss = info.type == FielderThrowType::Toss;
  // For a target 30 metres away the ball is aimed at 29. The floor of 1 keeps the distance
  // positive for a very short throw, such as one of 1.5 metres, which would otherwise leave 0.5.
  info.throwDis = std::max(Common::DistanceXZ(from, info.throwTargetPos) - ReceiversReach, 1.0f);
  // The angle has to be fixed before the speed, which is worked out for this very arc.
  info.throwAngleY = float(GetThrowBallAngleY(thrower, info.throwDis, isToss, info.laserFlag));
  info.throwAngleX = HeadingTo(from, info.throwTargetPos);
  // The speed that would reach the target on this arc, but never more than his arm gives. A throw
  // beyond his power therefore falls short.
  info.throwV0 = std::min(Common::GetArcV0(info.throwDis, from.y - ReceivedHeight, info.throwAngleY, Ball::GRAVITY),
                          GetPower(thrower, info.laserFlag || info.directFlag));

  Ball& ball = BallInPlay();
  ball.SetBall({BallLaunch::Kind::Thrown, info.throwAngleX, info.throwAngleY, info.throwV0, from});
  ball.CreateBall(0, true);
  if (info.laserFlag) ball.SetLaserTrail(true);
  if (!isToss && info.type != FielderThrowType::GloveToss) PlayEffect("07_effect_throweffect1");
}

bool MayEndTheHalfAtFirst() {
  const FielderData& play = ThePlay();
  return IsStatus(PlayStatus::Hitting) && play.m_throwBase == FirstBase && OutsToGo() <= 1 &&
         Fielders()[play.m_ballTaker].cInfo.bSuc;
}

void Release(FieldPlayer& thrower) {
  stThrowAniInfo& info = thrower.tInfo;
  const bool fromGlove = info.type == FielderThrowType::GloveToss;
  // The ball starts at the glove for a glove toss and at the throwing hand otherwise, matching
  // where WindUp put it.
  const Vec3 from =
      (fromGlove ? thrower.ani->GetCatchGlovePoint() : thrower.ani->GetThrowingStartPoint())->WorldPosition();
  Launch(thrower, from);
  SetBallTake(from, thrower);
  // Cleared only after Launch, which reads them for the angle, the power and the trail. Left set,
  // they would carry over into his next throw.
  info.laserFlag = info.directFlag = false;
  // Nobody holds the ball from here on, so the fielders on standby turn from the thrower to the
  // ball itself.
  ThePlay().m_ballWho = DefencePosition::NONE;
  info.throwState = ThrowState::Released;
  if (MayEndTheHalfAtFirst()) Cameras().CameraSet(VirCamType::Defence_Base1);
}

bool IsClosePlayAtHome() {
  const FielderData& play = ThePlay();
  return play.m_throwBase == HomePlate && play.m_ballTaker == DefencePosition::C && play.m_homeThrowEff &&
         !play.m_bDoubleTry && play.m_firstCatcherWho != DefencePosition::P;
}

void FinishTheThrow(FieldPlayer& thrower) {
  SecondJobSetting(thrower);
  Events().ballThrown(thrower);
  thrower.tInfo.throwState = ThrowState::Finished;
  ReadAngleBack(thrower);
  PlayAnimIdle(thrower);
  if (IsClosePlayAtHome()) {
    Cameras().CameraSet(Common::RandRatio(50) ? VirCamType::Defence_Homebase : VirCamType::Defence_Homebase2);
  }
}

}  // namespace

void ThrowerProc(FieldPlayer& fielder) {
  stThrowAniInfo& info = fielder.tInfo;
  // The count drops before it is tested. A wait of 2 gives two steps of closing in, at 1 and 0,
  // and the throw begins on the third, at -1.
  if (--info.throwWaitFrame >= 0) return CloseInOnTheBase(fielder);
  Aim(fielder);

  const int frame = fielder.ani->m_data.m_aniFrame, length = fielder.ani->GetAniTotFrame(info.type);
  switch (info.throwState) {
    case ThrowState::NotStarted: return WindUp(fielder);
    case ThrowState::WindingUp:
      // At or past the release frame, so that a skipped frame cannot lose the throw. The change of
      // state in Release keeps it from happening twice.
      if (frame >= fielder.ani->GetAniBeforeFrame(info.type)) Release(fielder);
      return;
    case ThrowState::Released:
      if (frame >= length) FinishTheThrow(fielder);
      return;
    case ThrowState::Finished:
      // After a throw of 40 frames he keeps the job until the count reaches 56.
      if (frame > length + StepsToLinger) fielder.SetJob(FielderJob::None);
      return;
  }
}

}  // namespace Fielding
