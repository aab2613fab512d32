#include "tables/economy/SkippedTime.h"

#include <charconv>
#include <cmath>

int GemsToSkip(TimeSpan left, int gems, int wholeSeconds) {
  const double seconds = static_cast<double>(std::max<int64_t>(left.ticks, 0)) / TimeSpan::TicksPerSecond;
  double price = seconds * gems / wholeSeconds;
  // To 15 digits, or noise in the last bits would cost a gem.
  char digits[32];
  std::from_chars(digits, std::to_chars(digits, std::end(digits), price, std::chars_format::scientific, 14).ptr, price);
  return static_cast<int>(std::ceil(price));
}
