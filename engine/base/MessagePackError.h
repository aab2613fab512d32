// The one way in which reading or writing MessagePack fails.
#pragma once

#include <stdexcept>
#include <string>

namespace MessagePack {

// what() says it all: "The number does not fit, in Zez::Batter.StarGrade (at Team.Batters[3].StarGrade)".
struct Error : std::runtime_error {
  explicit Error(const std::string& why, const std::string& where = {}) : runtime_error(why + where), reason(why) {}

  std::string reason;  // without the place
  std::string record;  // the innermost one; empty outside any record
  std::string member;
};

}  // namespace MessagePack
