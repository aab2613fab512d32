// One step of each job. A job moves its fielder, plays his animation, and at its end hands on the ball or itself.
#pragma once

#include "match/fielding/Fielder.h"
#include "match/fielding/Movement.h"

struct STRunner;

namespace Fielding {

// Without the ball (Standby.cpp): he watches, backs up a base, ducks the catcher's throw, or comes to a stop.
void NoneJobProc(FieldPlayer& fielder);
void BackUpProc(FieldPlayer& fielder, int base);
void ShunnerProc(FieldPlayer& fielder);
RunStep BreakingProc(FieldPlayer& fielder);
// Whether he can go so far that way without meeting the fence.
bool AniMoveCheck(const FieldPlayer& fielder, float angle, float distance);

// After a loose ball: by the plan of his job (Chaser.cpp), or only to be near it (Follower.cpp).
void CatcherCatchProc(FieldPlayer& fielder);
void BallFollowerProc(FieldPlayer& fielder);
void BallFollowerSlowProc(FieldPlayer& fielder);

// The two ends of a throw.
void ThrowerProc(FieldPlayer& fielder);
void RelayerProc(FieldPlayer& fielder);
void BaseCoverProc(FieldPlayer& fielder, int base);

// He makes the out himself (Tagger.cpp).
void BaseTagProc(FieldPlayer& fielder);
void RunnerTagProc(FieldPlayer& fielder);
// Whom the play is on, if anybody.
STRunner* TargetRunner();

// Between the halves (Dugout.cpp).
void DockOutProc(FieldPlayer& fielder);
void DockOutToDefenceProc(FieldPlayer& fielder);

}  // namespace Fielding
