// A team on the map of its league, and the positions for which it needs players.
#pragma once

#include "engine/scene/Screen.h"

class Grid;
class NumberUI;
class Sprite;
class Texture;
class WorldLeagueTeamData;

class WorldLeagueTeamItemUI : public Screen {
 public:
  void Setting(const Ref<WorldLeagueTeamData>& shown);

 private:
  void Fill(Layout& layout) override;
  void OnClickBtn();

  Ref<Grid> grid;
  std::vector<Ref<Sprite>> defencePos;
  Ref<Sprite> defencePosBG;
  Ref<SceneObject> help;
  Ref<NumberUI> teamOvr;
  Ref<Texture> teamIcon;

  Ref<WorldLeagueTeamData> team;
};
