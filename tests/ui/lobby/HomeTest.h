// What the tests of the home page share.
#pragma once

#include "app/scenes/ControllerManager.h"
#include "engine/base/Records.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/MoneyManage.h"
#include "tests/support/LobbyTest.h"
#include "ui/lobby/LobbyHomeUI.h"

class HomeTest : public LobbyTest {
 protected:
  using Id = ZezGame::ProtocolId;

  // From the next answer on there are daily picks.
  void WinALeagueGame() {
    OnServer([](LocalServer::Call& call) { ++call.account->Kept<LocalServer::LeagueStanding>()->Record->Win; });
  }

  static Ref<LobbyHomeUI> Home() { return Lobby().PageOf(LobbyController::Page::Home).As<LobbyHomeUI>(); }
  static void ShowAgain() {
    Home()->object->Hide();
    Home()->object->Show();
  }

  // A later visit of the same run of the game, which nothing has answered yet.
  void ComeBackAfter(TimeSpan away) {
    ControllerManager::Instance()->ChangeState(GameState::Lobby, true);
    const Ref<LobbyHomeUI> before = Home();
    EXPECT_TRUE(RunUntil([&] { return !before; }));
    app.clock.utc = app.clock.utc + away;
    EXPECT_TRUE(RunUntil([] { return LobbyController::Instance() && Lobby().fadeInCallbackFlag; }));
  }

  bool WalletIsTheServers() { return Same(*User().money->currentMoney, *server->accounts.BySuid(User().Suid)->Wallet); }

  bool IsShown(std::string_view name) const { return player.Find(name)->IsShown(); }
  std::string TextIn(std::string_view label) const { return player.Find<Label>(label)->text; }

  void Refuse(Id kind, int times = 1) {
    server->faults.Add({.trouble = Trouble::BadResult, .kind = kind, .times = times});
  }

  // Closes each popup that comes within that time, and gives their names.
  std::vector<std::string> ClosePopups(float seconds = 2) {
    std::vector<std::string> names;
    for (int frame = 0; frame < seconds / Clock::FixedStepSeconds; ++frame) {
      if (const Ref<SceneObject> popup = UI().GetCurrentPopup()) {
        names.push_back(popup->name);
        popup->Destroy();
      }
      RunFrames();
    }
    return names;
  }
};
