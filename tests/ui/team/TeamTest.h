// The team's page, opened from the lobby's bottom bar.
#pragma once

#include "model/team/UserTeamData.h"
#include "tests/support/LobbyTest.h"

class TeamPageTest : public RichLobbyTest {
 protected:
  static Ref<UserDeckInfo> Deck() { return User().team->GetCurrentDeck(); }

  // By its caption.
  void OpenTeam(const char* tab = "Batter") {
    Tap("btn_Team");
    player.TapText(tab);
  }
  // The nth object of that name, in the order of the layout.
  Ref<SceneObject> Nth(std::string_view name, int n) const {
    std::vector<Ref<SceneObject>> found;
    CollectNamed(*UI().GetCurrentPopup(), name, found);
    return found.at(n);
  }

 private:
  static void CollectNamed(const SceneObject& below, std::string_view name, std::vector<Ref<SceneObject>>& found) {
    for (const auto& child : below.Children()) {
      if (child->name == name) found.push_back(child);
      CollectNamed(*child, name, found);
    }
  }
};
