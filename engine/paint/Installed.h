// Fonts and flags come from packages of the distribution.
#pragma once

#include <string>
#include <string_view>

namespace Painting {

// Where a file is, given from the data folders on ("fonts/truetype/…"); empty when it is not installed.
std::string FindInstalled(std::string_view path);

}  // namespace Painting
