// Who goes for a loose ball, how he takes it and where he stands for it. The ball's whole flight is known, so all that
// is settled before anybody moves.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// A plan goes by the job of the man who carries it out. This is the order in which they are asked who has the ball.
inline constexpr FielderJob CatcherJobs[] = {FielderJob::NormalCatcher, FielderJob::DynamicCatcher,
                                             FielderJob::DivingCatcher, FielderJob::SlidingCatcher};
// It exists, and he is still at it.
bool IsPlanLive(FielderJob job);

// Makes the plans for a batted ball, and gives the catchers and the followers their jobs.
void SetCatcher();
// Makes one new plan. Whoever has missed the ball, if anybody, is slow to recover.
void ReSetCatcher(DefencePosition missed);

// Behind an infielder's catch, and behind the base of a throw from that point.
void SetBackUpCatcher();
void SetBaseCoverBackUpJob(Vec3 catchPos, int throwBase);

// The kinds that are caught in full stride.
bool IsRunningCatchAni(FielderCatchingType type);

}  // namespace Fielding
