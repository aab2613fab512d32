// What league matches have paid since the player last left the result screen. Rematches add up.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Map.h"

namespace LocalServer {

struct Winnings {
  static constexpr char KeptAs[] = "Winnings";

  Map<int32_t, int32_t> XpByCard;
  int32_t WinGold{};     // Of the last win,
  int32_t DefeatGold{};  // and of the games after it.
  int32_t Tickets{};
  int32_t OfferedGold{};             // What an advert would add, once the rest has been told.
  int32_t PassGold{};                // What the premium pass has added,
  int32_t EventGold{}, EventGems{};  // and what a reward event has.
  FIELDS(XpByCard, WinGold, DefeatGold, Tickets, OfferedGold, PassGold, EventGold, EventGems)
};

}  // namespace LocalServer
