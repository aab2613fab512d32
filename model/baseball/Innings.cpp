/*
 * Advances the count, the batting order and the half-innings, and judges by the runs whether the
 * match is over. m_rotationCount ties this together: its parity tells who bats, and it is the
 * index into m_score.
 */
#include "model/baseball/Innings.h"

#include <cstdlib>
#include <utility>

bool Innings::CallFoul(bool isBunt) {
  // At two strikes an ordinary foul stays at 2 and returns false; a bunt's goes to 3.
  const int most = isBunt ? StrikesOfAnOut : StrikesOfAnOut - 1;
  const int before = std::exchange(m_strikeCount, std::min(m_strikeCount + 1, most));
  return m_strikeCount > before;
}

void Innings::ResetCount() {
  m_ballCount = m_startBallCount;
  m_strikeCount = m_startStrikeCount;
}

void Innings::BringUpNextBatter() {
  int& batter = m_currentBatterIndex[AtBat()];
  batter = (batter + 1) % BattersOfASide;
  ResetCount();
}

void Innings::ChangeSides() {
  ++m_rotationCount;
  m_outCount = startOutCount;
  onBase.fill(Nobody);
  ResetCount();
}

int Innings::Runs(HomeAway side, int lastHalf) const {
  if (side == HomeAway::None) return 0;
  int runs = 0;
  // Steps of two stay with one side: 0, 2, 4 for away, 1, 3, 5 for home.
  for (int half = +side; half <= lastHalf && half < MostHalfInnings; half += 2) runs += m_score[half];
  return runs;
}

HomeAway Innings::Leader() const {
  const int away = Runs(HomeAway::Away), home = Runs(HomeAway::Home);
  return home == away ? HomeAway::None : home > away ? HomeAway::Home : HomeAway::Away;
}

bool Innings::IsOverByRuns() const {
  if (Runs(AtBat()) >= runLimit) return true;
  if (AtBat() == HomeAway::Away) return false;
  const int lead = Runs(HomeAway::Home) - Runs(HomeAway::Away);
  return lead >= (IsLastHalf() ? 1 : LeadOfACalledGame);
}

bool Innings::IsOverBefore(int half) const {
  const int away = Runs(HomeAway::Away), home = Runs(HomeAway::Home);
  const int lastHalf = 2 * m_endInning - 1;
  // With m_endInning 3 the last half is 5. Half 6 is never played, and half 5 is not needed if
  // home already leads.
  if (half > lastHalf || (half == lastHalf && home > away)) return true;
  const bool beginsAnInning = half % 2 == 0;
  return beginsAnInning && (std::abs(home - away) >= LeadOfACalledGame || home >= runLimit);
}
