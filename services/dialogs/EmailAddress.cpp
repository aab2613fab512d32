/*
 * Tests addresses in two ways. IsValidEmail rules out what may not occur and converts the domain
 * to ASCII before judging it, while IsPlainEmail splits the address and admits only listed
 * characters in each part.
 */
#include "services/dialogs/EmailAddress.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace Vastel::CanvasCommon {

namespace {

// At least one character, and none but word characters and the given ones.
bool IsWord(std::string_view text, std::u32string_view alsoAllowed = {}) {
  return !text.empty() && std::ranges::all_of(Unicode::ToCodePoints(text), [=](char32_t character) {
    return Unicode::IsWordCharacter(character) || alsoAllowed.find(character) != alsoAllowed.npos;
  });
}

bool IsEnding(std::string_view part) {
  // Counts code points and not bytes, so a letter outside ASCII counts as one.
  size_t length = Unicode::ToCodePoints(part).size();
  return IsWord(part) && length >= 2 && length <= 3;
}

bool IsSolid(std::string_view text) {
  return !text.empty() && !Contains(text, "@") &&
         std::ranges::none_of(Unicode::ToCodePoints(text), Unicode::IsWhiteSpace);
}

}  // namespace

bool IsValidEmail(std::string_view email) {
  size_t at = email.find('@');
  if (at == email.npos || !IsSolid(email.substr(0, at))) return false;
  std::optional<std::string> domain = Unicode::DomainToAscii(email.substr(at + 1));
  // The search starts at 1, so a leading dot does not count. "a.b" passes with 1 < 2; "a." fails
  // with 1 < 1, and without a dot npos is too large.
  return domain && IsSolid(*domain) && domain->find('.', 1) < domain->size() - 1;
}

bool IsPlainEmail(std::string_view email) {
  std::vector<std::string> halves = Split(email, '@');
  // A second at sign would make three halves.
  if (halves.size() != 2 || !IsWord(halves[0], U".-")) return false;
  std::vector<std::string> parts = Split(halves[1], '.');
  return parts.size() >= 2 && IsWord(parts[0], U"-") && std::all_of(parts.begin() + 1, parts.end(), IsEnding);
}

}  // namespace Vastel::CanvasCommon
