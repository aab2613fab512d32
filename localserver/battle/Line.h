// One client's connection to the battle server.
#pragma once

#include "localserver/battle/Competition.h"
#include "net/battle/TcpClient.h"

namespace LocalServer {

class BattleServer;
class LiveMatch;

class Line : public G::Network::TcpClient {
 public:
  Line(BattleServer& server, TimeSpan now) : heardAt(now), since(now), server(server) {}

  // A key that nobody can guess.
  static std::string NewKey();

  bool IsOpen() const { return State == G::Network::TcpState::Connected; }
  void Say(const Ref<BattleMessage>& message);
  void SayEnd(const Seat& seat);
  // Says why, and closes.
  void Drop(Result reason);

  int64_t suid = 0;  // 0 until it has signed in.
  BattleMode mode = BattleMode::Crestmark;
  bool isWaiting = false;  // For an opponent.
  Weak<LiveMatch> match;
  TimeSpan heardAt, since;  // By the battle server's time.

 private:
  bool OnProcess(ByteView payload, KeyIndex decipheredBy) override;
  KeyIndex Slot() const;

  BattleServer& server;
};

// A message with one member set.
template <class Message, class Member, class Value>
Ref<Message> Saying(Member member, Value value) {
  const auto message = New<Message>();
  *message.*member = std::move(value);
  return message;
}

template <class Message>
Ref<Message> About(int64_t suid) {
  return Saying<Message>(&Message::Suid, suid);
}

}  // namespace LocalServer
