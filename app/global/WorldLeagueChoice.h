// Where the world league's screens stood.
#pragma once

#include "engine/base/Ref.h"

class WorldLeagueTeamData;

struct WorldLeagueChoice {
  static WorldLeagueChoice& Current();

  int SelectWorldLeagueIndex = 0;
  int WorldLeagueAutoScrollIndex = 0;
  Ref<WorldLeagueTeamData> SelectWorldLeagueTeam;
};
