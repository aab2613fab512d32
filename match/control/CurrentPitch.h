// The pitch of this turn, from its choice to the catcher's glove. Each turn begins with a new one.
#pragma once

#include "engine/base/Geometry.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/cards/PitchTables.h"

ENUM(PitchingResultType, int32_t, Strike, Ball, Foul, End)

// Where it crosses the plate.
struct PitchingArrive {
  Vec3 arrivePos;
  int spotX = 0, spotY = 0;  // In percent of the pitching zone, from its top left corner.
};

struct CurrentPitch {
  bool IsFastball() const { return ballData->PitchingBallGroupType == 1; }
  bool IsWellThrown() const {
    return PitchTiming == Zez::PitchingTiming::Perfect || PitchTiming == Zez::PitchingTiming::Critical;
  }
  bool IsBadlyThrown() const {
    return PitchTiming == Zez::PitchingTiming::Bad || PitchTiming == Zez::PitchingTiming::Miss;
  }
  // It is chosen, and the gauge has stopped.
  bool StartPitching() const { return ballData && timingBarStep != -1; }
  bool IsBallMove() const { return !CatcherBallP && !CatcherBallB && !CatcherBall; }

  Row<QuintaroTable::PitchingBall> ballData;  // Absent until it is chosen.
  bool IsBadBall = false;                     // None was chosen in time, or the gauge was missed.

  // The gauge.
  Zez::PitchingTiming PitchTiming = Zez::PitchingTiming::Pitching;
  int timingBarStep = -1;
  float timingRate = 0;  // Where in the plain band it stopped: above 0.5 for speed, below for break.
  bool IsSpecialBonus = false;

  PitchingArrive pitchingArrive;

  // It has reached the catcher: on the pitcher's phone, on the batter's, and then on both.
  bool CatcherBallP = false, CatcherBallB = false, CatcherBall = false;
  PitchingResultType ResultType = PitchingResultType::Strike;
  bool itemsReported = false;
};
