// The characters in a string. Strings are UTF-8 everywhere; a byte that is not reads as U+FFFD and never as an error.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Unicode {

inline constexpr char32_t Replacement = 0xFFFD;

// Reads the code point at `position`, which must lie inside the text, and moves past it.
char32_t Next(std::string_view text, size_t& position);
void Append(std::string& text, char32_t codePoint);
bool IsValid(std::string_view text);

std::u32string ToCodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view codePoints);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);
size_t Utf16Length(std::string_view text);

// A text element is one character together with the combining marks that follow it.
std::vector<std::string> TextElements(std::string_view text);
size_t TextElementCount(std::string_view text);

bool IsLetter(char32_t codePoint);
bool IsUpper(char32_t codePoint);
bool IsLower(char32_t codePoint);
bool IsDigit(char32_t codePoint);  // a decimal digit of any script
bool IsLetterOrDigit(char32_t codePoint);
bool IsCombiningMark(char32_t codePoint);
bool IsWhiteSpace(char32_t codePoint);
bool IsWordCharacter(char32_t codePoint);  // a letter, a digit, an accent, or a connector such as "_"

// The same in every language. A character without another case stays as it is.
char32_t ToUpper(char32_t codePoint);
char32_t ToLower(char32_t codePoint);

// For comparing: texts that differ in case alone become the same.
std::string FoldCase(std::string_view text);

// Alphabetical order as readers of a language ("en", "ko-KR"; none for the common order) expect it: below, at or
// above zero.
int Compare(std::string_view a, std::string_view b, std::string_view locale = {});

// The ASCII form of an international domain name ("bücher.example" is "xn--bcher-kva.example"); none if it has none.
std::optional<std::string> DomainToAscii(std::string_view domain);

}  // namespace Unicode
