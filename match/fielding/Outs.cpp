// An out in the field: the call, and what it counts toward.
#include "match/Match.h"
#include "match/character/Mood.h"
#include "match/control/Feel.h"
#include "match/control/Progress.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"

namespace {

void CountForHandlers(CardMission mission) {
  for (DefencePosition part : Fielders().catchFlow) Progress::Count(mission, Fielders()[part].card);
}

void CountForAllNine(CardMission mission) {
  for (const FieldPlayer& fielder : Fielders().All()) Progress::Count(mission, fielder.card);
}

void CountFieldedOut() {
  const BallData& ball = TheFlight();
  if (ball.IsGroundBall()) {
    CountForHandlers(CardMission::OutOfGroundBall);
    CountForAllNine(CardMission::OutOnTeamOfGroundBall);
  }
  if (Fielders().IsFlyOut()) {
    CountForHandlers(CardMission::OutOfFlyBall);
    CountForAllNine(CardMission::OutOnTeamOfFlyBall);
  }
  CountForHandlers(CardMission::OutOnDefense);
  const bool inOutfield = IsOutfielder(ThePlay().m_firstCatcherWho);
  Progress::Count(inOutfield ? Zez::MissionType::OutfielderOut : Zez::MissionType::InfielderOut);
}

}  // namespace

void Fielder::AddOut(int runnerSlot, bool threeBuntFlag) {
  PlayEffect("07_effect_batting_out");
  const bool isBatter = runnerSlot == Runners().Count() - 1;
  const bool leavesRuns = !Runners().IsForceOrCatch(runnerSlot);
  Runners().OutRunner(runnerSlot);
  Game().AddOut();
  if (isBatter) {
    Progress::CountBatterOut();
    if (threeBuntFlag) Progress::CountStrikeOut();
  }
  Events().judged(JUDGMENTTYPE::TYPE_OUT, threeBuntFlag);

  // Over a catch joy waits until nobody can run on it any more (EndPlay).
  if (Game().m_data.IsHalfOver() || (IsFlyOut() && !isBatter)) {
    for (DefencePosition part : catchFlow) Mood::Set((*this)[part].model, Mood::Glad);
  }
  if (Game().m_data.IsHalfOver()) {
    if (leavesRuns) Runners().CountRuns();
    for (STRunner& runner : Runners().All()) {
      if (runner.IsLive()) Mood::Set(runner.model, Mood::Beaten);  // He is left on base.
      runner.deleteFlag = true;
    }
    if (m_data.rotationCamera == VirCamType::None) {
      const bool homeDefends = Game().GetHomeAwayDefence() == HomeAway::Home;
      m_data.rotationCamera = homeDefends ? VirCamType::Effect_InFieldOutChange1 : VirCamType::Effect_InFieldOutChange2;
    }
  }
  if (Game().IsMyDefence() && Defence().m_status == DefenceManager::Status::Hitting) CountFieldedOut();
}
