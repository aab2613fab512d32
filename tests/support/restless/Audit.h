// Holds the client's wallet, cards and line-ups against what the server would send at a fresh sign-in.
#pragma once

#include <string>
#include <vector>

#include "localserver/Server.h"
#include "net/web/ProtoWebClient.h"

class Audit : public Object {
 public:
  static Ref<Audit> Of(const Ref<LocalServer::Server>& server);

  // A line for each. None while the client cannot know better: a request is under way or, since the account was loaded,
  // one has been given up or got an answer that was not its own.
  std::vector<std::string> Differences() const;
  // Whatever it can know.
  static std::vector<std::string> DifferencesFrom(LocalServer::Server& server);

 private:
  void OnHeard(const ZezGame::ProtocolReq& request);
  void OnAnswer(Ref<Vastel::ReqAndRes> exchange);
  bool CanClientKnow() const;

  Weak<LocalServer::Server> server;
  Weak<Vastel::ProtoWebClient> client;
  size_t faultsBeforeLoad = 0;
  bool givenUp = false;
};
