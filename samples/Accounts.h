// Accounts of the local server for samples and tests to start from. Make one after the sign-in and before the client
// loads its data. None has checked in today.
#pragma once

#include "engine/base/Time.h"

namespace LocalServer {
class Server;
struct EventDays;
}  // namespace LocalServer

// As the tutorial leaves it: the team founded, as "Otters" while that name is free, and the first key player chosen.
void SettleAccount(LocalServer::Server& server, int64_t suid);

// The same, with four cards in five at all stages of growth, uniforms and costumes, something of every kind in the
// storage, a full wallet, and a dozen mails of the last four weeks. It has played no game.
void EnrichAccount(LocalServer::Server& server, int64_t suid);

// The same after a hundred league games, and one win below the next class. Every mode is open, the club is its own, the
// trucks are full, one team of cards is back from abroad and another is still there.
void MakeVeteran(LocalServer::Server& server, int64_t suid);

// What half an hour a day makes of an account in three weeks: its line-up trained and its purse nearly empty.
void MakeRegular(LocalServer::Server& server, int64_t suid);

// How far the clock must move on to the next of those days. Nothing on one of them.
TimeSpan TimeToEvent(LocalServer::Server& server, int64_t suid, const LocalServer::EventDays& days);
