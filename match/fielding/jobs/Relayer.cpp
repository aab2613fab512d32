/*
 * Handles the man in the middle of a long throw. Until the ball is meant for him he goes to the
 * relay spot and turns to the ball; then he plays his catch, and at its end throws on to a base or
 * holds the ball and ends the play.
 */
#include "match/fielding/Assignments.h"
#include "match/fielding/Catching.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/STRunner.h"

namespace Fielding {
namespace {

void ThrowOnOrHold(FieldPlayer& relayer) {
  FielderData& play = ThePlay();
  // He has the ball now, so nobody is due to take it until a new throw is set up.
  play.m_ballTaker = DefencePosition::NONE;
  SetCheckBaseFrame();
  SetThrowBase();
  if (play.m_throwBase != NoBase) {
    FieldPlayer& cover = ReceiverAt(play.m_throwBase);
    return SetThrowBall(relayer.pos, cover.pos, relayer, cover);
  }

  EndPlay();
  if (relayer.part < DefencePosition::B2) return;  // Only those up the middle and behind them bluff a throw.
  PlayAnimThrowCancel(relayer);
  PositionThrowHandBall(relayer);
  if (const STRunner* lead = FirstLiveRunner()) SetTargetAngle(relayer, lead->pos);
}

}  // namespace

void RelayerProc(FieldPlayer& fielder) {
  const FielderData& play = ThePlay();
  const bool isLoose = play.m_state == FielderState::Catching;
  if (isLoose || play.m_ballTaker != fielder.part) {
    if (HasArrived(RunningProc(fielder, play.m_relayerPos, isLoose))) SetAngleBall(fielder);
    return;
  }
  // The catch comes first in each step, and he shuffles to the catching spot only while it reports
  // None.
  const CatchAniStep step = CatchAniProc(fielder, fielder.cInfo.type, fielder.cInfo.cbFrame, true);
  if (step == CatchAniStep::None) SideStepProc(fielder, fielder.cInfo.caPos);
  if (step == CatchAniStep::CatchAniEnd) ThrowOnOrHold(fielder);
}

}  // namespace Fielding
