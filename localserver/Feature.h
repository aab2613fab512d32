// What a feature's source file includes. See README.md.
//
//   void ChangeCountry(Call& call, const CountryChangeReq& request, CountryChangeRes& answer) { ... }
//   SERVE(ChangeCountry)
#pragma once

#include <functional>

#include "engine/base/UniqueName.h"
#include "localserver/Server.h"
#include "protocol/core/ItemEnums.h"

namespace LocalServer {

// Handlers name many messages and records, and nothing else here has their names.
using namespace Zez;
using namespace ZezGame;

// One request, while it is being answered.
struct Call {
  // Takes the price from the account's wallet, or refuses with `lacking`. A price in no currency of the wallet is
  // refused too.
  void Spend(PriceType type, int32_t price, Result lacking) const;

  Server& server;
  DateTime now;          // UTC
  Ref<Account> account;  // The session's. Absent for the kinds that travel before a sign-in.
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
