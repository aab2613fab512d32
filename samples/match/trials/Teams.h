// The sides that trials are played with.
#pragma once

#include "samples/match/trials/Trial.h"

// Bonus points bring each card to those ratings, and every pitcher is rested.
void RateCards(BattleTeamData& team, const Trial::Cards& cards);
// Any cards of the game at any level, with any skills, and pitchers who are more or less tired.
void DrawCards(BattleTeamData& team, Random& lot);
