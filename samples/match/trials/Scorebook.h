// The sums of many matches. They are plain counts, so that the books of several processes add up (AllCores.h).
#pragma once

#include <array>

struct TurnRecord;

// What one side has done at bat, and what the other did to it.
struct BattingLine {
  // The mean of some number.
  struct Mean {
    void Note(double value) { *this = {sum + value, count + 1}; }
    double operator()() const { return count > 0 ? sum / count : 0; }
    double sum = 0, count = 0;
  };

  void Note(const TurnRecord& turn);

  // Of at-bats, and of those that stayed in the park without a strike-out.
  Mean average, inPlayAverage;
  // Of plate appearances.
  Mean strikeOuts, walks, homeRuns, foulOuts;
  double pitches = 0;
  Mean taken;  // Of strike-outs: without a swing at the last pitch.
  // Of swings.
  Mean misses, fouls;
  // Of hits.
  Mean doubles, triples;
  // Of fair balls.
  Mean grounders, flies, drops, exitSpeed, height, secondsToFirst;
  Mean besideBall, afterDrop;  // Seconds that a ball lay by a fielder; and from a drop until somebody had it.
  Mean doublePlays;            // Of the grounders that could be one.
  Mean throwSpeed;             // Of the plays with a long throw.
  Mean pitchersDrops;          // Of the balls that the pitcher went for.
  Mean foulBunts;              // Of the bunts that met the ball.
  // Of singles: the man on second scores, and he on first reaches third when it is free. And of hits.
  Mean scoresFromSecond, firstToThird, outfieldAssists;
  Mean thrownOutAtHome;  // Of the men on second who try for home on a single.
  // Of the pitches with first base taken and second free, and of those steals.
  Mean stealsTried, stealsMade;
  // Of half-innings.
  Mean runs, capped, seconds;
  Mean secondsOfPitch, wellThrown, gotAway;
  // Of pitches, in metres, and of the way to the plate.
  Mean strayed, lateBreak;
  Mean secondsToNextPitch, secondsToNextBatter;  // After a pitch without a play, and after a strike-out.

  // What makes a difference.
  std::array<Mean, 3> speedByContact;   // Plain, perfect, critical,
  std::array<Mean, 3> missesByRelease;  // and the same of the pitch.
  std::array<Mean, 2> speedByZone;      // Of a ball, of a strike.
  std::array<Mean, 2> earlyDirection;   // Of left-handers, of right-handers.

 private:
  void NotePitch(const TurnRecord& turn);
  void NoteFairBall(const TurnRecord& turn);
  void NoteAdvances(const TurnRecord& turn);
  void NoteAppearance(const TurnRecord& turn);
  void NoteHalf(const TurnRecord& turn);

  double secondsOfHalf = 0;
};

struct Scorebook {
  void Note(const TurnRecord& turn);

  BattingLine user, opponent;
  BattingLine::Mean wins, losses, draws, minutes;  // Of matches, for the user.
  double gameSeconds = 0, processorSeconds = 0;
  double errors = 0;  // Logged ones, the Onlooker's rulings among them.
};
