/*
 * Works on UTF-8 text through ICU and keeps no state between calls. Decode turns bytes into code
 * points for Next and IsValid, and Next feeds ToCodePoints, on which the conversion to UTF-16 and
 * the splitting into text elements are built. Append is the way back from code points to UTF-8.
 * Folding, comparison and domain names hand the whole text to ICU.
 */
#include "engine/base/Unicode.h"

#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/uidna.h>
#include <unicode/unistr.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/base/Strings.h"

namespace Unicode {
namespace {

constexpr size_t LongestDomain = 255;

// Negative for bytes that are no character.
UChar32 Decode(std::string_view text, size_t& position) {
  const auto* bytes = reinterpret_cast<const uint8_t*>(text.data() + position);
  // No character takes more than U8_MAX_LENGTH bytes, and the cap keeps the count within int32_t
  // however long the text is.
  const auto available = int32_t(std::min<size_t>(text.size() - position, U8_MAX_LENGTH));
  int32_t used = 0;
  UChar32 codePoint = 0;
  U8_NEXT(bytes, used, available, codePoint);
  // At least one byte is used up even when it is bad, so loops over a text come to an end.
  position += used;
  return codePoint;
}

bool HasCategory(char32_t codePoint, uint32_t categories) {
  return (U_GET_GC_MASK(UChar32(codePoint)) & categories) != 0;
}

// Accents sit on anything that is printed.
bool TakesMarks(char32_t codePoint) { return !HasCategory(codePoint, U_GC_M_MASK | U_GC_CC_MASK | U_GC_CF_MASK); }

void Check(UErrorCode status) {
  // Warnings pass, such as the one for a locale that falls back to the default rules.
  if (U_FAILURE(status)) throw std::runtime_error(std::string("Unicode: ") + u_errorName(status));
}

}  // namespace

char32_t Next(std::string_view text, size_t& position) {
  const UChar32 codePoint = Decode(text, position);
  return codePoint < 0 ? Replacement : char32_t(codePoint);
}

void Append(std::string& text, char32_t codePoint) {
  // U8_APPEND_UNSAFE checks nothing, so values that UTF-8 cannot carry are replaced first: U+D800
  // is written as U+FFFD.
  if (codePoint > UCHAR_MAX_VALUE || U_IS_SURROGATE(codePoint)) codePoint = Replacement;
  uint8_t bytes[U8_MAX_LENGTH];
  int32_t length = 0;
  U8_APPEND_UNSAFE(bytes, length, codePoint);
  text.append(bytes, bytes + length);
}

bool IsValid(std::string_view text) {
  for (size_t position = 0; position < text.size();) {
    // Asks Decode and not Next, because a U+FFFD that is properly written in the text is valid.
    if (Decode(text, position) < 0) return false;
  }
  return true;
}

std::u32string ToCodePoints(std::string_view text) {
  std::u32string codePoints;
  for (size_t position = 0; position < text.size();) codePoints += Next(text, position);
  return codePoints;
}

std::string FromCodePoints(std::u32string_view codePoints) {
  std::string text;
  for (char32_t codePoint : codePoints) Append(text, codePoint);
  return text;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  for (char32_t codePoint : ToCodePoints(text)) {
    if (U_IS_BMP(codePoint)) {
      units += char16_t(codePoint);
    } else {
      // Above U+FFFF a character takes two units: U+1F600 becomes D83D DE00.
      units += {U16_LEAD(codePoint), U16_TRAIL(codePoint)};
    }
  }
  return units;
}

std::string FromUtf16(std::u16string_view units) {
  std::string text;
  for (size_t position = 0; position < units.size();) {
    UChar32 codePoint = 0;
    // Joins a lead and a trail unit into one code point. A lone surrogate comes out as itself, and
    // Append turns it into U+FFFD.
    U16_NEXT(units, position, units.size(), codePoint);
    Append(text, char32_t(codePoint));
  }
  return text;
}

size_t Utf16Length(std::string_view text) { return ToUtf16(text).size(); }

std::vector<std::string> TextElements(std::string_view text) {
  std::vector<std::string> elements;
  bool takesMarks = false;
  for (char32_t codePoint : ToCodePoints(text)) {
    // A mark at the start, or after a control character, has nothing to sit on and opens its own
    // element. "e", U+0301, a line feed and U+0301 give three elements: the accented e, the line
    // feed and the bare mark.
    if (!takesMarks || !IsCombiningMark(codePoint)) {
      elements.emplace_back();
      takesMarks = TakesMarks(codePoint);
    }
    Append(elements.back(), codePoint);
  }
  return elements;
}

size_t TextElementCount(std::string_view text) { return TextElements(text).size(); }

bool IsLetter(char32_t codePoint) { return HasCategory(codePoint, U_GC_L_MASK); }

bool IsUpper(char32_t codePoint) { return HasCategory(codePoint, U_GC_LU_MASK); }

bool IsLower(char32_t codePoint) { return HasCategory(codePoint, U_GC_LL_MASK); }

// One character gives one, so "ß", whose capital form is "SS", stays as it is.
char32_t ToUpper(char32_t codePoint) { return char32_t(u_toupper(UChar32(codePoint))); }

char32_t ToLower(char32_t codePoint) { return char32_t(u_tolower(UChar32(codePoint))); }

std::string FoldCase(std::string_view text) {
  std::string folded;
  // Full folding may lengthen the text: "ß" becomes "ss".
  return icu::UnicodeString::fromUTF8(text).foldCase().toUTF8String(folded);
}

bool IsDigit(char32_t codePoint) { return HasCategory(codePoint, U_GC_ND_MASK); }

bool IsLetterOrDigit(char32_t codePoint) { return IsLetter(codePoint) || IsDigit(codePoint); }

bool IsCombiningMark(char32_t codePoint) { return HasCategory(codePoint, U_GC_M_MASK); }

bool IsWhiteSpace(char32_t codePoint) { return u_isUWhiteSpace(UChar32(codePoint)); }

bool IsWordCharacter(char32_t codePoint) {
  return IsLetterOrDigit(codePoint) || HasCategory(codePoint, U_GC_MN_MASK | U_GC_PC_MASK);
}

int Compare(std::string_view a, std::string_view b, std::string_view locale) {
  UErrorCode status = U_ZERO_ERROR;
  const std::unique_ptr<UCollator, decltype(&ucol_close)> collator(
      ucol_open(Replace(locale, "-", "_").c_str(), &status), ucol_close);
  // ICU calls return at once when the status already holds a failure, so the one Check below
  // covers the opening too. The collator is closed on every way out, the throw included.
  const int order = ucol_strcollUTF8(collator.get(), a.data(), int32_t(a.size()), b.data(), int32_t(b.size()), &status);
  Check(status);
  return order;
}

std::optional<std::string> DomainToAscii(std::string_view domain) {
  UErrorCode status = U_ZERO_ERROR;
  // Nontransitional mapping keeps "ß" as a letter of its own instead of turning it into "ss".
  constexpr uint32_t Options = UIDNA_CHECK_BIDI | UIDNA_CHECK_CONTEXTJ | UIDNA_NONTRANSITIONAL_TO_ASCII;
  const std::unique_ptr<UIDNA, decltype(&uidna_close)> mapping(uidna_openUTS46(Options, &status), uidna_close);
  // Failing to open the mapping says nothing about the domain, so it throws, while a domain that
  // cannot be converted gives none.
  Check(status);

  char ascii[LongestDomain + 1];
  UIDNAInfo info = UIDNA_INFO_INITIALIZER;
  // Broken naming rules are gathered in info.errors and leave the status a success, so both are
  // tested. A result too long for the buffer sets a failure status and gives none.
  const int32_t length =
      uidna_nameToASCII_UTF8(mapping.get(), domain.data(), int32_t(domain.size()), ascii, sizeof ascii, &info, &status);
  // Domains such as "ab--cd.example" are in use, whatever the standard reserves.
  if (U_FAILURE(status) || (info.errors & ~UIDNA_ERROR_HYPHEN_3_4) != 0) return std::nullopt;
  return std::string(ascii, length);
}

}  // namespace Unicode
