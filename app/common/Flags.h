// The flags of the countries. TW has another one where Global::IsChineseIp is set.
#pragma once

#include <string_view>

#include "engine/base/Ref.h"

class Picture;

namespace CountriesFlags {

// Absent for a code that is not in the list of core/CountriesFlags.h.
Ref<Picture> LoadFlagTexture(std::string_view code);
// For any code that has a picture.
Ref<Picture> LoadFlag(std::string_view code);

}  // namespace CountriesFlags
