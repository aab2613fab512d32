// The count, the score and the two sides of a match. Half-innings are numbered from 0: the away side bats in the even
// ones, and the side at bat is that number & 1.
#pragma once

#include <array>
#include <vector>

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

class BattleTeamData;

namespace QuintaroTable {
struct StadiumResource;
}

namespace ZezBattle {
struct GameEnd;
}

namespace ZezClubBattle {
struct GameEnd;
}

using Zez::HomeAway;

// One value for each side. Asking for HomeAway::None throws.
template <class T>
struct BySide {
  T& operator[](HomeAway side) { return values.at(+side); }
  const T& operator[](HomeAway side) const { return values.at(+side); }

  std::array<T, 2> values{};
};

inline constexpr HomeAway BothSides[] = {HomeAway::Away, HomeAway::Home};
constexpr HomeAway OtherSide(HomeAway side) { return side == HomeAway::None ? side : HomeAway(1 - +side); }

struct PlayData {
  static constexpr int MostHalfInnings = 24;

  struct stExchangePitcher {
    int id;                  // The basic id.
    BySide<int> startScore;  // When he took the mound.
  };
  struct stExchangeHitter {
    uint8_t src, dst;
  };

  BySide<Ref<BattleTeamData>> m_team;
  HomeAway m_myHomeAway = HomeAway::Away;   // None if the user plays neither side.
  HomeAway m_winHomeAway = HomeAway::None;  // Also for a draw.
  bool IsAllLose = false;
  Ref<ZezBattle::GameEnd> gameEnd;          // The battle server's last word, in the league
  Ref<ZezClubBattle::GameEnd> gameEndClub;  // and among the clubs.
  Row<QuintaroTable::StadiumResource> m_currentStadium;

  int m_startInning = 0, m_endInning = 0;  // From 1. There are no extra innings.
  int m_rotationCount = 0;                 // The current half-inning.
  std::array<int, MostHalfInnings> m_score{};

  int m_ballCount = 0, m_strikeCount = 0, m_outCount = 0;
  int m_startBallCount = 0, m_startStrikeCount = 0;  // Of every plate appearance.
  int m_pickOffCount = 0;                            // In this one.
  BySide<int> m_currentBatterIndex;
  bool m_nextHitter = false;  // A new batter is up, and the next turn has not yet begun.
  BySide<bool> startInning;   // The side has come to bat.
  BySide<bool> startBatter;   // A new batter of it has stepped up.

  BySide<std::vector<stExchangePitcher>> m_exChangePitcherList;
  BySide<std::vector<stExchangeHitter>> m_exChangeHitterList;

  std::vector<int> m_RandomValue;
  size_t m_RandomValueCnt = 0;
};
