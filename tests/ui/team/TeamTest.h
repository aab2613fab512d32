// The team's page, opened from the lobby's bottom bar.
#pragma once

#include "model/team/UserTeamData.h"
#include "tests/support/LobbyTest.h"

class TeamPageTest : public RichLobbyTest {
 protected:
  static Ref<UserDeckInfo> Deck() { return User().team->GetCurrentDeck(); }

  // By its caption.
  void OpenTeam(const char* tab = "Batters") {
    Tap("btn_Team");
    player.TapText(tab);
  }
};
