// The front of a battle connection: it connects, signs in, has what arrives handled once a frame, and watches the line.
// Whatever fails ends in one box that leads to the title. It stays from scene to scene.
#pragma once

#include "engine/scene/App.h"
#include "engine/scene/Screen.h"
#include "match/link/BattleClient.h"

enum class E_PVPMODE : int32_t;

namespace ZezBattle {
struct AuthA;
struct BattleMatch;
struct MatchTerms;
}  // namespace ZezBattle

namespace ZezGame {
struct GameReconnectRes;
}

class BattleSession : public Screen {
 public:
  // The league's or the clubs'.
  static Ref<BattleSession> Of(E_PVPMODE mode);
  // For the title, however it was come to: what an old connection still brings would meet no account.
  static void DisconnectAll();

  // Asks the game server for a battle server, and connects a new client to it. `failed` hears that there is none.
  virtual void RequestConnection(Action<> failed = {}) = 0;
  // For the title. It enters the match when the battle server has named it.
  void GameReconnect(const ZezGame::GameReconnectRes& battle);
  // From then until the title begins to fade.
  bool IsWaitingAtTheTitle() const;
  void Disconnect();
  void NetworkFailGameTitle(const std::string& text = {});
  // The match could not be loaded, and the loading screen is telling the player.
  void OnNotLoaded();

  // The two watchdogs. The server must be heard again within seconds; and a match, or a wish to leave, must take its
  // next step within minutes, however alive the server is.
  void CheckAlive();
  void ExpectNextStep();
  void OnMatchOver();

  // What a match-making screen does with these two, as a rejoin does. Terms that no match could have are a
  // failure of the connection, and give false.
  void TakeKeys(const ZezBattle::AuthA& keys);
  bool TakeMatch(const ZezBattle::MatchTerms& terms);
  // How well the computer plays. Only the pairing tells it, so the phone keeps it for a rejoin.
  static void TakeDifficulty(const ZezBattle::BattleMatch& match);
  void GoInGame();

  // A screen that listens to the client's Processing follows it to the next one by these two.
  Ref<ZezBattle::BattleClient> tcpClient;
  Action<> resetOnProcess, addOnProcess;

  static inline PerApp<int> failedRejoins;  // And failed loadings, since a turn was last played.
  bool networkfailPopup = false;            // This attempt has failed, and the player has been told.
  TimeSpan lastHeartbeat;                   // In real time.
  bool gameOut = false;                     // The server has let the player go, so a closed line is no failure.

 protected:
  explicit BattleSession(E_PVPMODE mode) : mode(mode) {}
  virtual Ref<ZezBattle::BattleClient> MakeClient() = 0;
  void BattleConnect(const std::string& host, int port, const std::string& key);

 private:
  void OnCreate() override;
  void OnFrame() override { tcpClient->Process(); }
  void OnPause(bool paused) override;
  void OnQuit() override { Disconnect(); }

  void ReplaceClient();
  Sequence Connect(std::string host, int port, std::string key);
  Sequence CheckAliveDisconnect();
  Sequence CheckStandstill();
  void SendAuthQ();
  void OnProcess(Ref<ZezBattle::Protocol> message);
  void ReconnectOnProcess(Ref<ZezBattle::Protocol> message);

  const E_PVPMODE mode;
  bool isInMatch = false;  // From the pairing, or the start of a rejoin, to the result. Nobody is let go meanwhile.
  Running connection, aliveSequence, standstill;
};
