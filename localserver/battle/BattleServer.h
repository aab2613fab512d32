// The battle server's port: it lets in whom the game server has admitted, pairs those who wait, and keeps the matches
// that are being played. See README.md.
#pragma once

#include <map>
#include <vector>

#include "localserver/battle/Line.h"

class Socket;

namespace LocalServer {

// Where a client connects, and with which key. The key opens one connection.
struct Entrance {
  std::string host;
  int port;
  std::string key;
};

class BattleServer : public Object {
 public:
  [[nodiscard]] static Ref<BattleServer> Start(Server& server, const std::string& address, int port);
  explicit BattleServer(Server& server) : server(server) {}

  // The last step of a mode's entry request. An unfinished match is given up.
  Entrance Admit(Call& call, BattleMode mode);
  // To the account's unfinished match, or to the news of its end.
  Entrance Readmit(Call& call);

  bool IsInMatch(int64_t suid, int32_t matchId) const;
  int Port() const;

  // For its lines and matches. False closes the line.
  bool SignIn(Line& line, ByteView payload);
  void Hear(Line& line, const Ref<BattleMessage>& message);
  // For the account, with its periods closed. It needs a transaction.
  Call CallOf(int64_t suid) const;
  bool HavePassed(float seconds, TimeSpan since) const { return time - since >= Clock::Span(seconds); }

  Server& server;
  TimeSpan time;  // Real time, but for the stalls of this process: nobody is silent because nobody listened.

 private:
  struct Ticket {
    std::string key;
    BattleMode mode;
    bool isForRejoining;
    Ref<Session> session;
  };

  Entrance Issue(Call& call, BattleMode mode, bool isForRejoining);
  void OnCaller(Ref<Socket> socket);
  bool IsHolderOf(const Ticket& ticket, int64_t suid, const ZezBattle::AuthQ& claim) const;
  void Welcome(Line& line, int64_t suid, const Ticket& ticket);
  void Rejoin(Line& line);
  void Tick();
  void DropTheSilent();
  void Pair();
  Ref<Line> OpponentFor(const Line& line) const;
  void Open(const Ref<Line>& line, const Ref<Line>& opponent);

  std::string address;
  Ref<Listener> listener;
  std::map<int64_t, Ticket> tickets;  // By suid.
  std::vector<Ref<Line>> lines;       // The oldest first.
  std::vector<Ref<LiveMatch>> matches;
};

}  // namespace LocalServer
