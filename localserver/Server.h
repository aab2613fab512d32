// The gate, the game server and the file server of this machine, behind one port, and the battle server behind the
// next. It lives in the current App: that App's network carries it, its clock times it, its files hold the accounts and
// its tables give the prices.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/text/TextManager.h"
#include "engine/scene/App.h"
#include "engine/transport/Http.h"
#include "localserver/Accounts.h"
#include "localserver/Faults.h"
#include "localserver/Post.h"
#include "localserver/ServerClock.h"
#include "localserver/Sessions.h"

class HttpCall;
class Listener;

namespace ZezGame {
struct AliveRes;
}

namespace LocalServer {

class BattleServer;
struct Call;
using Handler = std::function<void(Call&, const ZezGame::Protocol&, ZezGame::ProtocolRes&)>;

template <class Req, class Function>
Handler Erased(Function handler) {
  return [handler](Call& call, const ZezGame::Protocol& request, ZezGame::ProtocolRes& answer) {
    handler(call, static_cast<const Req&>(request), static_cast<typename Req::Answer&>(answer));
  };
}

class Server : public Object {
 public:
  static constexpr char GamePath[] = "/Game", FilesPath[] = "/Files/";

  // It runs as long as the Ref is kept. Port 0 takes a free one; one that is taken throws, and so does a data folder
  // that another server is using.
  [[nodiscard]] static Ref<Server> Start(int port = 0, const std::string& address = "127.0.0.1");

  // On the address where it listens. An answer names `call.origin` instead, which its caller is sure to reach.
  std::string GateUrl() const { return UrlOf("/Gate"); }
  std::string GameUrl() const { return UrlOf(GamePath); }
  std::string FilesUrl() const { return UrlOf(FilesPath); }
  std::string UrlOf(std::string_view path) const;

  // In UTC. Nothing here reads another clock.
  DateTime Now() { return clock.Now(); }

  // Tells of a full disk, or of accounts that are damaged on it, where codes are mailed: once, until that is over.
  void WatchDisk();

  // For tests: answers a kind in place of its feature. The function is written like any handler.
  template <class Req, class Function>
  void Instead(Function handler) {
    standIns[Req::MessageKind] = Erased<Req>(handler);
  }
  // Null when the kind gets the plain answer.
  const Handler* HandlerFor(ZezGame::ProtocolId kind) const;

  const Ref<Archive> archive = New<Archive>();
  Accounts accounts{*archive};
  Sessions sessions;
  ServerClock clock{*archive, accounts};
  Post post{clock};
  Faults faults;
  Ref<BattleServer> battle;

  uintmax_t roomToSave = 1 << 20;  // Much more than any step writes.

  std::map<std::string, Bytes> files;  // Offered below FilesUrl(), by their paths.
  // The banner that keep-alives are told, if any, in the language of that name.
  std::function<Ref<ZezGame::AliveRes>(const Text& language)> notice;

  // For tests: gives what goes out to a signed-in client in place of an answer.
  std::function<Ref<ZezGame::ProtocolRes>(const Ref<ZezGame::ProtocolRes>&)> forge;

  // Every request that could be read, resends too, before any fault strikes.
  Event<const ZezGame::ProtocolReq&> heard;

 private:
  struct Letter {
    uint8_t level;
    Ref<Session> session;
    ZezGame::ProtocolReq envelope;
    ZezGame::ProtocolId kind;
    std::string sender, origin;
  };

  void OnCall(Ref<HttpCall> call);
  void OnPost(const Ref<HttpCall>& call, bool atGate);
  Letter Open(ByteView body, bool atGate) const;
  Bytes AnswerTo(const Letter& letter, const Fault& fault);
  Bytes AnswerOnce(const Letter& letter);
  Bytes AnswerStranger(const Letter& letter);
  Ref<ZezGame::ProtocolRes> CarryOut(const Letter& letter);
  Bytes Muddle(ZezGame::ProtocolId kind, Bytes answer, Trouble trouble);
  void Deliver(const Ref<HttpCall>& call, const Fault& fault, const std::function<HttpResponse()>& respond);

  std::string host;
  Ref<Listener> listener;
  std::optional<Vastel::StringTag> diskTrouble;
  std::map<ZezGame::ProtocolId, Handler> standIns;

  // For the faults that give an old answer.
  std::map<ZezGame::ProtocolId, Bytes> lastAnswerTo;
  Bytes lastAnswer;
  bool repeatsLastAnswer = false;
};

}  // namespace LocalServer
