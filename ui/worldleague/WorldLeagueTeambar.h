// Not called by the game: Setting.
// A team abroad in one line, in a bright and a dark form. No screen shows one.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;
class WorldLeagueTeamData;

class WorldLeagueTeambar : public Screen {
 public:
  void Setting(const WorldLeagueTeamData& team);

 private:
  struct WorldLeagueTeambarInfo {
    void Fill(Layout& layout);
    void Setting(const WorldLeagueTeamData& team) const;

    Ref<Label> teamName, defaultOvr, changeOvr;
    Ref<SceneObject> changeOvrObject;
    Ref<Texture> logo;
  };

  void Fill(Layout& layout) override;

  WorldLeagueTeambarInfo on, off;
};
