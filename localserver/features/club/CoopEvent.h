// The clubs' co-op event, as the rest of the server sees it.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

struct Club;

// By mail, what the player's club has finished since the last time.
void PayForCoopPhases(Call& call);

// Of an event that has ended, for the account.
bool HasCoopReward(Call& call);
bool HasAllCoopTickets(Call& call);

// Of who is about to leave the club, and will not be told of it any more: by mail.
void PayOffCoop(Call& call, const Club& club);

// What a member has won for the club in this week goes with them.
void LeaveCoopEvent(Call& call, const Club& club, int64_t suid);

}  // namespace LocalServer
