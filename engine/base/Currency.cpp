/*
 * Formats amounts of money and looks up currency symbols with ICU's locale data, handing its text
 * out as UTF-8.
 */
#include "engine/base/Currency.h"

#include <unicode/dcfmtsym.h>
#include <unicode/locid.h>
#include <unicode/numfmt.h>

#include <memory>
#include <span>

#include "engine/base/Failure.h"

namespace {

std::string ToUtf8(const icu::UnicodeString& text) {
  std::string utf8;
  return text.toUTF8String(utf8);
}

}  // namespace

std::string Currency::Print(double amount, std::string_view locale) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::Locale place = icu::Locale::forLanguageTag(std::string(locale), status);
  const std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createCurrencyInstance(place, status));
  // ICU calls do nothing once status holds a failure, so one test covers both calls above; it must
  // come before format is used, which may then be null.
  if (U_FAILURE(status)) Fail("There is no locale " + std::string(locale));
  icu::UnicodeString text;
  return ToUtf8(format->format(amount, text));
}

std::string Currency::SymbolOf(std::string_view code) {
  using Symbols = icu::DecimalFormatSymbols;
  int32_t count = 0;
  const icu::Locale* first = icu::Locale::getAvailableLocales(count);
  for (const icu::Locale& place : std::span(first, count)) {
    // A locale such as "en" names no country and so no currency of its own.
    if (std::string_view(place.getCountry()).empty()) continue;
    UErrorCode status = U_ZERO_ERROR;
    const Symbols symbols(place, status);
    // The international symbol is the three-letter code, such as "EUR"; the first match in ICU's
    // order decides.
    if (U_FAILURE(status) || ToUtf8(symbols.getSymbol(Symbols::kIntlCurrencySymbol)) != code) continue;
    return ToUtf8(symbols.getSymbol(Symbols::kCurrencySymbol));
  }
  return "";
}
