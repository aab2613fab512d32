// What the tuning tables make of the match, and how fast it runs without a window. `tune` prints much more.
#include "engine/base/Format.h"
#include "samples/match/trials/Trial.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Appearances = 5000;

Scorebook PrintBatting(std::string_view who, const Trial& trial) {
  const Scorebook book = trial.Run(Appearances);
  if (book.errors > 0) Fail("A match went wrong");
  const auto print = [who](const char* name, double value) { PrintFigure(Format("match.{0}.{1}", who, name), value); };
  print("average", book.user.average());
  print("strikeouts", 100 * book.user.strikeOuts());
  print("walks", 100 * book.user.walks());
  print("homeruns", 100 * book.user.homeRuns());
  print("runs", book.user.runs());
  return book;
}

}  // namespace

void Measure() {
  const Scorebook computer = PrintBatting("computer", {});
  PrintBatting("practised", {.user = Person::Practised});
  PrintBatting("new", {.user = Person::Newcomer});
  PrintFigure("match.headless.ratio", computer.gameSeconds / computer.processorSeconds);
}
