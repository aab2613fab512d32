// What a feature's source file includes. See README.md.
//
//   void ChangeCountry(Call& call, const CountryChangeReq& request, CountryChangeRes& answer) { ... }
//   SERVE(ChangeCountry)
#pragma once

#include <functional>

#include "engine/base/UniqueName.h"
#include "localserver/Server.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/TableManager.h"

namespace Zez {
struct Player;
}

namespace LocalServer {

// Handlers name many messages and records, and nothing else here has their names.
using namespace Zez;
using namespace ZezGame;
// The tables and the tests have others of these names.
using Zez::Player;
using Zez::PositionType;
using Zez::Rarity;

// One request, while it is being answered.
struct Call {
  // What the handler of another request answers, as a part of this one. Its refusal is this one's.
  template <class Req>
  Ref<typename Req::Answer> Ask(const Req& request = {}) {
    return Answer(Req::MessageKind, request).template As<typename Req::Answer>();
  }

  // For what this request does to another account, whose periods are closed first.
  Call For(Ref<Account> other) const;

  // The server's two calls. Only the kinds of play close periods; those that concern the account itself do not.
  void CatchUp(ProtocolId kind);
  Ref<ProtocolRes> Answer(ProtocolId kind, const Protocol& request);

  Server& server;
  DateTime now;          // UTC
  Ref<Account> account;  // The session's. Absent for the kinds that travel before a sign-in.
  std::string origin;    // This server as the caller reaches it: "http://192.168.0.7:8400".
};

struct Refusal {
  Zez::Result result;
  bool asError = false;
};

// Ends the handler. All that it has changed of the accounts is undone, and the answer carries only the result.
[[noreturn]] inline void Refuse(Result result) { throw Refusal{result}; }
// The same with an ErrorRes, for the few kinds whose own result the client does not read.
[[noreturn]] inline void RefuseWithError(Result result) { throw Refusal{result, true}; }

// Before main, through SERVE and SERVE_PAGES. A kind may have one handler.
void Register(ProtocolId kind, Handler handler);
// Null when nobody has written one.
const Handler* HandlerOf(ProtocolId kind);

template <class Req>
void Register(void (*handler)(Call&, const Req&, typename Req::Answer&)) {
  Register(Req::MessageKind, Erased<Req>(handler));
}

template <class... Handlers>
bool RegisterAll(Handlers... handlers) {
  (Register(handlers), ...);
  return true;
}

// Answers a GET. It is given what follows its folder in the address, without the query.
using PageMaker = HttpResponse (*)(Server& server, std::string_view name);
bool RegisterPages(std::string folder, PageMaker maker);
HttpResponse PageAt(Server& server, std::string_view path);

}  // namespace LocalServer

#define SERVE(...) AT_START(::LocalServer::RegisterAll(__VA_ARGS__))
#define SERVE_PAGES(folder, maker) AT_START(::LocalServer::RegisterPages(folder, maker))
