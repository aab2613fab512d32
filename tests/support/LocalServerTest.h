// A test with the local server in its App: in memory, under the virtual clock.
//
//   class ShopTest : public LocalServerTest {};                 the tables are loaded
//   class TitleTest : public WithLocalServer<ClientTest> {};    on any other fixture that has an App
//
// Point the client at server->GateUrl() or server->GameUrl(). Another App reaches the server after
// Network::Current().Use(carrier); one that is given this App's LocalFiles::memory can start a server of its own on the
// same accounts.
#pragma once

#include "engine/transport/MemoryCarrier.h"
#include "engine/transport/Network.h"
#include "localserver/Server.h"
#include "tests/support/GameTest.h"

template <class Fixture>
class WithLocalServer : public Fixture {
 protected:
  using Fault = LocalServer::Fault;
  using Trouble = LocalServer::Trouble;

  WithLocalServer() {
    Network::Current().Use(carrier);
    RestartServer();
  }

  // At the same address. Accounts stay; sessions, keys, codes and faults are gone.
  void RestartServer() {
    server = nullptr;
    server = LocalServer::Server::Start(Port);
    server->heard.Add({Nobody, [this](const ZezGame::ProtocolReq& request) { requests.push_back(request); }});
    server->post.delivered.Add({Nobody, [this](const LocalServer::Mail& mail) { mails.push_back(mail); }});
  }

  // Resends count.
  int TimesHeard(ZezGame::ProtocolId kind) const {
    return std::ranges::count(requests, kind, [](const auto& request) { return request.Protocol->ProtocolId; });
  }

  static constexpr int Port = 8400;
  const std::shared_ptr<MemoryCarrier> carrier = std::make_shared<MemoryCarrier>();
  Ref<LocalServer::Server> server;
  std::vector<ZezGame::ProtocolReq> requests;  // All that the server has heard.
  std::vector<LocalServer::Mail> mails;
};

using LocalServerTest = WithLocalServer<GameTest>;
