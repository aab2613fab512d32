/*
 * Splits the dotted version text into four numbers.
 */
#include "protocol/records/Version.h"

#include <charconv>

namespace Zez::Version {

List<uint16_t> Array() {
  List<uint16_t> numbers = {0, 0, 0, 0};
  const char* next = Text.data();
  const char* const end = next + Text.size();
  for (uint16_t& number : numbers) {
    next = std::from_chars(next, end, number).ptr;
    // Steps over the dot, but not past the end.
    if (next != end) ++next;
  }
  return numbers;
}

}  // namespace Zez::Version
