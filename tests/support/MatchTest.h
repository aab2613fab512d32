// A test inside a single match, without a server:
//
//   Enter({.first = true, .outs = 1});
//   PlayBall(105, -5, 28);               // a grounder to short, played out
//   EXPECT_EQ(Count().m_outCount, 3);
#pragma once

#include "match/Match.h"
#include "match/control/InGameController.h"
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

  static PlayData& Count() { return Game().m_data; }
};
