// The options, open in the lobby.
#pragma once

#include "core/ui/Open.h"
#include "tests/support/LobbyTest.h"
#include "ui/options/OptionPopup.h"

class OptionsTest : public LobbyTest {
 protected:
  OptionsTest() { OpenOptions(); }

  void OpenOptions() {
    UI().ClearPopup();
    Open<OptionPopup>();
    Settle();
  }
  void RestartAndOpenOptions() {
    RestartGame();
    OpenOptions();
  }

  // What a row shows at its right end: "ON", "Linked".
  std::string StateOf(const char* row) const { return player.Texts(row).back(); }
};
