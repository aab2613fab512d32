// What stands between several buttons and the place that they lead to.
#pragma once

#include "engine/scene/Sequence.h"

enum class E_RANKINGTAP : int32_t;

enum class ClubEntry {
  Front,         // The club's first tab. Who has no club is offered one.
  Confrontation  // Back from a club match. Without a club nothing opens.
};

namespace Common {

// Asks the server which club the player is in now, and opens it. Nothing happens while the clubs are locked.
void EnterClub(ClubEntry entry = ClubEntry::Front);

// Opens the day's free rewards while any is left, fetched anew if yesterday's were for another class.
void EnterAdverts();

// Once, after a few games, the video about power swings takes the place of a tap that leads to a match. True if it has.
bool ShowPowerVideoIfDue();

// Whether the next starter is rested. If not, a popup offers to restore the stamina. Also outside the lobby.
bool GamePlayAbleCheck();

// Fetches the three rankings anew and opens them on that tab. It ends with the first request that fails.
Sequence Co_EnterRankings(E_RANKINGTAP tab = {});

}  // namespace Common
