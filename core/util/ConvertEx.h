// Keys and versions as text. Each throws for a text that is none.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace G::Util::ConvertEx {

std::array<uint32_t, 4> ToKey(std::string_view base62);
std::string ToBase62(std::span<const uint32_t> key);

// "1.4" is 1, 4, 0, 0.
std::array<uint16_t, 4> ToVersion(std::string_view version);
std::string FromVersion(std::span<const uint16_t> version);

}  // namespace G::Util::ConvertEx
