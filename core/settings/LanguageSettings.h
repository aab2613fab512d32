// The one language that the game shows and sends. It is kept in the store under "Language".
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/base/Format.h"
#include "protocol/core/AccountEnums.h"

namespace LanguageSettings {

inline constexpr std::array LanguageList{Zez::Language::Korean, Zez::Language::English, Zez::Language::Japanese,
                                         Zez::Language::ChineseTraditional, Zez::Language::Spanish};

// Takes the stored language; at the first start, the phone's if the game has it. Until then it is English.
void Initialize();

Zez::Language Current();
// The texts follow at the next load of the tables.
void SetCurrent(Zez::Language language);
void Save();

// In these, a language that is not in the list counts as English.
int GetIndex(Zez::Language language);
std::string GetName(Zez::Language language);
std::string GetShortName(Zez::Language language = Current());
bool IsShortName(std::string_view text);

// How it writes numbers.
NumberStyle Numbers();
// Whether speeds and lengths are shown in metric units.
bool IsKmType();

}  // namespace LanguageSettings
