// Falsifies answers. They stay of the right type, but say what no server should: wrong signs, huge counts, unknown ids,
// lists and records that are absent. The same seed forges the same answers alike.
#pragma once

#include <string>

#include "engine/base/Random.h"
#include "protocol/core/Protocol.h"

struct Type;

const auto& Drawn(const auto& choices, Random& chance) { return choices[chance.Range(0, int(std::size(choices)))]; }

class Forger {
 public:
  explicit Forger(int seed) : chance(seed) {}

  // Now and then a copy in which a few members are wrong, else the answer itself. Each forgery is printed, so
  // that a crash shows what came before it.
  Ref<ZezGame::ProtocolRes> Forge(const Ref<ZezGame::ProtocolRes>& answer);

 private:
  std::string Spoil(const Type& type, void* value);
  std::string SpoilHolder(const Type& type, void* holder);
  void SpoilNumber(const Type& type, void* value);
  void SpoilPlain(const Type& type, void* value);

  Random chance;
};
