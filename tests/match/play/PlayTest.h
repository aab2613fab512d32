// What the tests of whole plays look at.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "tests/support/MatchTest.h"

class PlayTest : public MatchTest {
 protected:
  using Status = DefenceManager::Status;

  // Who is on first, second and third, by his place in the order from 1: "9-7". They begin as 9, 8 and 7.
  static std::string WhoIsOnBase() {
    std::string bases;
    for (int base : {FirstBase, SecondBase, ThirdBase}) {
      const int order = Runners().GetRunnerBattingOrder(base);
      bases += order < 0 ? "-" : ToText(order + 1);
    }
    return bases;
  }

  static std::string Situation() {
    return Format("{0}, {1} out, {2} in, batter {3}", WhoIsOnBase(), Count().m_outCount,
                  Game().GetTeamScore(HomeAway::Away), Game().GetNowHitterIndex() + 1);
  }

  // Every draw from the match's list gives this share of its range: at 0 every chance comes true, near 1 none.
  static void GivenDraws(float share) { Game().InitRandomValue({Trunc(share * double(INT32_MAX))}); }

  static void RunToThePlay(TimeSpan frame = Clock::FixedStep) {
    Stage::RunUntil(
        "a play", [] { return InGame().m_state == State::DefenseView; }, frame);
  }
};
