// What a match consists of: its innings, the two sides, and whatever else is kept of it until the next one.
#pragma once

#include <vector>

#include "model/baseball/Innings.h"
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

struct PlayData : Innings {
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

  int m_pickOffCount = 0;     // In this plate appearance.
  bool m_nextHitter = false;  // A new batter is up, and the next turn has not yet begun.
  BySide<bool> startInning;   // The side has come to bat.
  BySide<bool> startBatter;   // A new batter of it has stepped up.

  BySide<std::vector<stExchangePitcher>> m_exChangePitcherList;
  BySide<std::vector<stExchangeHitter>> m_exChangeHitterList;

  std::vector<int> m_RandomValue;
  size_t m_RandomValueCnt = 0;
};
