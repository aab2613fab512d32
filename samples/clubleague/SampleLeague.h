// A week of the club league on the local server, for samples and tests to start from.
#pragma once

#include <string>

#include "engine/base/Ref.h"

class ConfrontationUI;

namespace LocalServer {
class Server;
}

// Takes the clock to next week's league: Monday, the day of the roster, is 0.
void GoToLeagueDay(int day, int hour = 12, int minute = 0);

// Makes the account a member of the sample club, for which it has won some games by then. The client must be in the
// lobby:  PlaySampleLeague(server); Common::EnterClub(ClubEntry::Confrontation);
void PlaySampleLeague(LocalServer::Server& server);

// Founds a club for the account, and looks for a match of its league. The client must be in the lobby, on a match day.
void SearchForANewClub(LocalServer::Server& server, const std::string& name);

// Starts the client on that day. The page stands alone, for popups that are opened from it.
Ref<ConfrontationUI> OpenLeaguePage(int day);
