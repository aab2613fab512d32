// User ids as players read and type them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Common {

// A user id as twelve characters, with a "-" after every `dash` of them. Both throw for what is no id.
std::string SuidToString(int64_t suid, int dash = 0);
int64_t StringToSuid(std::string_view id);

}  // namespace Common
