#include "samples/match/trials/Scorebook.h"

#include <bit>

#include "match/Match.h"
#include "samples/match/TurnRecord.h"

namespace {

constexpr float HighestGrounder = 10, LowestFly = 25;

bool IsTaken(const Situation& situation, int base) {
  return std::ranges::any_of(situation.runners, [base](const auto& runner) { return runner.base == base; });
}

bool IsStrikeOut(const TurnRecord& turn) {
  const bool isStrike = turn.isSwungAt || turn.isInZone;
  return turn.isThrown && turn.before.strikes == 2 && (turn.IsBatted() ? turn.isBunt && turn.isFoul : isStrike);
}

// Of plain, perfect and critical.
template <class Grade>
int RankOf(Grade grade) {
  return grade == Grade::Critical ? 2 : grade == Grade::Perfect ? 1 : 0;
}

}  // namespace

void BattingLine::Note(const TurnRecord& turn) {
  if (turn.isThrown) NotePitch(turn);
  if (turn.IsFair() && !turn.isBunt) NoteFairBall(turn);
  if (turn.IsFair() || turn.isFoulFly || IsStrikeOut(turn) || turn.play == TurnRecord::Play::BaseOnBalls)
    NoteAppearance(turn);
  secondsOfHalf += turn.seconds;
  if (turn.endsHalf) NoteHalf(turn);
}

void BattingLine::NotePitch(const TurnRecord& turn) {
  ++pitches;
  secondsOfPitch.Note(turn.seconds);
  wellThrown.Note(RankOf(turn.release) > 0);
  if (turn.isSwungAt && !turn.isBunt) {
    misses.Note(!turn.IsBatted());
    missesByRelease[RankOf(turn.release)].Note(!turn.IsBatted());
    fouls.Note(turn.IsBatted() && !turn.IsFair());
  }
  if (!IsTaken(turn.before, FirstBase) || IsTaken(turn.before, SecondBase)) return;
  stealsTried.Note(turn.isStealTried);
  if (turn.play == TurnRecord::Play::Steal) stealsMade.Note(turn.outs.empty());
}

void BattingLine::NoteFairBall(const TurnRecord& turn) {
  const bool isGrounder = turn.angleY < HighestGrounder;
  grounders.Note(isGrounder);
  flies.Note(turn.angleY > LowestFly);
  drops.Note(turn.isDropped);
  if (!turn.isFlyOut) besideBall.Note(turn.secondsBesideBall);
  if (turn.isDropped) afterDrop.Note(turn.secondsAfterDrop);
  exitSpeed.Note(turn.speed);
  height.Note(turn.angleY);
  if (isGrounder && turn.secondsToFirst > 0) secondsToFirst.Note(turn.secondsToFirst);
  if (isGrounder && IsTaken(turn.before, FirstBase) && turn.before.outs < 2) doublePlays.Note(turn.Outs() >= 2);
  speedByContact[RankOf(turn.contact)].Note(turn.speed);
  speedByZone[turn.isInZone].Note(turn.speed);
  if (turn.timing == SwingTiming::Fast) earlyDirection[turn.isRightHanded].Note(turn.angleX);
}

void BattingLine::NoteAppearance(const TurnRecord& turn) {
  const bool isWalk = turn.play == TurnRecord::Play::BaseOnBalls, isHit = turn.basesOfHit > 0;
  const bool isSacrifice = turn.isFlyOut && turn.Runs() > 0, isHomeRun = turn.basesOfHit == 4;
  strikeOuts.Note(IsStrikeOut(turn));
  walks.Note(isWalk);
  homeRuns.Note(isHomeRun);
  foulOuts.Note(turn.isFoulFly);
  if (!isWalk && !isSacrifice) average.Note(isHit);
  if (!isWalk && !isHomeRun && !IsStrikeOut(turn)) inPlayAverage.Note(isHit);
  if (!isHit) return;
  doubles.Note(turn.basesOfHit == 2);
  triples.Note(turn.basesOfHit == 3);
}

// Only a half that could be played out tells how many runs a half brings: the home side stops when it leads.
void BattingLine::NoteHalf(const TurnRecord& turn) {
  const double took = std::exchange(secondsOfHalf, 0);
  if (HomeAway(turn.before.half & 1) == HomeAway::Home) return;
  runs.Note(std::min(turn.after.runs, Game().MAX_SCORE));
  capped.Note(turn.after.runs >= Game().MAX_SCORE);
  seconds.Note(took);
}

void Scorebook::Note(const TurnRecord& turn) { (turn.isUsersBatting ? user : opponent).Note(turn); }

void Scorebook::operator+=(const Scorebook& other) {
  using Counts = std::array<double, sizeof(Scorebook) / sizeof(double)>;
  Counts sums = std::bit_cast<Counts>(*this);
  const Counts more = std::bit_cast<Counts>(other);
  for (size_t i = 0; i < sums.size(); ++i) sums[i] += more[i];
  *this = std::bit_cast<Scorebook>(sums);
}
