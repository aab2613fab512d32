// The places of a club's team, which Show fills from its roster. A screen holds one of these, and its layout an object
// of that name with the places in it.
#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Layout.h"
#include "model/team/ConfrontationTeamManager.h"

class ConfrontationLineUpUI;

// As they come to bat, and the pitchers.
struct ClubLineUp {
  void Fill(Layout& layout);
  void Show() const;

  std::vector<Ref<ConfrontationLineUpUI>> batters, rps;
  Ref<ConfrontationLineUpUI> sp;
};

// Where they stand. A Place takes a batter's or a pitcher's record through Set.
template <class Place>
struct ClubField {
  void Fill(Layout& layout) {
    WIDGETS(playerP, playerC, player1B, player3B, player2B, playerSS, playerLF, playerCF, playerRF, playerDH)
    WIDGETS(playerRP1, playerRP2, playerRP3)
  }

  void Show() const {
    using enum PositionType;
    playerP->Set(ConfrontationTeamManager::GetSP());
    for (const auto& [place, position] : {std::pair(playerC, C),
                                          {player1B, B1},
                                          {player3B, B3},
                                          {player2B, B2},
                                          {playerSS, SS},
                                          {playerLF, LF},
                                          {playerCF, CF},
                                          {playerRF, RF},
                                          {playerDH, DH}}) {
      place->Set(ConfrontationTeamManager::GetBatter(position));
    }
    int reliever = 0;
    for (const auto& place : {playerRP1, playerRP2, playerRP3}) place->Set(ConfrontationTeamManager::GetRP(reliever++));
  }

  Ref<Place> playerP, playerC, player1B, player3B, player2B, playerSS, playerLF, playerCF, playerRF, playerDH;
  Ref<Place> playerRP1, playerRP2, playerRP3;
};
