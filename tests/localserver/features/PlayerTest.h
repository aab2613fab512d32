// A signed-in account that has been loaded once, and so has what a new one gets.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "localserver/features/economy/Events.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Grant.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/player/UserDataMessages.h"
#include "samples/Accounts.h"
#include "tests/localserver/Caller.h"

class NewPlayerTest : public SignedInTest {
 protected:
  NewPlayerTest() { Load(); }

  Ref<UserDataLoadRes> Load() { return phone.Ask(UserDataLoadReq()); }

  // What is still there afterwards came from the disk.
  void Restart() {
    RestartServer();
    phone.SignIn();
  }

  void DaysPass(int days) { app.clock.utc += TimeSpan::FromDays(days); }
  void Await(const LocalServer::EventDays& days) { app.clock.utc += TimeToEvent(*server, phone.suid, days); }

  void Give(const List<LocalServer::Prize>& prizes) {
    Behind([&](LocalServer::Call& call) { Grant(call, prizes); });
  }
  void Post(const List<LocalServer::Prize>& prizes) {
    Behind([&](LocalServer::Call& call) { GrantByMail(call, MailTitle::Gift, prizes); });
  }

  // As far as what it opens: it pays nothing.
  void WinALeagueGame() { ++MyAccount()->Kept<LocalServer::LeagueStanding>()->Record->Win; }

  void Behind(const std::function<void(LocalServer::Call&)>& change) {
    LocalServer::Transaction step(*server->archive);
    LocalServer::Call call{*server, app.clock.utc, MyAccount()};
    change(call);
    step.Commit();
  }
};

// With the team "Otters" in uniform 3, and its key player 100051.
class SettledPlayerTest : public NewPlayerTest {
 protected:
  SettledPlayerTest() { SettleAccount(*server, phone.suid); }
};
