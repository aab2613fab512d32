/*
 * Registers the world league requests, from listing the leagues through dispatch to completion.
 * Only requests are listed, as each one's base names its response.
 */
#include "protocol/league/WorldLeagueMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(WorldLeagueInfoGetReq, WorldLeagueDetailInfoGetReq, WorldLeagueRefreshGetReq, WorldLeagueDispatchReq,
                  WorldLeagueDispatchAdReq, WorldLeagueDispatchCancelReq, WorldLeagueProcessingReq,
                  WorldLeagueImmediateCommitReq, WorldLeagueCompleteReq)

}  // namespace ZezGame
