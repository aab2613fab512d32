// The scrapbook some way on, for samples and tests.
#pragma once

namespace LocalServer {
class Server;
}

namespace Stage {

// Clears its stages up to that one on the server, with two or three stars each, and tells the client. It costs no
// ticket.
void ClearStages(LocalServer::Server& server, int last);
// Spends a ticket, and enters the match up to its first turn.
void EnterStage(LocalServer::Server& server, int id);

}  // namespace Stage
