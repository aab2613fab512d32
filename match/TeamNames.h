// Whom a side stands for on the scoreboards: its club in a club match, else its owner.
#pragma once

#include <string>

#include "match/Match.h"
#include "model/team/BattleTeamData.h"

inline const std::string& ShownName(const BattleTeamData& team) {
  return Game().IsClubMatch() ? team.clubName : team.nickname;
}

inline const std::string& ShownCountry(const BattleTeamData& team) {
  return Game().IsClubMatch() ? team.clubCountry : team.country;
}
