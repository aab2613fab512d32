/*
 * Throws the engine's exception with messages made for the kinds of misuse that checked accesses
 * meet.
 */
#include "engine/base/Failure.h"

void Fail(const std::string& why) { throw Failure(why); }

void FailAbsent(std::string_view function) {
  constexpr std::string_view Before = "[T = ";
  const size_t start = function.find(Before) + Before.size();
  Fail("An absent " + std::string(function.substr(start, function.size() - 1 - start)) + " was used");
}

void FailIndex(size_t index, size_t size) {
  // The cast shows an index that wrapped below zero as -1, not as a huge number.
  Fail("Index " + std::to_string(static_cast<ptrdiff_t>(index)) + " is outside a list of " + std::to_string(size));
}
