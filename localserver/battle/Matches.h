// The opening and the closing of a match's book. Each is a part of the caller's transaction.
#pragma once

#include "localserver/battle/Competition.h"

namespace LocalServer {

// `opponent` is another account, a rival, or 0 for a rival that is yet to be chosen.
Ref<MatchBook> OpenMatch(Call& call, BattleMode mode, int64_t opponent);

// By its score. It deletes the book, and leaves each person's GameEnd in their Seat.
void SettleMatch(Server& server, const MatchBook& book);
// The account's unfinished match, if it has one, is lost; for both, if the other has left too.
void GiveUpMatch(Call& call);
// The same, once nobody has played it for MatchPlayTime.
void GiveUpLapsedMatch(Call& call);

// The client is being told the whole account, and so needs no news of its last match.
void CatchUpWithMatches(Call& call);

TimeSpan MatchPlayTime();

}  // namespace LocalServer
