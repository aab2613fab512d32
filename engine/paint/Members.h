// Says which members a family of pictures has. A list is words between blanks, in which [01-14] stands for each of
// those numbers, written as wide as the first, and (Gold|Gem) for each of those texts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Painting {

// In the order of the list. Throws when it is faulty.
std::vector<std::string> Members(std::string_view list);

}  // namespace Painting
