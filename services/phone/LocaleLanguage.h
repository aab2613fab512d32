// Not called by the game.
// The phone's language as an ISO 639 code.
#pragma once

#include <string>

namespace Vastel::LocaleLanguage {

// Of two or three letters. Chinese has "-CN" or "-TW" after it; when the phone does not say, it is English.
std::string GetISO639Code(int chars);

}  // namespace Vastel::LocaleLanguage
