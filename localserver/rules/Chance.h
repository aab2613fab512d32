// All of the server's draws. The App's generator is the client's, and never used here.
//
//   if (Dice::Of(call).Happens(row->ProbabilityMin)) ...
//   Dice dice = Dice::For("DailyDeals", call.account->Suid, today.number);
#pragma once

#include <span>
#include <string_view>

#include "engine/base/Random.h"
#include "localserver/Feature.h"

namespace LocalServer {

class Dice {
 public:
  // New ones at each call, from the account's own generator. A refusal takes the call back, so it buys no second try.
  static Dice Of(Call& call);
  // The same ones for the same arguments: for what must look the same twice.
  static Dice For(std::string_view purpose, int64_t id, int64_t period = 0);

  // A copy would repeat the draws.
  Dice(Dice&&) = default;

  int Between(int least, int most) { return random.Range(least, most + 1); }
  double Share();  // From 0 up to but not including 1.
  bool Happens(double probability) { return Share() < probability; }
  // Up or down, so that it is right on average.
  int Round(double amount) { return int(amount + Share()); }
  // An index, as likely as its weight. One weight must be above 0.
  int Weighted(std::span<const int> weights);

  // Of a List or a vector that is not empty.
  template <class Things>
  auto Pick(const Things& things) {
    return things[Index(things.size())];
  }
  // The same, and it is gone from the vector.
  template <class T>
  T Take(std::vector<T>& things) {
    std::swap(things[Index(things.size())], things.back());
    const T taken = things.back();
    things.pop_back();
    return taken;
  }

 private:
  explicit Dice(uint64_t seed) : random(seed) {}

  int Index(size_t count);

  Random random;
};

// The account's generator.
struct Luck {
  static constexpr char KeptAs[] = "Luck";

  void SeedOnce(int64_t suid);

  uint64_t Seed{};
  uint64_t Uses{};
  FIELDS(Seed, Uses)
};

}  // namespace LocalServer
