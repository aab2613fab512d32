/*
 * Splits, joins, trims and recodes byte strings; each result is a new string or vector and no
 * state is kept between calls. Hex and Base64 run through the same pair, WriteDigits and
 * ReadDigits, which differ only in alphabet and bits per digit. Replace is Split followed by Join.
 * The two decoders answer malformed text with nullopt.
 */
#include "engine/base/Strings.h"

namespace {

constexpr size_t NotFound = std::string_view::npos;
constexpr std::string_view HexDigits = "0123456789abcdef";
constexpr std::string_view Base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Cuts the bytes into digits of `width` bits, the highest bits first; the last digit is filled up with zeros.
std::string WriteDigits(std::span<const uint8_t> bytes, std::string_view alphabet, int width) {
  std::string text;
  uint32_t bits = 0;
  int bitCount = 0;
  for (uint8_t byte : bytes) {
    bits = bits << 8 | byte;
    for (bitCount += 8; bitCount >= width; bitCount -= width) {
      // The remainder works as a bit mask, because the alphabet has exactly 2^width digits; it
      // also hides older bits still standing above.
      text += alphabet[(bits >> (bitCount - width)) % alphabet.size()];
    }
  }
  // In Base64 the byte 0x4D gives 010011, "T", and leaves 01, which is filled up to 010000, "Q".
  if (bitCount > 0) text += alphabet[(bits << (width - bitCount)) % alphabet.size()];
  return text;
}

std::optional<std::vector<uint8_t>> ReadDigits(std::string_view text, std::string_view alphabet, int width) {
  std::vector<uint8_t> bytes;
  uint32_t bits = 0;
  int bitCount = 0;
  for (char digit : text) {
    const size_t value = alphabet.find(digit);
    if (value == NotFound) return std::nullopt;
    bits = bits << width | uint32_t(value);
    bitCount += width;
    // A digit has fewer than 8 bits, so it completes one byte at most and needs no inner loop.
    if (bitCount < 8) continue;
    bitCount -= 8;
    bytes.push_back(uint8_t(bits >> bitCount));
  }
  // Three hex digits leave 4 bits and fail; two Base64 digits leave 4 of 6, which are dropped as
  // filling.
  if (bitCount >= width) return std::nullopt;  // a digit that belongs to no byte
  return bytes;
}

std::string ChangeCase(std::string_view text, char fromA, char toA) {
  std::string changed(text);
  for (char& character : changed) {
    // Bytes outside the 26 letters, those of UTF-8 sequences included, stay as they are.
    if (character >= fromA && character < fromA + 26) character = char(character - fromA + toA);
  }
  return changed;
}

}  // namespace

std::vector<std::string> Split(std::string_view text, char separator, EmptyPieces empty) {
  return Split(text, std::string_view(&separator, 1), empty);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyPieces empty) {
  std::vector<std::string> pieces;
  while (true) {
    // An empty separator would be found at 0 for ever; treated as not found, it leaves the text in
    // one piece.
    const size_t end = separator.empty() ? NotFound : text.find(separator);
    const std::string_view piece = text.substr(0, end);
    if (!piece.empty() || empty == EmptyPieces::Keep) pieces.emplace_back(piece);
    if (end == NotFound) return pieces;
    text.remove_prefix(end + separator.size());
  }
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
  std::string text;
  for (size_t i = 0; i < pieces.size(); i++) {
    if (i > 0) text += separator;
    text += pieces[i];
  }
  return text;
}

std::string Trim(std::string_view text, std::string_view characters) {
  return TrimStart(TrimEnd(text, characters), characters);
}

std::string TrimStart(std::string_view text, std::string_view characters) {
  const size_t first = text.find_first_not_of(characters);
  // When nothing remains, substr(npos) would throw, hence the test.
  return first == NotFound ? "" : std::string(text.substr(first));
}

std::string TrimEnd(std::string_view text, std::string_view characters) {
  const size_t last = text.find_last_not_of(characters);
  return last == NotFound ? "" : std::string(text.substr(0, last + 1));
}

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != NotFound; }

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
  // An empty `from` changes nothing, since Split then returns the whole text.
  return Join(Split(text, from), to);
}

std::string ToLower(std::string_view text) { return ChangeCase(text, 'A', 'a'); }

std::string ToUpper(std::string_view text) { return ChangeCase(text, 'a', 'A'); }

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
  return a.size() == b.size() && ToLower(a) == ToLower(b);
}

std::string ToHex(std::span<const uint8_t> bytes) { return WriteDigits(bytes, HexDigits, 4); }

// Lowered first, because HexDigits holds only small letters.
std::optional<std::vector<uint8_t>> FromHex(std::string_view text) { return ReadDigits(ToLower(text), HexDigits, 4); }

std::string ToBase64(std::span<const uint8_t> bytes) {
  std::string text = WriteDigits(bytes, Base64Digits, 6);
  while (text.size() % 4 != 0) text += '=';
  return text;
}

std::optional<std::vector<uint8_t>> FromBase64(std::string_view text) {
  std::string padded(text);
  std::erase_if(padded, [](char character) { return Blanks.find(character) != NotFound; });
  const std::string digits = TrimEnd(padded, "=");
  // "TQ==" passes, "TQ" does not. Three "=" would leave a single digit, too little for a byte.
  if (padded.size() % 4 != 0 || padded.size() - digits.size() > 2) return std::nullopt;
  return ReadDigits(digits, Base64Digits, 6);
}
