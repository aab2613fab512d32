/*
 * Makes the server's dice and the seeds behind them. A seed is mixed step by step through Stirred,
 * either from the account's kept Luck or from a purpose, an id and a period. The draws then come
 * from the generator inside the Dice.
 */
#include "localserver/rules/Chance.h"

#include <numeric>

#include "engine/scene/App.h"

namespace LocalServer {
namespace {

// Neighbouring numbers give unrelated seeds.
uint64_t Stirred(uint64_t seed, uint64_t number) {
  Random random(seed ^ number);
  // Drawn in a statement of its own because the operands of | may be evaluated in either order,
  // which could swap the halves.
  const uint64_t high = random.Next();
  return high << 32 | random.Next();
}

}  // namespace

Dice Dice::Of(Call& call) {
  const auto luck = call.account->Kept<Luck>();
  luck->SeedOnce(call.account->Suid);
  return Dice(Stirred(Stirred(luck->Seed, 0), ++luck->Uses));
}

Dice Dice::For(std::string_view purpose, int64_t id, int64_t period) {
  uint64_t seed = 0;
  for (uint8_t letter : purpose) seed = Stirred(seed, letter);
  return Dice(Stirred(Stirred(seed, id), period));
}

double Dice::Share() { return random.Next() * 0x1p-32; }

int Dice::Weighted(std::span<const int> weights) {
  // With weights 2, 3 and 5 and a mark of 4, taking off 2 leaves 2 and taking off 3 leaves -1, so
  // index 1 is chosen.
  int mark = Index(std::reduce(weights.begin(), weights.end()));
  int index = 0;
  while ((mark -= weights[index]) >= 0) ++index;
  return index;
}

int Dice::Index(size_t count) {
  if (count == 0) Fail("There is nothing to draw from");
  return random.Range(0, int(count));
}

// Accounts that live only in memory are a test's, which must go the same way each time.
void Luck::SeedOnce(int64_t suid) {
  const App::Options& app = App::Current().options;
  // A seed of 0 stands for not yet seeded; another value is kept as it is.
  if (Seed == 0) Seed = app.dataFolder.empty() ? Stirred(app.seed, suid) : Random::Unpredictable();
}

}  // namespace LocalServer
