// The countries that a player can stand for, and their flags.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Map.h"
#include "engine/base/Ref.h"

class Picture;

enum class CountriesNames : int32_t {
#define COUNTRY(code, name) code,
#include "core/Countries.inc"
#undef COUNTRY
};

namespace CountriesFlags {

// From two-letter code to name, in the order of the codes. Every name begins with a blank, which labels show.
const Map<std::string, std::string>& countryCodes_NamesMapping();

// Absent for a code that is not in the list.
Ref<Picture> LoadFlagTexture(std::string_view code);
// For any code that has a picture. In both, TW has another flag where Global::IsChineseIp is set.
Ref<Picture> LoadFlag(std::string_view code);

}  // namespace CountriesFlags
