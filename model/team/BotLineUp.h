// Fills a team with the computer's players, in the order in which the server lists them.
#pragma once

#include "model/team/UserTeamData.h"

class BotLineUp {
 public:
  struct Player {
    int basicId, level;
    Zez::PositionType position;
    int botStatusId;
    std::array<int, 3> skills{};  // The unique one, and those of the two slots.
  };

  // Gives the team, which must be empty, its one deck.
  explicit BotLineUp(UserTeamData& team);

  // Into the next place of the rotation, the bullpen or the batting order. A pitcher is rested.
  void Add(const Player& player);

 private:
  UserTeamData& team;
  Ref<UserDeckInfo> deck = New<UserDeckInfo>();
  size_t starters = 0, relievers = 0, hitters = 0;
};
