// A started client that has shaken hands with a scripted game server.
#pragma once

#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Format.h"
#include "net/web/WebClient.h"
#include "protocol/account/SessionMessages.h"
#include "tests/net/ScriptedServer.h"
#include "tests/support/ClientTest.h"

class SessionTest : public ClientTest {
 protected:
  SessionTest() {
    Quintaro2WebClient::SetUrl(server.url);
    server.Will(ScriptedServer::GoodHandshake());
    Web().RequestHandshake2({1, 0, 0, 0}, "English", {});
    Settle();
    server.asked.clear();
  }

  // Without the keep-alive that a real sign-in starts.
  void OpenSession() {
    server.Will(ScriptedServer::SignedIn("id"));
    Web().Request(New<ZezGame::AuthReq>());
    Settle();
    server.asked.clear();
  }

  static Vastel::WebClient& Web() { return *Vastel::WebClient::GetInstance(); }
  void Settle() { RunFrames(30); }

  // A callback that notes its name and its arguments.
  auto Teller(std::string name) {
    return [this, name](auto... values) {
      told.push_back(name);
      ((told.back() += Format(" {0}", values)), ...);
    };
  }

  ScriptedServer server;
  std::vector<std::string> told;
};
