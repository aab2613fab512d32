// What follows when the ball gets away: off a glove, past a dive, or off a base.
#include "match/cameras/MainCamera.h"
#include "match/character/Mood.h"
#include "match/control/Feel.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/Catching.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/PlayEnd.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"

namespace Fielding {
namespace {

constexpr float GlancingSpeed = 5.5f, FumbledSpeed = 1;  // The second is for a ball that lay still.
constexpr int SecondChanceFrames = 15;
constexpr int BadHopDelay = 10;
constexpr float PullUpSeconds = 0.1f;

// The ball flies on untouched, and a team-mate is about to have it.
bool AnotherIsAboutToCatch(DefencePosition missed) {
  if (ThePlay().m_missBallModifyFlag) return false;
  for (FielderJob job : CatcherJobs) {
    const stCatchAniInfo& other = ThePlay().PlanOf(job);
    const int ahead = other.cbFrame - TheFlight().m_frame;
    if (other.Exists() && other.def != missed) return ahead > 0 && ahead < SecondChanceFrames;
  }
  return false;
}

void BeFooledByTheHop(FieldPlayer& fielder) {
  FielderAniManager& ani = *fielder.ani;
  if (ani.Plays(FielderAniType::CatchBefore)) {
    ani.SetParameter("bCatchError", 1);
    const auto type = FielderCatchingType(Trunc(ani.CurrentAni(FielderAniType::CatchBefore)));
    if (ani.GetAniBeforeFrame(type) - ani.m_data.m_aniFrame >= fielder.waitFrame) return;
  }
  if (ani.Plays(FielderAniType::Run)) PlayAnimIdle(fielder, PullUpSeconds);
  fielder.waitFrame += BadHopDelay;
}

}  // namespace

void MissTheCatch(const stCatchAniInfo& plan) {
  BallData& flight = TheFlight();
  PlayEffect("Effect_DefenceMiss");
  ThePlay().m_catchMiss = true;
  Mood::Set(Fielders()[plan.def].model, Mood::Beaten);

  const bool wasFoul = std::exchange(flight.m_bFoulAngle, false);
  const Vec3 touch = flight.PositionAt(plan.cbFrame);
  CreateCatchMissBall(plan);
  const bool isUntouched = flight.m_hitFlag;
  // It is fair or foul where he touched it, wherever it goes from there.
  if (wasFoul && (isUntouched || touch.z < std::fabs(touch.x))) {
    flight.m_bFoulAngle = true;
    SetFoul();
  } else if (!AnotherIsAboutToCatch(plan.def)) {
    RePlanAfterMiss(plan.def);
  }
}

void CreateCatchMissBall(const stCatchAniInfo& plan) {
  using enum FielderCatchingType;
  Cameras().CameraSet(VirCamType::Defence_HitCenter, 0.5f);
  if (plan.type == SlidingCatch || plan.type == JumpCatch || plan.type == DivingCatch) return;

  Game().GetRandomValue(0, 30);  // Unused, but the other phone draws it too.
  const int veer = Game().GetRandomValue(0, 360);
  ThePlay().m_missBallModifyFlag = true;

  const BallData& flight = TheFlight();
  const Vec3 from = flight.PositionAt(plan.cbFrame - 1), to = flight.PositionAt(plan.cbFrame);
  // Also one that is dropped right against the wall, or it might veer through.
  const int turn = HitsFenceBefore(flight, plan.cbFrame + 1) ? 180 : veer;
  BallInPlay().SetBall({.kind = BallLaunch::Kind::Glancing,
                        .angleX = Common::Modulus(HeadingTo(from, to) + float(turn), 360),
                        .angleY = Common::Angle(Common::DistanceXZ(from, to), to.y - from.y),
                        .v = plan.cbFrame > flight.m_checkTotalFrame ? FumbledSpeed : GlancingSpeed,
                        .startPosition = to});
  BallInPlay().CreateBall(0, false);
  ThePlay().m_ballWho = DefencePosition::NONE;
}

void RePlanAfterMiss(DefencePosition missed) {
  ReSetCatcher(missed);
  SetCheckBaseFrame();
  SetThrowBase();
  ReSetJob2();
}

void CatcherReset() {
  ThePlay().m_relayerWho = DefencePosition::NONE;
  for (FieldPlayer& fielder : Fielders().All()) {
    fielder.SetJob(FielderJob::None);
    BeFooledByTheHop(fielder);
  }
  RePlanAfterMiss(DefencePosition::NONE);
}

}  // namespace Fielding
