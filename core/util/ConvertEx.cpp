/*
 * Turns 16-byte keys and dotted version numbers into text and back. A key goes through Base62 with
 * its bytes as they lie in memory, so both directions must run with the same byte order. A version
 * is split at its dots and read piece by piece.
 */
#include "core/util/ConvertEx.h"

#include <cstring>
#include <vector>

#include "core/util/Base62.h"
#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace G::Util::ConvertEx {

constexpr size_t KeySize = 16;

std::array<uint32_t, 4> ToKey(std::string_view base62) {
  const Bytes bytes = Base62::FromBase62(base62);
  if (bytes.size() < KeySize) Fail("Wrong Key Length");
  std::array<uint32_t, 4> key;
  std::memcpy(key.data(), bytes.data(), KeySize);
  return key;
}

std::string ToBase62(std::span<const uint32_t> key) {
  if (key.size_bytes() != KeySize) Fail("Wrong Key Length");
  return Base62::ToBase62({reinterpret_cast<const uint8_t*>(key.data()), KeySize});
}

std::array<uint16_t, 4> ToVersion(std::string_view version) {
  std::array<uint16_t, 4> parts{};
  const std::vector<std::string> pieces = Split(version, '.');
  for (size_t i = 0; i < pieces.size() && i < parts.size(); ++i) {
    // A blank piece keeps its 0, so "1..3" is 1, 0, 3, 0.
    if (Trim(pieces[i]).empty()) continue;
    std::optional<uint64_t> part = ParseUInt64(pieces[i]);
    // The limit is tested on the 64-bit value, before the cast could cut 65536 down to 0.
    if (!part || *part > UINT16_MAX) Fail(Format("\"{0}\" is no version", version));
    parts[i] = uint16_t(*part);
  }
  return parts;
}

std::string FromVersion(std::span<const uint16_t> version) {
  std::vector<std::string> pieces;
  for (uint16_t part : version) pieces.push_back(ToText(part));
  return Join(pieces, ".");
}

}  // namespace G::Util::ConvertEx
