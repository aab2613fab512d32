// A test of anything behind the title: signed in on the local server, on the home page, with the account loaded by the
// game's own code. Samples stand on the same ground (Stage::StartInLobby).
//
//   class ShopTest : public LobbyTest {};         the Otters, just founded
//   class TeamTest : public RichLobbyTest {};     with plenty of everything
#pragma once

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Store.h"
#include "localserver/Feature.h"
#include "model/account/UserData.h"
#include "samples/Stage.h"
#include "tests/support/ClientTest.h"
#include "tests/support/LocalServerTest.h"

extern template class WithLocalServer<ClientTest>;

class LobbyTest : public WithLocalServer<ClientTest> {
 protected:
  explicit LobbyTest(Stage::Account account = Stage::Account::New, Stage::Arrival arrival = Stage::Arrival::Quiet);
  ~LobbyTest() override;

  static UserData& User() { return *UserData::Instance(); }
  static LobbyController& Lobby() { return *LobbyController::Instance(); }

  // Changes the account on the server by its rules. The client knows nothing of it until it asks:
  //   OnServer([](LocalServer::Call& call) { Grant(call, {LocalServer::Gold(500)}); });
  void OnServer(const std::function<void(LocalServer::Call&)>& change);

  // Until the wait indicator has gone, and what the answer opens has popped in.
  void Settle();

  // A tap whose answer, and what that opens, is awaited.
  void Tap(const Player::Target& target);
  void TapText(std::string_view text);
  // The yes to a question. The answer changes what lies below, and until it comes, that stays dark.
  void Agree(const Player::Target& target);

  // The nth object of that name in the top popup, in the order of its layout.
  static Ref<SceneObject> Nth(std::string_view name, int n);

  // Moves the clock on. The home page asks for what has run out, and a new day's gift is taken and closed unread.
  void LetPass(TimeSpan time);

  // Quits, and comes back into the lobby. Only the phone's files, the server's accounts and the time of day last:
  // keep no Ref across it.
  void RestartGame(Stage::Arrival arrival = Stage::Arrival::Quiet);

 private:
  void Enter(Stage::Account account, Stage::Arrival arrival);
};

class RichLobbyTest : public LobbyTest {
 protected:
  RichLobbyTest() : LobbyTest(Stage::Account::Rich) {}
};
