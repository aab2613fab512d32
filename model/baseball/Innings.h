// The rules of baseball as this game plays them: what stands on the scoreboard, what a pitch or a play does to it, and
// what follows. No scene, no clock and no chance.
//
//   inning.CallStrike();
//   if (inning.IsStrikeOut()) inning.CallOut(), inning.BringUpNextBatter();
//   if (inning.IsHalfOver() && !inning.IsOverBefore(inning.m_rotationCount + 1)) inning.ChangeSides();
#pragma once

#include <algorithm>
#include <array>

#include "model/baseball/Bases.h"
#include "protocol/core/PlayerEnums.h"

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

struct Innings {
  static constexpr int StrikesOfAnOut = 3, BallsOfAWalk = 4, OutsOfAHalf = 3;
  static constexpr int BattersOfASide = 9;
  static constexpr int MostHalfInnings = 24;
  static constexpr int LeadOfACalledGame = 100;
  static constexpr int Nobody = -1;

  // At the plate.
  void CallBall() { ++m_ballCount; }
  void CallStrike() { m_strikeCount = std::min(m_strikeCount + 1, StrikesOfAnOut); }
  // True if it counts as a strike. Only a bunt's foul may be the third.
  bool CallFoul(bool isBunt);
  bool IsWalk() const { return m_ballCount >= BallsOfAWalk; }
  bool IsStrikeOut() const { return m_strikeCount >= StrikesOfAnOut; }
  bool HasTwoStrikes() const { return m_strikeCount == StrikesOfAnOut - 1; }
  bool IsFullCount() const { return m_strikeCount >= StrikesOfAnOut - 1 && m_ballCount >= BallsOfAWalk - 1; }

  // In the field. A play also says who stands on the bases after it.
  void CallOut() { ++m_outCount; }
  void CountRuns(int runs) { m_score.at(m_rotationCount) += runs; }
  bool IsOnBase(int base) const { return onBase.at(base) != Nobody; }
  int OutsToGo() const { return OutsOfAHalf - m_outCount; }
  bool IsHalfOver() const { return OutsToGo() <= 0; }

  // Who is up.
  HomeAway AtBat() const { return HomeAway(m_rotationCount & 1); }
  HomeAway InTheField() const { return OtherSide(AtBat()); }
  bool IsLastHalf() const { return m_rotationCount >= 2 * m_endInning - 1; }
  void ResetCount();
  void BringUpNextBatter();
  void ChangeSides();

  // The score. The second sum is not capped, and goes up to that half-inning.
  int Runs(HomeAway side) const { return std::min(Runs(side, MostHalfInnings), runLimit); }
  int Runs(HomeAway side, int lastHalf) const;
  HomeAway Leader() const;  // None on a tie.

  // The end of the match: by the runs that have just come in, or before that half-inning begins.
  bool IsOverByRuns() const;
  bool IsOverBefore(int half) const;

  // Half-innings are numbered from 0: the away side bats in the even ones. Innings are numbered from 1, and there are
  // no extra ones.
  int m_rotationCount = 0;
  int m_startInning = 0, m_endInning = 0;
  std::array<int, MostHalfInnings> m_score{};
  int runLimit = 7;  // A side scores no more. Reaching it ends its half, or for the home side the match.

  int m_ballCount = 0, m_strikeCount = 0, m_outCount = 0;
  // What every plate appearance and half-inning begins with.
  int m_startBallCount = 0, m_startStrikeCount = 0, startOutCount = 0;

  // By their places in the batting order, from 0.
  BySide<int> m_currentBatterIndex;
  std::array<int, BaseCount> onBase{Nobody, Nobody, Nobody, Nobody};
};
