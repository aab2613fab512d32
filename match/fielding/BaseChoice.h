// Not called by the game: CheckOverRunThrowBase.
// The race to each base between the ball and the runners, and the base that is worth playing.
#pragma once

#include "match/fielding/Fielder.h"
#include "match/running/STRunner.h"

namespace Fielding {

// A runner who can be put out at his next base.
inline bool IsOnTheWay(const STRunner& runner) { return runner.IsBetweenBases() && runner.nextBase != NoBase; }
// By how many steps he is there before the ball.
inline int LeadOnTheBall(const STRunner& runner) { return runner.baseArriveRemindFrame.at(runner.nextBase); }
// A throw that beats him by so much is no race at all.
inline constexpr int NoRaceLead = -40;

// The runners learn their leads on the ball, and choose their targets.
void RunnerTargetBase();
// An unforced runner counts as so many steps further ahead, since he must be tagged.
void SetRunnerLeads(int tagFrames);

// After the third out there is none.
bool IsAnyOutLeft();
// Also settles the runner whom the play is on, and whether a second out is tried.
int SetThrowBaseCalc();
// A strong-arm skill may bring another runner within reach, and so change the base.
void CheckLaserThrow(FieldPlayer& thrower);

// The base beyond his next at which a runner could be caught overrunning, or NoBase.
int CheckOverRunThrowBase();

}  // namespace Fielding
