// A card's overall rating: its five stats, weighted. Screens show it with the fraction dropped; a team's is the mean of
// its cards' with their fractions.
#pragma once

#include "protocol/records/PlayerStatus.h"

namespace QuintaroTable {
struct Batter;
struct BotStatus;
struct Pitcher;
}  // namespace QuintaroTable

float RatingOf(const Zez::BatterStatus& stats);
float RatingOf(const Zez::PitcherStatus& stats);

// Of a level alone, without bonus stats and clothes.
float RatingOf(const QuintaroTable::Batter& level);
float RatingOf(const QuintaroTable::Pitcher& level);
// Of a batter on that rung.
float RatingOf(const QuintaroTable::BotStatus& rung);
