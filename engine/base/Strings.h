// Everyday work on strings, byte by byte. What needs to know about letters beyond ASCII is in Unicode.h.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

enum class EmptyPieces { Keep, Drop };

// "a,,b" has three pieces and "" has one, unless the empty ones are dropped.
std::vector<std::string> Split(std::string_view text, char separator, EmptyPieces empty = EmptyPieces::Keep);
std::vector<std::string> Split(std::string_view text, std::string_view separator,
                               EmptyPieces empty = EmptyPieces::Keep);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);

inline constexpr std::string_view Blanks = " \t\n\v\f\r";

std::string Trim(std::string_view text, std::string_view characters = Blanks);
std::string TrimStart(std::string_view text, std::string_view characters = Blanks);
std::string TrimEnd(std::string_view text, std::string_view characters = Blanks);

bool Contains(std::string_view text, std::string_view part);
// Every occurrence, from left to right; what was put in is not looked at again.
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

// Of a path: what stands behind its last slash.
inline std::string_view LastName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

// Only A to Z have a case here.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// Two lower-case digits for each byte; reading takes either case.
std::string ToHex(std::span<const uint8_t> bytes);
std::optional<std::vector<uint8_t>> FromHex(std::string_view text);

// The standard alphabet, padded with "="; reading skips blanks and line breaks.
std::string ToBase64(std::span<const uint8_t> bytes);
std::optional<std::vector<uint8_t>> FromBase64(std::string_view text);
