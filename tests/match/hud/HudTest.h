// A test of what the HUD shows over a match.
#pragma once

#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "model/team/BattleTeamData.h"
#include "tests/support/MatchTest.h"

class HudTest : public MatchTest {
 protected:
  bool Shows(std::string_view path) const {
    const Ref<SceneObject> found = player.Find(path);
    EXPECT_TRUE(found) << path;
    return found && found->IsShown();
  }

  std::string Reads(std::string_view path) const { return player.Find<Label>(path)->text; }

  // Those of that name below the path, as a 1 for each that is shown and a 0 for each that is not.
  std::string Lights(std::string_view path, std::string_view name) const {
    std::string lights;
    NoteLights(*player.Find(path), name, lights);
    return lights;
  }

 private:
  static void NoteLights(const SceneObject& object, std::string_view name, std::string& lights) {
    if (object.name == name) lights += object.IsShown() ? '1' : '0';
    for (const Ref<SceneObject>& child : object.Children()) NoteLights(*child, name, lights);
  }
};
