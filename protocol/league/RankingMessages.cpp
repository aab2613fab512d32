/*
 * Registers the end check and the standings request of the three rankings, and the request for one
 * country's players.
 */
#include "protocol/league/RankingMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(MyLeagueEndCheckReq, MyLeagueRankGetReq, GlobalRankEndCheckReq, GlobalRankGetReq,
                  NationalRankEndCheckReq, NationalRankGetReq, NationalUserListGetReq)

}  // namespace ZezGame
