// One fixed step of a play: each fielder does his job, and then the state is checked.
#include "engine/scene/SceneObject.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/field/Ball.h"
#include "match/fielding/Catching.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Placement.h"
#include "match/fielding/PlayEnd.h"
#include "match/fielding/Situation.h"
#include "match/fielding/Tags.h"
#include "match/fielding/jobs/Jobs.h"

namespace {

constexpr int LongestCountedState = 100000;

void DoJob(FieldPlayer& fielder) {
  using namespace Fielding;
  using enum FielderJob;
  switch (fielder.job) {
    case None: return NoneJobProc(fielder);
    case NormalCatcher:
    case SlidingCatcher:
    case DivingCatcher:
    case DynamicCatcher:
    case BackUpCatcher: return CatcherCatchProc(fielder);
    case BallFollower: return BallFollowerProc(fielder);
    case BallFollowerSlow: return BallFollowerSlowProc(fielder);
    case Thrower: return ThrowerProc(fielder);
    case Relayer: return RelayerProc(fielder);
    case Cover_1B:
    case Cover_2B:
    case Cover_3B:
    case Cover_Home: return BaseCoverProc(fielder, +Cover_Home - +fielder.job);
    case BackUp_1B:
    case BackUp_2B:
    case BackUp_3B:
    case BackUp_Home: return BackUpProc(fielder, +BackUp_Home - +fielder.job);
    case BaseTager: return BaseTagProc(fielder);
    case RunnerTager: return RunnerTagProc(fielder);
    case Shunner: return ShunnerProc(fielder);
    case DockOut: return DockOutProc(fielder);
    case DockOutToDefence: return DockOutToDefenceProc(fielder);
    default: return;
  }
}

void FielderProc(FieldPlayer& fielder) {
  // A dive or a stumble carries him on while he waits, as far as the wall.
  if (fielder.ani->IsAutoMoveCurrnetAni()) Fielding::SetFielderPos(fielder);
  if (--fielder.waitFrame >= 0) {
    // His pitch has left him low, and he stays so for a ball on the ground.
    constexpr int Grounder = 5;  // Degrees; it rises less.
    if (fielder.part == DefencePosition::P && Fielding::IsStatus(Fielding::PlayStatus::Hitting) &&
        TheFlight().m_startHitAngleY < Grounder)
      fielder.ani->AwaitBall(true);
    return;
  }

  if (fielder.breakingFlag) {
    fielder.breakingFlag = !HasArrived(Fielding::BreakingProc(fielder));
  } else {
    fielder.waitFrame = 0;
    if (ThePlay().m_sceneChangeType != SceneChangeType::GameEnd) fielder.model->Show();
    DoJob(fielder);
    ++fielder.jobFrame;
  }
  Fielding::SetFielderPos(fielder);
}

// Wherever he has come by the ball, and even if he is busy with another runner.
void CallForcesOnTheHolder() {
  const FielderData& play = ThePlay();
  const bool isLive = play.m_state <= FielderState::Throwing && play.m_tempState != FielderState::SceneChange;
  if (isLive && play.m_ballWho != DefencePosition::NONE) Fielding::CallForces(Fielders()[play.m_ballWho]);
}

bool DropsInForAHit() {
  const BallData& ball = TheFlight();
  if (!ball.m_bBallCreate || ball.m_frame != ball.m_boundFrame || ball.LeavesInTheAir()) return false;
  const stCatchAniInfo plan = Fielders().CheckCatchInfo();
  return (!plan.Exists() || IsOutfielder(plan.def)) && Fielding::GetFlyOutCatcher() == DefencePosition::NONE;
}

}  // namespace

void Fielder::UpdateFielder() {
  const bool inPlay = m_data.m_state != FielderState::None;
  if (!inPlay && !fadeOutWait) return;
  for (FieldPlayer& fielder : All()) FielderProc(fielder);
  Fielding::MakeRoom();
  CallForcesOnTheHolder();
  // It stands when the ball has passed them all. One that was made in this step may be due in the next.
  m_data.m_realCatchInfo = CheckCatchInfo();
  if (!inPlay) return;

  if (m_data.m_state == FielderState::Catching && DropsInForAHit()) PlayEffect("07_effect_batting_hit");
  if (m_data.m_tempState == FielderState::None) {
    m_data.m_frame = std::min(m_data.m_frame + 1, LongestCountedState);
  } else {
    m_data.m_state = std::exchange(m_data.m_tempState, FielderState::None);
  }
  Fielding::CheckStateProc();
}
