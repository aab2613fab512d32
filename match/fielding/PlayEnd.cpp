/*
 * Decides when a batted ball is dead, then holds the scene until the runs and the runners are
 * settled. CheckStateProc picks one of two stages by the play's state. In the first the flight is
 * judged foul, over the fence or still open. In the second a counter in the shared play data runs
 * down, and an award or a wait may set it again. The view is closed at the look at which none of
 * them asks for more time.
 */
#include "match/fielding/PlayEnd.h"

#include <algorithm>

#include "match/control/Progress.h"
#include "match/fielding/Situation.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

// Steps until the end of the play is looked at, or looked at again.
constexpr int AfterFoul = 20, AfterGroundRuleDouble = 100, AfterHomeRunScored = 50, AfterAwardedRun = 70;
constexpr int WhileRunnersRun = 50, AfterFoulBunt = 30;
constexpr float AwardedRunsShown = 1.5f;  // Seconds.

// While the ball is loose.

// A ball is called before it has come to rest if it will be foul sooner than anybody can touch it.
bool IsPlainlyFoul(const BallData& ball) {
  // A third of the checked flight has to be over first: with m_checkTotalFrame at 90 this early
  // call can come from frame 31 on.
  if (!ball.m_bFoulAngle || ball.m_frame <= ball.m_checkTotalFrame / 3) return false;
  const FielderData& play = ThePlay();
  for (const auto* plan : {&play.m_normalCatch, &play.m_dynamicCatch, &play.m_divingCatch, &play.m_slidingCatch}) {
    // A catch on the very frame of the foul check still counts as a chance, so the ball stays
    // open.
    if (plan->Exists() && plan->cbFrame <= ball.m_foulCheckFrame) return false;
  }
  return true;
}

void JudgeFlight() {
  const BallData& ball = TheFlight();
  if (IsPlainlyFoul(ball)) return SetFoul();
  if (ThePlay().m_frame < ball.m_checkTotalFrame) return;
  if (ball.m_bFoulAngle && ball.m_bBallCreate) return SetFoul();
  // The result is known before the ball gets there, but nothing is called until it reaches the
  // fence.
  if (ball.m_frame < ball.m_fenceOverFrame) return;

  if (ball.m_ballCheckResult == FENCERELSULT::HomeRun) {
    Defence().SetHomerunCeremony();
  } else if (ball.m_ballCheckResult == FENCERELSULT::GroundRuleDouble) {
    Fielders().SetSceneChange(SceneChangeType::GroundRuleDouble, AfterGroundRuleDouble);
    Fielders().SetAllNoneJob();
  }
}

// Once it is dead. Each of these is true if the play has to go on a little longer.

void LookAgainIn(int steps) { ThePlay().m_tootaChangeFrame = steps; }

// True if that is a run which has not been counted.
bool BringHome(STRunner& runner) {
  runner.currentBase = HomePlate;
  runner.deleteFlag = true;
  return !std::exchange(runner.score, true);
}

bool AwardHomeRun() {
  int runs = 0;
  for (STRunner& runner : Runners().All()) {
    if (!runner.deleteFlag) runs += BringHome(runner);
    runner.currentBase = HomePlate;
  }
  // At the next look everybody has been brought home already, so the sum is 0 and the play may
  // close.
  if (runs == 0) return false;
  LookAgainIn(AfterHomeRunScored);
  Defence().AddScore(runs, AwardedRunsShown);
  return true;
}

bool AwardTwoBases() {
  int runs = 0;
  for (STRunner& runner : Runners().All()) {
    // Base numbers fall toward home: from first, 3, he gets third, 1. From third he lands below
    // HomePlate, hence the <= in the next test, and BringHome sets him right. Counting from
    // startBase gives the same base however often this is looked at.
    runner.currentBase = runner.startBase - 2;
    if (runner.currentBase <= HomePlate) runs += BringHome(runner);
  }
  if (runs == 0) return false;
  Defence().AddScore(runs, AwardedRunsShown);
  LookAgainIn(AfterAwardedRun);
  return true;
}

bool AwardForcedBases() {
  bool scored = false;
  for (STRunner& runner : Runners().All()) {
    runner.currentBase = runner.targetBase;
    // The order matters: BringHome marks a man as scored, so it may be asked only about those
    // whose target is home.
    if (runner.targetBase != HomePlate || !BringHome(runner)) continue;
    scored = true;
    Defence().AddScore(1, AwardedRunsShown);
  }
  LookAgainIn(AfterAwardedRun);
  return scored;
}

bool WaitForRunners() {
  const FielderData& play = ThePlay();
  if (EndsTheHalf(play.m_sceneChangeType)) return false;
  if (play.m_bFoul) {
    for (STRunner& runner : Runners().All()) runner.currentBase = runner.startBase;
    return false;
  }
  if (std::ranges::none_of(Runners().All(), &STRunner::IsBetweenBases)) return false;
  LookAgainIn(WhileRunnersRun);
  return true;
}

bool SettleRunners() {
  const FENCERELSULT result = TheFlight().m_ballCheckResult;
  if (result == FENCERELSULT::HomeRun) return AwardHomeRun();
  if (result == FENCERELSULT::GroundRuleDouble) return AwardTwoBases();
  if (IsStatus(PlayStatus::BaseOnBalls) || IsStatus(PlayStatus::HitByPitched)) return AwardForcedBases();
  return WaitForRunners();
}

bool CallOutFoulBunter() {
  // A reference, not a copy, so that IsHalfOver below sees the count as it stands after the out.
  const Innings& count = Game().m_data;
  if (!ThePlay().m_bFoul || !count.IsStrikeOut()) return false;
  LookAgainIn(AfterFoulBunt);
  Fielders().AddOut(Runners().Count() - 1, true);
  Defence().AddBatterIdx();
  if (count.IsHalfOver()) Defence().AttackRotation();
  return true;
}

void CountDownToNextView() {
  FielderData& play = ThePlay();
  // A counter set to 20 lets the look happen on the 21st call. It goes on falling below zero while
  // the score is shown, and the look follows as soon as that is gone.
  if (--play.m_tootaChangeFrame >= 0 || Defence().IsScoreShown()) return;
  if (SettleRunners() || CallOutFoulBunter()) return;
  if (!play.m_endDefenceView) Fielders().EndDefenceView();
}

}  // namespace

void CheckStateProc() {
  // Read once, so that a call made in JudgeFlight does not start the countdown in the same step.
  const FielderState state = ThePlay().m_state;
  if (state == FielderState::Catching) JudgeFlight();
  if (state == FielderState::SceneChange) CountDownToNextView();
}

void SetFoul() {
  ThePlay().m_bFoul = true;
  Fielders().SetSceneChange(SceneChangeType::Foul, AfterFoul);
  Runners().Last().deleteFlag = true;
  Fielders().SetAllNoneJob();

  // The foul has to be counted before IsStrikeOut is asked. If it completes a strikeout, no foul
  // is announced, and CallOutFoulBunter adds the out later.
  Game().AddFoul(Defence().m_bBunt);
  if (!Game().m_data.IsStrikeOut()) Events().judged(JUDGMENTTYPE::TYPE_FOUL, false);
  for (STRunner& runner : Runners().All()) runner.SetState(RunnerState::FoulBreaking);
}

}  // namespace Fielding
