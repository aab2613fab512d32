// A battle client of the barest kind, with frames of its own making. It says what the test says, or plays by itself a
// game in which every pitch is an out or a run.
#pragma once

#include "engine/base/Records.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/records/Session.h"
#include "tests/localserver/features/PlayerTest.h"

namespace Scripted {

using namespace ZezBattle;
using Said = Ref<ZezBattle::Protocol>;

class Peer : public Object {
 public:
  // With a settled account of its own.
  static Ref<Peer> Make(LocalServer::Server& server);
  explicit Peer(std::string url) : phone(std::move(url)) {}

  // Each ends with its AuthQ on the way.
  void Enter();
  // As a game that starts: signs in, loads, and asks. False when there is nothing to rejoin.
  bool StartAgain();
  void Dial(const std::string& host, int port, const std::string& key);
  AuthQ Claim() const;

  template <class Message>
  void Say(const Message& message = {}) {
    Send(New<Message>(message));
  }
  void Send(const Said& message);
  Bytes FrameOf(ByteView payload, int slot) const;
  void Hang() { socket->Close(); }
  bool IsConnected() const { return socket && socket->IsOpen(); }

  // The first of its kind, which is then gone from `heard`. Absent if none comes within that time.
  template <class Message>
  Ref<Message> Await(float seconds = 0.2f) {
    for (const TimeSpan limit = Clock::Current().realTime + Clock::Span(seconds);; App::Current().Frame()) {
      const auto found = std::ranges::find_if(heard, [](const Said& said) { return bool(said.As<Message>()); });
      if (found != heard.end()) {
        const Ref<Message> message = found->template As<Message>();
        heard.erase(found);
        return message;
      }
      if (Clock::Current().realTime >= limit) return nullptr;
    }
  }
  // The kinds that have come by now and in the next frames, with blanks between. They are forgotten.
  std::string News();

  bool Fields() const { return (side == HomeAway::Home) == (situation.RotationCount % 2 == 0); }
  // The situation, as this side would tell it.
  Ref<BattleTurnInfo> Summary() const;
  static PitchingStartQ Fastball();

  Caller phone;
  Ref<Socket> socket;
  std::vector<Said> heard;  // Without the heartbeat's answers.
  Ref<AliveInfo> lastAlive;
  std::vector<Ref<GameEndResult>> results;
  std::vector<Ref<ZezClubBattle::GameEndResult>> clubResults;
  HomeAway side = HomeAway::None;
  BattleTurnInfo situation;
  bool hasHeartbeat = true;
  bool playsByItself = false;
  BattleMode mode = BattleMode::Crestmark;
  std::function<bool(const Said&)> meddle;  // Sees what is to be sent, and says whether it goes.

 private:
  enum class Waiting { ForNothing, ToBeReady, ForTheCatch };

  void Beat();
  void OnBytes(ByteView bytes);
  const MessageSet& Set() const { return mode == BattleMode::Club ? ZezClubBattle::Messages : Messages; }
  void Note(const Said& message);
  void Play(const Said& message);
  void EndTurn();

  std::array<std::optional<G::Util::XXTea>, 3> keys;
  Bytes unread;
  bool isAlone = false;
  bool scores = false;
  int balls = 0, strikes = 0;  // With which each batter begins.
  Waiting waiting{};
};

}  // namespace Scripted
