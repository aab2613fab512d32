// How many matches a stat wins for a person who plays the computer.
//
// In every match a toss decides which stats of either side are better, so one run tells of all of them. Since luck
// decides most matches, the stats differ by sixty points, and half of what that brings is printed. And a stat that acts
// only while one side bats is judged by that half of the inning alone: the first half by what its runs are usually
// worth, the second by what it has made of them.
//
// The last column says how many more of a hundred matches he wins when the better cards are his and not the computer's.
#include <cmath>
#include <cstdio>

#include "engine/base/Log.h"
#include "match/Match.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Trial.h"
#include "tools/tune/Tune.h"

namespace {

using enum StatusType;

constexpr int UsualRating = 50, HighRating = 110, Points = 30;
constexpr double LeastWorth = 2, MostWorth = 10;

// Few balls come to the pitcher. His Fielding weighs a quarter of his other stats, and may only not cost him matches.
constexpr double LeastOfFewBalls = -1;

struct Stat {
  StatusType type;
  bool atBat, inField;
  double least = LeastWorth;
};
constexpr Stat Stats[] = {{Power, true, false},     {Contact, true, false},
                          {Agility, true, true},    {BatterDefence, false, true},
                          {Throwing, false, true},  {Control, false, true},
                          {BallPower, false, true}, {BallVelocity, false, true},
                          {BallAngle, false, true}, {PitcherDefence, false, true, LeastOfFewBalls}};
constexpr int StatCount = std::size(Stats), MostRuns = 7;

// Matches: 1 for a win, and a half for a draw.
struct Tally {
  double Mean() const { return count > 0 ? sum / count : 0; }
  double Variance() const { return count > 0 ? squares / (count * count) : 0; }  // Of the mean, when that is about 0.
  // With each result lower by that much.
  Tally Less(double by) const { return {count, sum - count * by, squares - 2 * by * sum + count * by * by}; }
  void operator+=(const Tally& other) { *this = {count + other.count, sum + other.sum, squares + other.squares}; }
  double count = 0, sum = 0, squares = 0;
};

// The matches of one player who bats first, or second.
struct Course {
  // By the runs of the first half, whose stat it is, and whether it was better.
  std::array<std::array<std::array<std::array<Tally, 2>, StatCount>, 2>, MostRuns + 1> tallies;

  // Each match stands in the tallies of every stat.
  Tally AfterRuns(int runs) const {
    Tally all = tallies[runs][0][0][false];
    all += tallies[runs][0][0][true];
    return all;
  }
  Tally All() const {
    Tally all;
    for (int runs = 0; runs <= MostRuns; ++runs) all += AfterRuns(runs);
    return all;
  }
};

struct Season {
  std::array<std::array<Course, 2>, 2> courses;  // Of the practised and the new player; who bats first, and second.
  double errors = 0;
};

void PlayOne(uint64_t seed, Season& season) {
  const bool isNew = seed / 2 % 2 == 1;
  Trial trial{.user = isNew ? Person::Newcomer : Person::Practised};
  Random toss(seed);
  std::array<std::array<bool, StatCount>, 2> isBetter;
  for (const bool isOpponents : {false, true}) {
    Trial::Cards& cards = isOpponents ? trial.opponentsCards : trial.usersCards;
    cards = {UsualRating, {}, HighRating};
    for (int stat = 0; stat < StatCount; ++stat) {
      isBetter[isOpponents][stat] = toss.Value() < 0.5f;
      if (isBetter[isOpponents][stat]) cards.specials.push_back(Stats[stat].type);
    }
  }

  Scorebook book;
  trial.Play(seed, book);
  const double result = (1 + book.wins.sum - book.losses.sum) / 2;
  const int runs = std::min(Game().GetTeamScore(HomeAway::Away), MostRuns);
  Course& course = season.courses[isNew][Game().m_data.m_myHomeAway == HomeAway::Home];
  for (const bool isOpponents : {false, true}) {
    for (int stat = 0; stat < StatCount; ++stat)
      course.tallies[runs][isOpponents][stat][isBetter[isOpponents][stat]] += {1, result, result * result};
  }
}

struct Worth {
  double wins, variance;
};

// What the stat has moved in these matches, without the luck of a half in which it does not act.
Tally Moved(const Course& course, int runs, const Tally& tally, bool inFirstHalf, bool inSecondHalf) {
  const double usual = course.All().Mean(), afterRuns = course.AfterRuns(runs).Mean();
  if (inFirstHalf && inSecondHalf) return tally.Less(usual);
  if (inSecondHalf) return tally.Less(afterRuns);
  const double worthOfRuns = afterRuns - usual;
  return {tally.count, tally.count * worthOfRuns, tally.count * worthOfRuns * worthOfRuns};
}

Worth WorthOf(const Season& season, int stat, bool isOpponents) {
  std::array<Tally, 2> moved;
  for (const auto& ofPlayer : season.courses) {
    for (const bool batsSecond : {false, true}) {
      const bool hasFirstHalf = batsSecond == isOpponents;  // The owner of the cards is at bat in it.
      const bool inFirst = hasFirstHalf ? Stats[stat].atBat : Stats[stat].inField;
      const bool inSecond = hasFirstHalf ? Stats[stat].inField : Stats[stat].atBat;
      const Course& course = ofPlayer[batsSecond];
      for (int runs = 0; runs <= MostRuns; ++runs) {
        for (const bool isBetter : {false, true})
          moved[isBetter] += Moved(course, runs, course.tallies[runs][isOpponents][stat][isBetter], inFirst, inSecond);
      }
    }
  }
  const double scale = Percent * double(Points) / (HighRating - UsualRating);
  return {scale * (moved[true].Mean() - moved[false].Mean()),
          scale * scale * (moved[true].Variance() + moved[false].Variance())};
}

}  // namespace

int PrintWorth(int matches) {
  const Season season = OnAllCores<Season>([matches](int core, int cores) {
    Season mine;
    for (int seed = core; seed < matches; seed += cores) Guard([&] { PlayOne(seed, mine); });
    mine.errors = Log::ErrorCount();
    return mine;
  });

  int outside = int(season.errors);
  std::printf("\n%-16s %12s %12s %12s\n", "wins %", "for him", "against him", "together");
  for (int stat = 0; stat < StatCount; ++stat) {
    const Worth his = WorthOf(season, stat, false), others = WorthOf(season, stat, true);
    const double together = his.wins - others.wins;
    const bool isOutside = together < Stats[stat].least || together > MostWorth;
    std::printf("%-16s %+12.1f %+12.1f %+12.1f%c +-%.1f\n", ToText(Stats[stat].type).c_str(), his.wins, others.wins,
                together, isOutside ? '*' : ' ', std::sqrt(his.variance + others.variance));
    outside += isOutside;
  }
  return outside;
}
