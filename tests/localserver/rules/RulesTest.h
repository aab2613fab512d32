// Stands where a handler does: with a call of a signed-in account, whose draws are the same at each run.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Chance.h"
#include "protocol/player/LobbyMessages.h"
#include "tables/Positions.h"
#include "tests/localserver/Caller.h"

class RulesTest : public SignedInTest {
 protected:
  RulesTest() { Kept<LocalServer::Luck>()->Seed = 1; }

  template <class T>
  Ref<T> Kept() {
    return call.account->Kept<T>();
  }

  // OK when there is none. Nothing is undone.
  static Result RefusalOf(const std::function<void()>& step) {
    try {
      step();
    } catch (const LocalServer::Refusal& refusal) {
      return refusal.result;
    }
    return Result::OK;
  }

  // As the handler of a real request.
  Result Serve(std::function<void(LocalServer::Call&)> handler) {
    server->Instead<LobbyEnterReq>(
        [=](LocalServer::Call& served, const LobbyEnterReq&, LobbyEnterRes&) { handler(served); });
    return phone.ResultOf(LobbyEnterReq());
  }

  LocalServer::Call call{*server, app.clock.utc, MyAccount()};
};
