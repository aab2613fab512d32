/*
 * Sorts each turn of a match into the means of the side at bat. A yes or no is noted as 1 or 0, so
 * a mean is a share, and the condition in front of a Note decides what it is a share of.
 * BattingLine::Note hands the turn to a helper for each thing that it was: a pitch, a fair ball, a
 * hit, the end of an appearance or of a half. Turns must come in the order of play, since the
 * seconds of a half are gathered over them.
 */
#include "samples/match/trials/Scorebook.h"

#include "match/Match.h"
#include "samples/match/TurnRecord.h"

namespace {

constexpr float HighestGrounder = 10, LowestFly = 25;

bool IsTaken(const Situation& situation, int base) {
  return std::ranges::any_of(situation.runners, [base](const auto& runner) { return runner.base == base; });
}

// With two strikes, a swing that misses or a pitch taken in the zone is the third. A ball that was
// met counts only if it was a bunt that went foul; any other foul leaves the batter in.
bool IsStrikeOut(const TurnRecord& turn) {
  const bool isStrike = turn.isSwungAt || turn.isInZone;
  return turn.isThrown && turn.before.strikes == 2 && (turn.IsBatted() ? turn.isBunt && turn.isFoul : isStrike);
}

// Where a single has left the man who began there: at home plate if he has scored, and nowhere if he was put out.
int BaseReachedFrom(const TurnRecord& turn, int base) {
  // There must have been a runner on that base, as the search result is used unchecked; the
  // callers ask IsTaken first. He is found again by his order, which stays his while his base
  // changes.
  if (std::ranges::count(turn.outs, base, &TurnRecord::Out::startBase) > 0) return NoBase;
  const auto runner = std::ranges::find(turn.before.runners, base, &Situation::OnBase::base);
  const auto now = std::ranges::find(turn.after.runners, runner->order, &Situation::OnBase::order);
  return now == turn.after.runners.end() ? HomePlate : now->base;
}

bool IsOutAtHomeFrom(const TurnRecord& turn, int base) {
  return std::ranges::any_of(turn.outs,
                             [base](const auto& out) { return out.startBase == base && out.nextBase == HomePlate; });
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
  if (turn.IsFair() && turn.fielder == DefencePosition::P) pitchersDrops.Note(turn.isDropped);
  if (turn.IsBatted() && turn.isBunt) foulBunts.Note(!turn.IsFair());
  if (turn.basesOfHit > 0) NoteAdvances(turn);
  // These end a batter's appearance. A steal or a pitch without a result does not, and must not
  // enter the averages.
  if (turn.IsFair() || turn.isFoulFly || IsStrikeOut(turn) || turn.play == TurnRecord::Play::BaseOnBalls)
    NoteAppearance(turn);
  // Added before NoteHalf, so that the last turn counts towards its own half.
  secondsOfHalf += turn.seconds;
  if (turn.endsHalf) NoteHalf(turn);
}

void BattingLine::NotePitch(const TurnRecord& turn) {
  ++pitches;
  secondsOfPitch.Note(turn.seconds);
  wellThrown.Note(RankOf(turn.release) > 0);
  gotAway.Note(turn.release == PitchingTiming::Bad || turn.release == PitchingTiming::Miss);
  if (turn.release == PitchingTiming::Pitching) strayed.Note(turn.strayed);
  lateBreak.Note(turn.lateBreak);
  // The last pitch of a half is left out, since the change of sides would lengthen the wait.
  if (turn.play == TurnRecord::Play::None && !turn.endsHalf)
    (IsStrikeOut(turn) ? secondsToNextBatter : secondsToNextPitch).Note(turn.seconds);
  if (turn.isSwungAt && !turn.isBunt) {
    misses.Note(!turn.IsBatted());
    missesByRelease[RankOf(turn.release)].Note(!turn.IsBatted());
    // Misses are noted here as well, as no foul, so both shares are of all swings without a bunt.
    fouls.Note(turn.IsBatted() && !turn.IsFair());
  }
  // Whatever follows is about steals only; notes for every pitch belong above this return.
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
  if (turn.throwSpeed > 0) throwSpeed.Note(turn.throwSpeed);
  exitSpeed.Note(turn.speed);
  height.Note(turn.angleY);
  if (isGrounder && turn.secondsToFirst > 0) secondsToFirst.Note(turn.secondsToFirst);
  if (isGrounder && IsTaken(turn.before, FirstBase) && turn.before.outs < 2) doublePlays.Note(turn.Outs() >= 2);
  speedByContact[RankOf(turn.contact)].Note(turn.speed);
  // False and true serve as the index: 0 for a ball, 1 for a strike.
  speedByZone[turn.isInZone].Note(turn.speed);
  if (turn.timing == SwingTiming::Fast) earlyDirection[turn.isRightHanded].Note(turn.angleX);
}

// The run that decides a match ends it, and the others stay where they are.
void BattingLine::NoteAdvances(const TurnRecord& turn) {
  const bool isWalkOff = turn.endsHalf && turn.after.outs < GameManager::OUT_MAX;
  outfieldAssists.Note(std::ranges::any_of(turn.outs, &TurnRecord::Out::isOutfieldersAssist));
  if (turn.basesOfHit != 1 || isWalkOff) return;
  const bool fromSecond = IsTaken(turn.before, SecondBase);
  if (fromSecond) {
    const bool scores = BaseReachedFrom(turn, SecondBase) == HomePlate, isOut = IsOutAtHomeFrom(turn, SecondBase);
    scoresFromSecond.Note(scores);
    // A man who stops at third never tried for home. Of 10 singles with 6 scoring, 1 out at home
    // and 3 stopping, scoresFromSecond is 0.6 but thrownOutAtHome 1 / 7.
    if (scores || isOut) thrownOutAtHome.Note(isOut);
  }
  // Third is not free if the man from second has stopped there, and such a single says nothing
  // about the man on first.
  if (IsTaken(turn.before, FirstBase) && !(fromSecond && BaseReachedFrom(turn, SecondBase) == ThirdBase))
    firstToThird.Note(BaseReachedFrom(turn, FirstBase) <= ThirdBase);
}

void BattingLine::NoteAppearance(const TurnRecord& turn) {
  const bool isWalk = turn.play == TurnRecord::Play::BaseOnBalls, isHit = turn.basesOfHit > 0;
  const bool isSacrifice = turn.isFlyOut && turn.Runs() > 0, isHomeRun = turn.basesOfHit == 4;
  strikeOuts.Note(IsStrikeOut(turn));
  if (IsStrikeOut(turn)) taken.Note(!turn.isSwungAt);
  walks.Note(isWalk);
  homeRuns.Note(isHomeRun);
  foulOuts.Note(turn.isFoulFly);
  // Walks and flies that bring in a run are no at-bats. After a single, a home run, a strike-out,
  // a walk and such a fly, the average is 2 / 3, and inPlayAverage, which keeps the fly but drops
  // the home run and the strike-out, is 1 / 2.
  if (!isWalk && !isSacrifice) average.Note(isHit);
  if (!isWalk && !isHomeRun && !IsStrikeOut(turn)) inPlayAverage.Note(isHit);
  if (!isHit) return;
  doubles.Note(turn.basesOfHit == 2);
  triples.Note(turn.basesOfHit == 3);
}

// Only a half that could be played out tells how many runs a half brings: the home side stops when it leads.
void BattingLine::NoteHalf(const TurnRecord& turn) {
  // Set back before the return below, or the home side's seconds would run into the next half
  // noted here.
  const double took = std::exchange(secondsOfHalf, 0);
  if (HomeAway(turn.before.half & 1) == HomeAway::Home) return;
  // A half beyond MAX_SCORE counts as MAX_SCORE, and capped tells how often the limit was reached.
  runs.Note(std::min(turn.after.runs, Game().MAX_SCORE));
  capped.Note(turn.after.runs >= Game().MAX_SCORE);
  seconds.Note(took);
}

void Scorebook::Note(const TurnRecord& turn) { (turn.isUsersBatting ? user : opponent).Note(turn); }
