// A test inside a single match, without a server. An Onlooker holds every turn to the rules of baseball.
//
//   Enter({.first = true, .outs = 1});
//   PlayBall(105, -5, 28);               // a grounder to short, played out
//   EXPECT_EQ(Count().m_outCount, 3);
#pragma once

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/running/Runner.h"
#include "samples/match/MatchStage.h"
#include "tests/support/ClientTest.h"

class MatchTest : public ClientTest {
 protected:
  using State = InGameController::State;

  // Up to the first turn.
  static void Enter(const Stage::MatchSetUp& setUp = {}) {
    Stage::EnterMatch(setUp);
    Stage::RunToNextTurn();
  }

  // Up to the turn after it.
  static void PlayBall(int angleX, int angleY, float speed) {
    Stage::BatBall(angleX, angleY, speed);
    Stage::RunToNextTurn();
  }

  // A 'b' for each ball and an 's' for each strike.
  static void TakePitches(std::string_view calls) {
    for (char call : calls) Stage::TakePitch(call == 's');
    Stage::RunToNextTurn();
  }

  // As a scorer writes them: "1-3" for first and third.
  static std::string Bases() {
    std::string bases = "---";
    for (const STRunner& runner : Runners().All())
      bases.at(FirstBase - runner.currentBase) = "0321"[runner.currentBase];
    return bases;
  }

  static int Runs() { return Game().GetTeamScore(Game().GetHomeAwayAttack()); }
  static PlayData& Count() { return Game().m_data; }
};
