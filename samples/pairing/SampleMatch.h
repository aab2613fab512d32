// A real-time match on paper, for the screens before and after one. It needs an account.
#pragma once

#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/battle/GameEndMessages.h"

// The player, at home, against "CPU Marlowe", who is at home in stadium 5 and has won three in a row.
void SetSampleMatch(int stadium = 1);
// The same, when it is over.
void SetSampleResult(const ZezBattle::GameEndResult& result);
void SetSampleResult(const ZezClubBattle::GameEndResult& result);
