// What the tests of the league's page share.
#pragma once

#include "engine/base/Records.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRecordData.h"
#include "tests/support/LobbyTest.h"

class LeagueTest : public LobbyTest {
 protected:
  using Id = ZezGame::ProtocolId;
  using Page = LobbyController::Page;

  void TurnTo(Page page) {
    Lobby().ChangePage(page);
    RunSeconds(1);
  }
  // Without the help, and filled anew if it is open.
  void OpenThePage() {
    Store::Current().SetInt("CrestmarkRuleTutorial", 1);
    TurnTo(Page::Home);
    TurnTo(Page::Crestmark);
  }
  // The client learns of the change by a restart.
  void OpenThePageAfter(const std::function<void(LocalServer::Call&)>& change) {
    OnServer(change);
    RestartGame();
    OpenThePage();
  }

  void Refuse(Id kind) { server->faults.Add({.trouble = Trouble::BadResult, .kind = kind, .times = 1}); }

  bool IsShown(std::string_view path) const { return player.Find(path)->IsShown(); }
  std::string TextIn(std::string_view label) const { return player.Find<Label>(label)->text; }
  static int64_t OwnGold() { return User().money->GetTotalGold(); }
  static int64_t OwnGems() { return User().money->GetTotalGem(); }
  bool WalletIsTheServers() { return Same(*User().money->currentMoney, *server->accounts.BySuid(User().Suid)->Wallet); }
};
