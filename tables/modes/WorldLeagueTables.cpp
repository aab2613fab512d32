/*
 * Reckons the gems that end a dispatch early, the share of a reward that lent cards earn, and the
 * achievement for sending a card of a given position.
 */
#include "tables/modes/WorldLeagueTables.h"

#include "tables/economy/SkippedTime.h"

int WorldLeagueEx::GemsToFinish(const QuintaroTable::WorldLeagueBasic& league, TimeSpan left) {
  return GemsToSkip(left, league.CoolDownGem, league.CoolTime);
}

int WorldLeagueEx::EarnedOf(int count, int ratings, const QuintaroTable::WorldLeagueTeam& team) {
  // Multiplying first keeps the fraction until the final division, which rounds down: 10 items,
  // ratings of 450 and a maximum of 600 give 7. The cap stops ratings of 700 from earning more
  // than 10.
  return count * std::min<int>(ratings, team.MaxRewardOvr) / team.MaxRewardOvr;
}

Zez::AchievementType WorldLeagueEx::DeedOfSending(Zez::PositionType position) {
  using enum Zez::AchievementType;
  // Pairs the values by name, so this mapping does not depend on the order of either enum, unlike
  // the arithmetic in DeedOfWinning.
  switch (position) {
    case Zez::PositionType::C: return WorldLeagueC;
    case Zez::PositionType::B1: return WorldLeagueB1;
    case Zez::PositionType::B2: return WorldLeagueB2;
    case Zez::PositionType::B3: return WorldLeagueB3;
    case Zez::PositionType::SS: return WorldLeagueSS;
    case Zez::PositionType::LF: return WorldLeagueLF;
    case Zez::PositionType::CF: return WorldLeagueCF;
    case Zez::PositionType::RF: return WorldLeagueRF;
    case Zez::PositionType::SP: return WorldLeagueStartPitcher;
    case Zez::PositionType::RP: return WorldLeagueRelayPitcher;
    default: return None;
  }
}
