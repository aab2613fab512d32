// A club on the local server, for samples and tests to start from.
#pragma once

#include "protocol/core/ClubEnums.h"

namespace LocalServer {
class Server;
}

// Makes the account a member of "Owls Nest", with sixteen rivals and one who applies, and tells the client, which must
// be in the lobby. The player has the trophies that clubs ask for.
void JoinSampleClub(LocalServer::Server& server, Zez::ClubPositionType position = Zez::ClubPositionType::Master);
