// What the tests of the home page share.
#pragma once

#include "tests/support/LobbyTest.h"
#include "ui/lobby/LobbyHomeUI.h"

class HomeTest : public LobbyTest {
 protected:
  using LobbyTest::LobbyTest;
  using Id = ZezGame::ProtocolId;

  static Ref<LobbyHomeUI> Home() { return Lobby().PageOf(LobbyController::Page::Home).As<LobbyHomeUI>(); }
  static void ShowAgain() {
    Home()->object->Hide();
    Home()->object->Show();
  }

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
