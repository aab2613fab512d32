/*
 * Judges the summary of a turn that a client sends: it adds up the runs of a side, compares two
 * summaries and tests one for impossible values.
 */
#include "protocol/battle/TurnMessages.h"

#include <algorithm>
#include <tuple>

namespace ZezBattle {

int BattleTurnInfo::GetScore(int parity) const {
  int runs = 0;
  // With cells 1, 0, 2, 4 parity 0 gives 1 + 2 = 3 and parity 1 gives 0 + 4 = 4.
  for (int half = parity; half < Score.Count(); half += 2) runs += Score[half];
  return runs;
}

bool BattleTurnInfo::Equals(const BattleTurnInfo& other) const {
  // Homerun, StrikeOut, PitchingCount and the progress lists are left out, so a difference there
  // does not count. IsAbsent is compared as well, which keeps an absent Score apart from an empty
  // one.
  const auto numbers = [](const BattleTurnInfo& of) {
    return std::tuple(of.SceneChangeType, of.Base1Runner, of.Base2Runner, of.Base3Runner, of.OutCount, of.BallCount,
                      of.StrikeCount, of.RotationCount, of.AttackTeam, of.CurrentBattingOrder, of.Score.IsAbsent(),
                      of.Score.ToVector());
  };
  return numbers(*this) == numbers(other);
}

bool BattleTurnInfo::IsSound() const {
  constexpr int Batters = 9, HalfInnings = 24, MostRuns = 1000;
  const auto upTo = [](int most) { return [most](int value) { return value >= 0 && value <= most; }; };
  // Runners count from 1 with 0 for nobody, so 9 is allowed there, while CurrentBattingOrder
  // counts from 0 and ends at 8. RotationCount ends at 23, which keeps it a valid index into the
  // 24 cells of Score.
  return PitchingCount && SceneChangeType >= SceneChangeType::None && SceneChangeType < SceneChangeType::End &&
         std::ranges::all_of(std::array{Base1Runner, Base2Runner, Base3Runner}, upTo(Batters)) && upTo(3)(OutCount) &&
         upTo(4)(BallCount) && upTo(3)(StrikeCount) && upTo(HalfInnings - 1)(RotationCount) &&
         upTo(Batters - 1)(CurrentBattingOrder) && Score.Count() == HalfInnings &&
         std::ranges::all_of(Score.ToVector(), upTo(MostRuns));
}

}  // namespace ZezBattle
