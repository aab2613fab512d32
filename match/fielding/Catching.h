// A catch, step by step: the reach for the ball, the moment that it is held or dropped, and what follows from either.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// The ball arrives at the frame cbFrame of its flight, and is taken on the step after. Without the flag he drops it.
CatchAniStep CatchAniProc(FieldPlayer& fielder, FielderCatchingType type, int cbFrame, bool catchingFlag);
void CatchBall(FieldPlayer& fielder);

// For a loose ball: at the step Catch, and at CatchAniEnd. They take a copy, since they may make new plans.
void CatcherCatchProc_Catch(stCatchAniInfo plan);
void CatcherCatchProc_CatchEnd(stCatchAniInfo plan);

// He has missed it: that is a foul, or the play goes on with a new plan.
void MissTheCatch(const stCatchAniInfo& plan);
// Sends the ball off the glove of the plan's fielder.
void CreateCatchMissBall(const stCatchAniInfo& plan);
// Plans the play anew for a ball that he has missed.
void RePlanAfterMiss(DefencePosition missed);
// The same for one that has glanced off a base.
void CatcherReset();

// Who will hold the ball before it bounces, or NONE.
DefencePosition GetFlyOutCatcher();

}  // namespace Fielding
