// The limits of a team and a card, and how long a live match waits for the other side.
#pragma once

#include <array>

namespace CommonDefine {

inline constexpr int BATTERODERMAX = 9;   // batters in a batting order
inline constexpr int STARTPITMAX = 3;     // starting pitchers
inline constexpr int RELAYPITMAX = 3;     // relief pitchers
inline constexpr int LEVELMAX = 20;       // a card's highest level
inline constexpr int OWNMAXBALLTYPE = 6;  // pitches that one pitcher can have

// The level that a card needs for its first, second and third upgrade.
inline constexpr std::array TrascendLv{5, 10, 15};

}  // namespace CommonDefine

// In seconds.
namespace ConnectionWaitTime {

inline constexpr int gameEnd = 15;
inline constexpr int loadingEnd = 30;
inline constexpr int reGameLoadingEnd = 8;
inline constexpr int turnEnd = 5;
inline constexpr int turnStart = 3;
inline constexpr int gameStart = 8;
inline constexpr int gameResult = 12;

}  // namespace ConnectionWaitTime
