// A club on the local server, for samples and tests to start from.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/ClubEnums.h"

namespace LocalServer {
class Server;
struct Call;
struct Club;
}  // namespace LocalServer

// Founds "Owls Nest" for the account, with sixteen rivals and one who applies.
Ref<LocalServer::Club> FoundSampleClub(LocalServer::Call& call, Zez::ClubPositionType position);

// Makes the account a member of that club, and tells the client, which must be in the lobby. The player has the
// trophies that clubs ask for.
void JoinSampleClub(LocalServer::Server& server, Zez::ClubPositionType position = Zez::ClubPositionType::Master);
