// A battle server of the tests' own, with an opponent who pitches down the middle and swings as he is told. It keeps no
// books: a summary comes back as it was sent. Whatever it says passes `tamper`.
#pragma once

#include "engine/transport/Listener.h"
#include "net/battle/TcpClient.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "tests/support/LobbyTest.h"

class ScriptedBattle : public G::Network::TcpClient {
 public:
  using Message = Ref<ZezBattle::Protocol>;
  static constexpr int64_t Opponent = 77;

  // The game server sends the signed-in player here. Both sides have the player's team.
  static Ref<ScriptedBattle> Behind(LocalServer::Server& server);

  // A message with one member set:  Made<TryLeaveA>(&TryLeaveA::IsOk, true)
  template <class Kind, class Member, class Value>
  static Ref<Kind> Made(Member member, Value value) {
    const auto message = New<Kind>();
    *message.*member = std::move(value);
    return message;
  }
  void Say(const Message& message);
  void SayAsItIs(const Message& message) { SayBytes(ZezBattle::Messages.Pack(message)); }
  void SayBytes(ByteView payload);
  Ref<ZezBattle::GameEnd> End() const;
  int TimesHeard(ZezBattle::ProtocolId kind) const;

  Ref<ZezBattle::BattleMatch> terms;  // The player is the away side.
  Ref<ZezBattle::ReconnectGameStart> saved;
  bool pairs = true;
  int rejoins = 0;  // How often the title will be told of an unfinished match.
  bool endsWithThisTurn = false;
  Ref<ZezBattle::HittingDataA> swing;  // The opponent's, at every pitch.

  // False keeps the message back.
  std::function<bool(const Message&)> tamper = [](const Message&) { return true; };
  std::vector<std::pair<ZezBattle::ProtocolId, KeyIndex>> heard;
  Ref<ZezBattle::BattleTurnInfo> lastSummary;
  Ref<Socket> wire;

 private:
  void OnCaller(Ref<Socket> caller);
  bool OnProcess(ByteView payload, KeyIndex slot) override;
  void Welcome();
  void PlayAlong(const Message& message);
  template <class Answer>
  void CloseTurn(const Ref<ZezBattle::BattleTurnInfo>& summary);

  Ref<Listener> door;
  int64_t player = 0;
  bool isRejoining = false;
};

// In the lobby, before such a server.
class ScriptedBattleTest : public LobbyTest {
 protected:
  ScriptedBattleTest() { Prepare(); }

  void Prepare();
  static void Search();
  // Up to the first turn that is open.
  void EnterMatch();
  // The game comes to the title, which is told of an unfinished match.
  void StartRejoin();
  // As a player who answers every box.
  void ExpectToGetHome(float seconds = 120);
  [[nodiscard]] bool Await(const std::function<bool()>& done, float seconds = 60);
  void Wait(float seconds) {
    (void)Await([] { return false; }, seconds);
  }
  static int Boxes();

  Ref<ScriptedBattle> battle;
};
