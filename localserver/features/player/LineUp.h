// Who plays where, and the records that tell a client of it. An account has one line-up, its deck 0.
#pragma once

#include "localserver/Feature.h"
#include "protocol/records/Team.h"

namespace LocalServer {

// Cards and shifts by their basic ids.
struct LineUp {
  static constexpr char KeptAs[] = "LineUp";

  bool Has(int32_t cardId) const;
  // A batter takes the place of the one who fields that position. A pitcher goes first, and the last one leaves.
  void BringIn(int32_t cardId);

  List<int32_t> BattingOrder;
  List<int32_t> Fielders;  // By PositionType, from C to DH.
  List<int32_t> Starters;
  List<int32_t> Relievers;
  int32_t NextStarter{};  // An index.
  int32_t Captain{};
  List<int32_t> Shifts;  // By slot; 0 for an empty one.
  FIELDS(BattingOrder, Fielders, Starters, Relievers, NextStarter, Captain, Shifts)
};

Ref<Deck> DeckOf(Account& account);
// With every card that the account has.
Ref<Team> TeamOf(Account& account);
// With those who are in the line-up, as a match begins with them.
Ref<BattleTeam> LinedUpTeamOf(Account& account);
// An empty slot is an absent entry.
List<Ref<BasicIdLevel>> ShiftEntries(const List<int32_t>& shifts);

}  // namespace LocalServer
