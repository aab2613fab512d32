// What a sample of a screen stands on.
#pragma once

#include <functional>

#include "core/ui/UIManager.h"

namespace LocalServer {
class Server;
struct Call;
}  // namespace LocalServer

namespace Stage {

// Starts the client as the title would, with packs and tables.
void StartClient();
// The same in front of a ballpark:
//   SAMPLE(MailPopup) { Stage::Start(); Open<MailPopup>()->Set(...); }
UIManager& Start();

enum class Account {
  AsItIs,   // What the phone has; on a new one, a player who has not founded a team.
  New,      // The Otters are founded, and their key player is chosen.
  Rich,     // The same, with plenty of everything (Accounts.h).
  Veteran,  // The same, with every mode open and something waiting in each.
  Regular   // As a player has it after three weeks.
};

enum class Arrival {
  Quiet,      // No popup is open or to come. The day's gifts are taken, and a daily pick is still to be made.
  AtTheDoor,  // The lobby has faded in, and the news are still to be played.
};

// For a screen that needs the account or the server. It starts the client and a server in memory, and then EnterLobby:
//   SAMPLE(MailBoxListPop) { Stage::StartInLobby(); Open<MailBoxListPop>(); }
LocalServer::Server& StartInLobby(Account account = Account::Rich, Arrival arrival = Arrival::Quiet);

// Takes a started client into the lobby without the title's waits: signs in as the phone's guest, and loads the
// start-up data. Who has no team arrives on the tutorial's first page, and who has no key player always at the door. It
// runs the App's frames. Tests have it as LobbyTest.
void EnterLobby(LocalServer::Server& server, Account account, Arrival arrival);

// Does nothing to one AsItIs, or to one that has its team.
void Prepare(LocalServer::Server& server, int64_t suid, Account account);

// Changes the player's account on the server by its rules. The client knows nothing of it until it is told.
void OnServer(LocalServer::Server& server, const std::function<void(LocalServer::Call&)>& change);

// A layout alone on a canvas, with the tables that its texts come from.
void OpenLayout(const std::string& name);

// Whether a scene has models but no camera, as a stadium has. Such a one is seen from high behind the plate.
bool IsScenery(const std::string& scene);
void OpenScenery(const std::string& scene);

}  // namespace Stage
