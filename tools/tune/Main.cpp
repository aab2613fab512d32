// Plays the real match without a window, on all cores, to see what the tuning tables make of it.
#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "match/Match.h"
#include "samples/Stage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/Rulebook.h"
#include "samples/match/trials/Trial.h"
#include "tools/tune/Tune.h"

namespace {

// Half of the appearances are the opponent's.
int Sweep(int appearances) {
  const Scorebook book = Trial{.anythingGoes = true}.Run(appearances / 2);
  std::printf("%.0f matches, %.0f plate appearances, %.0f errors and rulings; %.0f times real time\n", book.wins.count,
              book.user.walks.count + book.opponent.walks.count, book.errors, book.gameSeconds / book.processorSeconds);
  return int(book.errors);
}

void TellTurns() {
  Stage::StartClient();
  Onlooker::Attend()->turnEnded.Add(
      {Nobody, [](const TurnRecord& turn) { std::puts(Rulebook::Describe(turn).c_str()); }});
}

// Every build must print the same.
int PrintTurns(int appearances) {
  App app;
  App::Enter in(app);
  TellTurns();
  Scorebook book;
  for (uint64_t seed = 0; book.user.walks.count < appearances; ++seed)
    Trial{.anythingGoes = seed % 2 == 1}.Play(seed, book);
  return Log::ErrorCount();
}

// Somebody tries everything, with the same cards whatever the tables gain.
int PrintMatch(int seed) {
  App app;
  App::Enter in(app);
  TellTurns();
  Random lot(seed);
  Scorebook book;
  Trial{.user = Person::Adventurous(lot), .basesLoaded = false}.Play(seed, book);
  std::printf("\nAway %d, Home %d\n", Game().GetTeamScore(HomeAway::Away), Game().GetTeamScore(HomeAway::Home));
  return Log::ErrorCount();
}

// It has both halves, a home run, a triple, doubles, a single, fouls, a bunt, a drop and a steal.
constexpr int PinnedSeed = 184;

struct Command {
  std::string_view name;
  int (*run)(int number);
  int number;  // Without another behind the name.
  const char *unit, *what;
};

constexpr Command Commands[] = {
    {"batting", PrintBatting, 5000, "appearances",
     "the computer, a practised and a new player at bat, against their bands"},
    {"difficulties", PrintDifficulties, 3000, "appearances",
     "how each level of the computer does against the two players"},
    {"stats", PrintStats, 12'000, "appearances",
     "what thirty points more of each stat change, and how many matches they win"},
    {"worth", PrintWorth, 12'000, "matches", "how many matches thirty points more of each stat win"},
    {"claims", PrintClaims, 3000, "appearances", "that better cards and better play do better"},
    {"modes", PrintModes, 50, "tries", "how often a practised player clears each stage and drill"},
    {"league", PrintLeague, 64, "players", "how a new account's first league games go"},
    {"weeks", PrintWeeks, 200, "games", "whether each week's rule of the club league makes a game"},
    {"lessons", PrintLessons, 400, "games", "where the minutes of a lesson go, and what they bring"},
    {"sweep", Sweep, 100'000, "appearances", "anything goes, and the onlooker referees"},
    {"turns", PrintTurns, 100, "appearances", "each turn of the first few seeds, in words"},
    {"match", PrintMatch, PinnedSeed, "(its seed)",
     "each turn of one match, which ./test compares with tests/match/Pinned.txt"},
};

}  // namespace

int main(int argumentCount, char** arguments) {
  for (const Command& command : Commands) {
    if (argumentCount < 2 || command.name != arguments[1]) continue;
    const int asked = argumentCount > 2 ? std::atoi(arguments[2]) : 0;
    return command.run(asked > 0 ? asked : command.number) > 0;
  }
  std::puts("tune WHAT [NUMBER]");
  for (const Command& command : Commands)
    std::printf("  %-13s %6d %-12s %s\n", command.name.data(), command.number, command.unit, command.what);
  return 2;
}
