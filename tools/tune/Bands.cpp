// The bands are not those of real baseball. A side bats four or five times in a match, and a pitch takes ten seconds:
// so there are more hits, and fewer strike-outs, walks and pitches, and skill must pay within one inning.
#include <cstdio>

#include "samples/match/trials/Trial.h"
#include "tools/tune/Tune.h"

namespace {

struct Band {
  double least, most;
};

struct Figure {
  const char* name;
  double (*of)(const Scorebook&);
  Band computer, practised = computer, beginner = computer;
};

using Line = BattingLine;
constexpr Band Any{0, 1000};

const Figure Figures[] = {
    {"average", AtBat<&Line::average>, {.27, .34}, {.38, .48}, {.29, .38}},
    {"average in play", AtBat<&Line::inPlayAverage>, {.30, .37}, {.35, .44}, {.30, .38}},
    {"strike-outs %", AtBat<&Line::strikeOuts, Percent>, {10, 20}, {0, 5}, {4, 15}},
    {"walks %", AtBat<&Line::walks, Percent>, {2, 7}, {0.5, 5}, {0, 3}},
    {"home runs %", AtBat<&Line::homeRuns, Percent>, {1.5, 5}, {4, 10}, {2, 6}},
    {"misses, % of swings", AtBat<&Line::misses, Percent>, {15, 28}, {0, 6}, {10, 25}},
    {"fouls, % of swings", AtBat<&Line::fouls, Percent>, {18, 32}, {5, 18}, {14, 28}},
    {"pitches an appearance",
     [](const Scorebook& book) { return book.user.pitches / book.user.walks.count; },
     {2.3, 3.2},
     {1.5, 2.4},
     {1.8, 2.6}},
    {"runs a half", AtBat<&Line::runs>, {1.8, 2.8}, {2.7, 3.8}, {1.9, 2.8}},
    {"doubles, % of hits", AtBat<&Line::doubles, Percent>, {15, 30}},
    {"triples, % of hits", AtBat<&Line::triples, Percent>, {0.5, 2}},
    {"grounders, % of fair", AtBat<&Line::grounders, Percent>, {25, 45}},
    {"flies, % of fair", AtBat<&Line::flies, Percent>, {28, 45}},
    {"foul outs %", AtBat<&Line::foulOuts, Percent>, {0, 6}},
    {"from second on a single %", AtBat<&Line::scoresFromSecond, Percent>, {40, 65}, {30, 60}},
    {"  of those who try, out %", AtBat<&Line::thrownOutAtHome, Percent>, {1, 4}},
    {"first to third on one %", AtBat<&Line::firstToThird, Percent>, {15, 35}},
    {"thrown out from outfield %", AtBat<&Line::outfieldAssists, Percent>, {0.3, 5}, {0, 5}, {0, 5}},
    {"double plays %", AtBat<&Line::doublePlays, Percent>, {12, 35}},
    {"drops %", AtBat<&Line::drops, Percent>, {1, 3}},
    {"seconds beside a ball", AtBat<&Line::besideBall>, {0, 0.9}},
    {"seconds after a drop", AtBat<&Line::afterDrop>, {0, 1.8}},
    {"halves at the cap %", AtBat<&Line::capped, Percent>, {0, 12}},
    {"seconds a pitch", AtBat<&Line::secondsOfPitch>, {9, 14}},
    {"  and none is hit", AtBat<&Line::secondsToNextPitch>, Any},
    {"  and it strikes out", AtBat<&Line::secondsToNextBatter>, Any},
    {"  of the opponent's", [](const Scorebook& book) { return book.opponent.secondsToNextPitch(); }, Any},
    {"  and it strikes out", [](const Scorebook& book) { return book.opponent.secondsToNextBatter(); }, Any},
    {"seconds a half", AtBat<&Line::seconds>, {80, 120}},
    {"minutes a match", [](const Scorebook& book) { return book.minutes(); }, {2.5, 4}},
    {"draws %", [](const Scorebook& book) { return Percent * book.draws(); }, {10, 22}},
    {"exit speed", AtBat<&Line::exitSpeed>, Any},
    {"seconds to first", AtBat<&Line::secondsToFirst>, Any},
    {"own pitches well thrown %", [](const Scorebook& book) { return Percent * book.opponent.wellThrown(); }, Any},
};

// Gives whether it lies outside.
bool Print(double value, Band band) {
  const bool outside = value < band.least || value > band.most;
  std::printf(" %8.3g%c", value, outside ? '*' : ' ');
  if (band.most == Any.most) {
    std::printf("%12s", "");
  } else {
    std::printf("%5g-%-6g", band.least, band.most);
  }
  return outside;
}

int PrintSmallBall(int appearances) {
  Person::Habits habits = Person::Practised;
  habits.steals = habits.bunts = 0.5f;
  const Scorebook book = Trial{.user = habits, .basesLoaded = false}.Run(appearances / 2);
  std::printf("%-26s", "bunts that go foul %");
  int outside = Print(Percent * book.user.foulBunts(), {8, 25});
  std::printf("\n%-26s", "steals of second made %");
  outside += Print(Percent * book.user.stealsMade(), {65, 80});
  std::printf("\n%-26s", "the computer tries %");
  outside += Print(Percent * book.opponent.stealsTried(), {3, 10});
  std::puts("");
  return outside + int(book.errors);
}

}  // namespace

int PrintBatting(int appearances) {
  const Scorebook computer = Trial{}.Run(appearances), practised = Trial{.user = Person::Practised}.Run(appearances),
                  beginner = Trial{.user = Person::Newcomer}.Run(appearances);
  int outside = int(computer.errors + practised.errors + beginner.errors);
  std::printf("%-26s %9s %21s %21s\n", "", "computer", "practised", "new");
  for (const Figure& figure : Figures) {
    std::printf("%-26s", figure.name);
    outside += Print(figure.of(computer), figure.computer);
    outside += Print(figure.of(practised), figure.practised);
    outside += Print(figure.of(beginner), figure.beginner);
    std::puts("");
  }
  return outside + PrintSmallBall(appearances);
}

int PrintDifficulties(int appearances) {
  struct Goal {
    const char* name;
    Person::Habits habits;
    std::array<double, 5> wins, averageAgainst;  // From very easy to very hard.
  };
  const Goal Goals[] = {{"practised", Person::Practised, {75, 69, 64, 60, 50}, {.16, .20, .22, .25, .31}},
                        {"new", Person::Newcomer, {58, 51, 45, 43, 34}, {.22, .25, .29, .32, .41}}};
  constexpr double WinsWithin = 8, AverageWithin = 0.04;

  int outside = 0;
  for (const Goal& goal : Goals) {
    std::printf("%-10s %9s %21s\n", goal.name, "wins %", "the computer's average");
    for (int level = 0; level < std::ssize(goal.wins); ++level) {
      const BotDifficulty difficulty = BotDifficulty(+BotDifficulty::VeryEasy + level);
      const Scorebook book = Trial{.user = goal.habits, .difficulty = difficulty}.Run(appearances);
      const double wins = goal.wins[level], average = goal.averageAgainst[level];
      std::printf("%-10s", ToText(difficulty).c_str());
      outside += Print(Percent * book.wins(), {wins - WinsWithin, wins + WinsWithin});
      outside += Print(book.opponent.average(), {average - AverageWithin, average + AverageWithin}) + int(book.errors);
      std::puts("");
    }
  }
  return outside;
}
