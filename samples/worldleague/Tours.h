// Seasons abroad on the local server, for samples and tests to start from.
#pragma once

#include "localserver/Feature.h"

// Sends the most advanced cards of the bench to the first team of that league that they suit.
void SendPlayersAbroad(LocalServer::Call& call, int32_t leagueId);
// As if that season had begun so much earlier.
void PlayAbroad(LocalServer::Call& call, int32_t leagueId, TimeSpan time);
// Opens that many classes, and tells the client of everything abroad. Where it stands then is what the screens ask for.
void OpenWorldLeagues(LocalServer::Call& call, int classId);
