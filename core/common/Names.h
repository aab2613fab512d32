// What players may call their teams, clubs and cards.
#pragma once

#include <string>
#include <string_view>

namespace Common {

// Without `replaceStr`, and without the pictographs and private characters that a name may not hold.
std::string GetInputString(std::string_view text, std::string_view replaceStr = {});
// Whether it loses nothing by that, and the fonts draw all of it. None of them draws a blank.
bool CanBeAName(std::string_view text);
// A card's may be several words, with blanks of either breadth.
bool CanBeACardsName(std::string_view text);

}  // namespace Common
