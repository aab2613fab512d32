// A team's line in the final table of a league abroad.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;
class Texture;

namespace Zez {
struct WorldLeagueTeamResult;
}

class WorldLeagueTeamResultItemUI : public Screen {
 public:
  void Setting(const Zez::WorldLeagueTeamResult& result, bool my);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> me, opp;
  std::array<Ref<Label>, 2> rank, teamName, win, draw, lose, winRate;  // Of either look.
  std::array<Ref<Texture>, 2> logo;
};
