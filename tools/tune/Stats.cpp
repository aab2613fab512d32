// Players pay for every point of a stat, so thirty more must show: in a figure of its own, by as much as can be felt.
#include <cstdio>
#include <map>

#include "samples/match/trials/Trial.h"
#include "tools/tune/Tune.h"

namespace {

using Line = BattingLine;
using enum StatusType;

constexpr int Even = 50, Better = 80;

struct Effect {
  StatusType stat;
  const char* figure;
  double (*of)(const Scorebook&);
  double least;                            // The change that can be felt, in percent. Negative where less is better.
  const Person::Habits* habits = nullptr;  // Without, the computer plays both sides.
  bool isOpponents = false;                // Whose cards have it: a person may be the one who feels it.
};

// He keeps the pitcher busy in the field.
Person::Habits Bunting() {
  Person::Habits habits = Person::Practised;
  habits.bunts = 1;
  return habits;
}
const Person::Habits Bunter = Bunting();

const Effect Effects[] = {
    {Power, "exit speed, m/s", AtBat<&Line::exitSpeed>, 2},
    {Contact, "the computer's misses", AtBat<&Line::misses>, -25},
    {Contact, "a new player's average", AtBat<&Line::average>, 4, &Person::Newcomer},
    {Agility, "seconds to first", AtBat<&Line::secondsToFirst>, -3},
    {BatterDefence, "drops", InField<&Line::drops>, -25},
    {Throwing, "long throws, m/s", InField<&Line::throwSpeed>, 6},
    {Control, "pitches that get away", InField<&Line::gotAway>, -25},
    {Control, "metres off a person's aim", InField<&Line::strayed>, -25, &Person::Newcomer},
    {BallPower, "the computer's misses", InField<&Line::misses>, 25},
    {BallVelocity, "a new player's misses", AtBat<&Line::misses>, 5, &Person::Newcomer, true},
    {BallAngle, "late break, metres", AtBat<&Line::lateBreak>, 5, nullptr, true},
    {PitcherDefence, "his drops, against bunts", AtBat<&Line::pitchersDrops>, -25, &Bunter, true},
};

}  // namespace

int PrintStats(int appearances) {
  std::map<const Person::Habits*, Scorebook> evens;
  int unfelt = 0;
  std::printf("%-16s %-27s %8d %8d %9s %10s\n", "", "", Even, Better, "change %", "at least");
  for (const Effect& effect : Effects) {
    Trial trial{.user = effect.habits ? std::optional(*effect.habits) : std::nullopt};
    if (!evens.contains(effect.habits)) evens[effect.habits] = trial.Run(appearances);
    (effect.isOpponents ? trial.opponentsCards : trial.usersCards) = {Even, {effect.stat}, Better};
    const Scorebook &before = evens[effect.habits], after = trial.Run(appearances);
    const double was = effect.of(before), is = effect.of(after), change = 100 * (is / was - 1);
    const bool isFelt = effect.least > 0 ? change >= effect.least : change <= effect.least;
    std::printf("%-16s %-27s %8.3g %8.3g %8.1f%c %10g\n", ToText(effect.stat).c_str(), effect.figure, was, is, change,
                isFelt ? ' ' : '*', effect.least);
    unfelt += !isFelt + int(before.errors + after.errors);
  }
  return unfelt + PrintWorth(appearances);
}
