// Not called by the game.
// A version number of four parts. Two versions go together when their first two parts do.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace G::Util {

class Version {
 public:
  using Parts = std::array<uint16_t, 4>;

  Version() = default;
  Version(uint16_t major, uint16_t minor, uint16_t third, uint16_t fourth) : array{major, minor, third, fourth} {}
  // Missing parts are 0, and those after the fourth are ignored.
  explicit Version(std::span<const uint16_t> version);
  explicit Version(std::string_view version) : array(ToArray(version)) {}

  bool Check(uint16_t major, uint16_t minor) const { return array[0] == major && array[1] == minor; }
  bool Check(std::span<const uint16_t> version) const { return version.size() >= 2 && Check(version[0], version[1]); }
  bool Check(std::string_view version) const { return Check(ToArray(version)); }

  const Parts& ToArray() const { return array; }
  std::string ToString() const;

  // Throws for more than four pieces, and for one that is no 16-bit number.
  static Parts ToArray(std::string_view version);
  static Parts ToArray(const Version* version) { return version ? version->array : Parts{}; }
  static std::string ToString(std::span<const uint16_t> version) { return Version(version).ToString(); }
  static std::string ToString(const Version* version) { return ToString(ToArray(version)); }

 private:
  Parts array{};
};

}  // namespace G::Util
