#pragma once

namespace ZezBattle {
struct GameEndResult;
}

// Tells the phone's services and the game server of a league match, after the account has taken its result.
void ReportLeagueResult(const ZezBattle::GameEndResult& result);
