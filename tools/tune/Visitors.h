// Matches of the clubs' co-op event, set up as its page does.
#pragma once

#include <functional>
#include <vector>

#include "protocol/core/PlayerEnums.h"

namespace LocalServer {
struct Call;
}

struct Visit {
  int team = 0;
  HomeAway mySide{};
  int rating = 0;  // Of a league opponent of the player's class.
  std::function<void()> prepare;
};

// One against each visiting team on either side, so many weeks from now. It founds a club for the account.
std::vector<Visit> AllVisits(LocalServer::Call& call, int weeksAhead);
