// What an onlooker has seen of one turn: a pitch or a pick-off, and all that came of it.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "match/field/BallData.h"
#include "match/play/DefenceManager.h"
#include "model/baseball/Bases.h"
#include "model/match/PlayData.h"
#include "protocol/core/PlayerEnums.h"

struct Situation {
  int RunnerCount() const { return static_cast<int>(runners.size()); }

  struct OnBase {
    int order;  // In the batting order.
    int base;
    bool operator==(const OnBase&) const = default;
  };
  std::vector<OnBase> runners;  // The lead runner first.
  int half = 0, balls = 0, strikes = 0, outs = 0;
  int runs = 0;  // Of the side at bat, without the cap.
  int batter = 0;
};

struct TurnRecord {
  using Play = DefenceManager::Status;

  int Outs() const { return after.outs - before.outs; }
  int Runs() const { return after.runs - before.runs; }
  bool IsBatted() const { return play == Play::Hitting; }
  bool IsFair() const { return IsBatted() && !isFoul && !isFoulFly; }

  Situation before, after;
  bool isUsersBatting = false;
  bool endsHalf = false;  // Or the match.
  float seconds = 0;

  // The pitch.
  bool isThrown = false, isInZone = false, isSwungAt = false, isBunt = false;
  Zez::PitchingTiming release{};
  Zez::HitSpot contact{};
  Zez::SwingTiming timing{};
  bool isRightHanded = false;  // The batter.
  float strayed = 0;           // Metres from where the user had aimed it.
  float lateBreak = 0;         // Metres by which it misses the spot that it seemed to head for, six metres out.
  int staminaBefore = 0, staminaAfter = 0;

  // The play.
  bool isStealTried = false;
  float secondsToFirst = 0;  // Of a batter who got there.
  Play play = Play::None;
  float playSeconds = 0;
  float angleX = 0, angleY = 0, speed = 0;
  FENCERELSULT fence = FENCERELSULT::None;
  bool isFoul = false;
  bool isFlyOut = false, isFoulFly = false;
  bool isCaughtAfterBounce = false;
  bool isDropped = false;
  bool hasLeftPark = false;                         // The ball was seen beyond the fence.
  DefencePosition fielder = DefencePosition::NONE;  // Who went for the ball.
  bool isForceIgnored = false;                      // A runner was safe with the ball on the bag that he had to reach.
  float throwSpeed = 0;                             // Of the hardest long throw.
  int basesOfHit = 0;                               // As it was booked.
  float secondsBesideBall = 0;                      // It lay loose within eight metres of a fielder,
  float secondsAfterDrop = 0;                       // and anywhere after a drop.

  struct Out {
    bool isForce;  // The batter's before first base, too.
    bool hadBall, hadReachedBase;
    int runnersHome = 0;                        // By then.
    int startBase = NoBase, nextBase = NoBase;  // Of the runner.
    bool isOutfieldersAssist = false;
  };
  std::vector<Out> outs;  // In the field.
};
