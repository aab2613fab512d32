// The countries that a player can stand for. Their flags: app/common/Flags.h.
#pragma once

#include <string>

#include "engine/base/Map.h"

enum class CountriesNames : int32_t {
#define COUNTRY(code, name) code,
#include "core/Countries.inc"
#undef COUNTRY
};

namespace CountriesFlags {

// From two-letter code to name, in the order of the codes. Every name begins with a blank, which labels show.
const Map<std::string, std::string>& countryCodes_NamesMapping();

}  // namespace CountriesFlags
