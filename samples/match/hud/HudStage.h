// What the samples of the HUD stand on.
#pragma once

#include "samples/match/MatchStage.h"

// With men on first and third, and skills on the user's cards.
void EnterWithRunners(Stage::MatchSetUp setUp = {});
// Lets the match run that long, and stops its clock.
void HoldAfter(float seconds);
