// Not called by the game.
// The built-in types and their short keywords, for tools that write source text: int32_t is "int", and its optional
// form "int?".
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/base/Time.h"

namespace G::Util::TypeEx {

// These stand for the types that have a keyword, but no type of their own in the engine.
struct Guid {
  std::array<uint8_t, 16> bytes{};
};
struct DateTimeOffset {
  DateTime time;
  TimeSpan offset;
};
enum class IntPtr : intptr_t {};
enum class UIntPtr : uintptr_t {};

// Each gives nothing for what is not in the table. A type's run-time name is that of its type_info.
std::optional<std::string> GetKeyword(std::type_index type);
std::optional<std::string> GetKeyword(std::string_view runtimeName);
std::optional<std::type_index> GetType(std::string_view keyword);

// Optional forms can be unsigned, but are not numeric. Nor are the native integers.
bool IsUnsigned(std::type_index type);
bool IsNumeric(std::type_index type);

}  // namespace G::Util::TypeEx
