// The team of a club in its league. Each member offers one card for each position, and one of these can play; where
// nobody's does, a stand-in does, whose Suid is 0.
#pragma once

#include "localserver/features/club/Club.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/records/Team.h"

namespace LocalServer {

// A part of its Club.
struct LeagueRoster {
  static constexpr char KeptAs[] = "LeagueRoster";

  Ref<ConfrontationTeam> Team;  // The line-up that was chosen, or the team that has taken the field.
  int32_t LockedIn = -1;        // The number of that team's week.
  Text LastEditor;              // Empty while nobody has chosen: the best play then.
  int32_t UniformId{};
  List<int64_t> LeftOut;  // The members whom the last editor knew of, and gave no place.
  FIELDS(Team, LockedIn, LastEditor, UniformId, LeftOut)
};

// As an account's phone has it. It comes back whenever the editor closes, and chooses nothing if it is unchanged.
struct ToldLineUp {
  static constexpr char KeptAs[] = "ToldLineUp";

  Ref<ConfrontationDeck> Deck;
  List<int64_t> Mates;  // Of the club, at that time.
  FIELDS(Deck, Mates)
};

Ref<LeagueRoster> LeagueRosterOf(Call& call, const Club& club);

// On roster day with all that is on offer, and from then on as it has taken the field.
Ref<ConfrontationTeam> LeagueTeamOf(Call& call, Club& club);
// The same, for the account's phone.
Ref<ConfrontationTeam> TellLeagueTeam(Call& call, Club& club);
// False for a line-up that breaks a rule. Nothing changes then.
[[nodiscard]] bool ChooseLeagueLineUp(Call& call, Club& club, const Ref<ConfrontationDeck>& wanted);

// Of another club's members, about as good as that team.
Ref<ConfrontationTeam> OpponentsFor(Call& call, const ConfrontationTeam& team, const Club& club);

}  // namespace LocalServer
