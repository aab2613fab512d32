// The clubs' co-op event, as the rest of the server sees it.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

// Of an event that has ended, for the account.
bool HasCoopReward(Call& call);
bool HasAllCoopTickets(Call& call);

}  // namespace LocalServer
