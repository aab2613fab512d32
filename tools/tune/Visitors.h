// Matches of the clubs' co-op event, set up as its page does.
#pragma once

#include <functional>
#include <vector>

namespace LocalServer {
struct Call;
}

struct Visit {
  int team = 0;
  int rating = 0;  // Of a league opponent of the player's class.
  std::function<void()> prepare;
};

// One against each visiting team, so many weeks from now. It founds a club for the account.
std::vector<Visit> AllVisits(LocalServer::Call& call, int weeksAhead);
