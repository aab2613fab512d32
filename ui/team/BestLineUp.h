// The strongest line-up that a team can field today: of the cards that it owns and has at home.
#pragma once

#include <array>
#include <optional>

class UserTeamData;

// Both by basic id, as LobbyController sends them. Absent if a place would stay empty.
struct BatterLineUp {
  std::array<int, 9> order, defence;
};
std::optional<BatterLineUp> BestBatters(const UserTeamData& team);

struct PitcherLineUp {
  std::array<int, 3> start, relay;
};
std::optional<PitcherLineUp> BestPitchers(const UserTeamData& team);
