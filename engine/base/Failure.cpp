#include "engine/base/Failure.h"

void Fail(const std::string& why) { throw Failure(why); }

void FailAbsent() { Fail("Something absent was used"); }

void FailIndex(size_t index, size_t size) {
  Fail("Index " + std::to_string(static_cast<ptrdiff_t>(index)) + " is outside a list of " + std::to_string(size));
}
