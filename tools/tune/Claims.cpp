#include <cstdio>

#include "samples/match/trials/Trial.h"
#include "tools/tune/Tune.h"

namespace {

class Claims {
 public:
  explicit Claims(int appearances) : appearances(appearances) {}

  void OfTeams();
  void OfPlay();

  int untrue = 0;

 private:
  Scorebook Run(const Trial& trial) {
    const Scorebook book = trial.Run(appearances);
    untrue += int(book.errors);
    return book;
  }

  void Rises(const char* claim, std::initializer_list<double> values) {
    const bool holds = std::ranges::adjacent_find(values, std::greater_equal()) == values.end();
    untrue += !holds;
    std::printf("%c %-62s", holds ? ' ' : '*', claim);
    for (double value : values) std::printf(" %7.3g", value);
    std::puts("");
  }

  const int appearances;
  const Scorebook even = Run({}), practised = Run({.user = Person::Practised});
};

void Claims::OfTeams() {
  constexpr double Chance = 0.08;
  const Scorebook better = Run({.usersCards = {65}}), best = Run({.usersCards = {100}});
  const Scorebook stars = Run({.usersCards = {150}, .opponentsCards = {150}}),
                  beginner = Run({.user = Person::Newcomer});
  Rises("Equal sides win as often as they lose", {-Chance, even.wins() - even.losses(), Chance});
  Rises("Cards of 50, 65 and 100 win more and more", {even.wins(), better.wins(), best.wins()});
  Rises("A practised player wins more than a new one", {beginner.wins(), practised.wins()});
  Rises("Cards of 150 against their like: the average", {0.27, stars.user.average(), 0.36});
  Rises("The same: walks", {stars.user.walks(), 0.13});
  Rises("The same: home runs", {stars.user.homeRuns(), 0.08});
}

void Claims::OfPlay() {
  constexpr int SmallPark = 4, LargePark = 14;
  constexpr double CentreField = 90;
  const auto& [plain, perfect, critical] = practised.user.speedByContact;
  const auto& missed = even.user.missesByRelease;
  const BattingLine& bat = practised.user;
  Rises("Plain, perfect and critical contact: the exit speed", {plain(), perfect(), critical()});
  Rises("Plain, perfect and critical pitches: the misses", {missed[0](), missed[1](), missed[2]()});
  Rises("Early swings pull, left-handed and right-handed",
        {bat.earlyDirection[false](), CentreField, bat.earlyDirection[true]()});
  Rises("Chasing weakens contact", {bat.speedByZone[false](), bat.speedByZone[true]()});

  Person::Habits level = Person::Practised;
  level.aims = 1;
  Person::Habits under = level;
  under.aimsUnder = 0.05f;
  Rises("Aiming under the ball lifts it", {Run({.user = level}).user.height(), Run({.user = under}).user.height()});
  Rises("Smaller parks give more home runs", {Run({.user = level, .stadium = LargePark}).user.homeRuns(),
                                              Run({.user = level, .stadium = SmallPark}).user.homeRuns()});
}

}  // namespace

int PrintClaims(int appearances) {
  Claims claims(appearances);
  claims.OfTeams();
  claims.OfPlay();
  return claims.untrue;
}
