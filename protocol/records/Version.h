// The version of the protocol that this build speaks. The server judges it in the handshake.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/List.h"

namespace Zez::Version {

inline constexpr std::string_view Text = "1.0.0.0";

List<uint16_t> Array();  // the four numbers of Text, in a list of the caller's own

}  // namespace Zez::Version
