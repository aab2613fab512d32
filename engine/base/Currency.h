// Money as the countries of the world write it.
#pragma once

#include <string>
#include <string_view>

namespace Currency {

// In the money of a locale such as "en-US": "$1,234.50".
std::string Print(double amount, std::string_view locale);

// "€" for "EUR", as the first country that pays with it writes it; empty when none does.
std::string SymbolOf(std::string_view code);

}  // namespace Currency
