/*
 * Turns bytes into letters and digits and back, in groups of six bits or, for the two highest
 * codes, five. The last character carries just the bits that remain, so no length is stored:
 * FromBase62 finds it from what the last byte still needs.
 */
#include "core/util/Base62.h"

#include "core/util/BitStream.h"
#include "engine/base/Failure.h"

namespace G::Util::Base62 {
namespace {

constexpr std::string_view Codes = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

// A character stands for six bits, but the last two stand for five: 11110 and 11111.
constexpr int FirstEscape = 60;
constexpr int FirstEscapeBits = 0b11110;

// A character outside the alphabet is -1, which is all ones.
int ValueOf(char character) { return int(Codes.find(character)); }

}  // namespace

std::string ToBase62(ByteView data) {
  Bytes bytes(data.begin(), data.end());
  BitStream bits(bytes);
  std::string text;
  while (bits.Position < bits.Length()) {
    int value = bits.ReadNumber(6);
    if (value >= FirstEscape) {
      // For the byte 0xFF the first six bits are 63, giving 60 + 31 - 30 = 61, or 'z'. Seek hands
      // back the sixth bit, and the three ones left give '7'.
      value = FirstEscape + (value >> 1) - FirstEscapeBits;
      bits.Seek(-1, SeekOrigin::Current);
    }
    text += Codes[value];
  }
  return text;
}

Bytes FromBase62(std::string_view text) {
  if (text.empty()) return {};
  // An upper limit, since escapes carry fewer bits; resize trims the rest.
  Bytes bytes(text.size() * 6 / 8);
  BitStream bits(bytes);
  for (char character : text.substr(0, text.size() - 1)) {
    const int value = ValueOf(character);
    if (value >= FirstEscape) {
      bits.WriteNumber(FirstEscapeBits + value - FirstEscape, 5);
    } else {
      bits.WriteNumber(value, 6);
    }
  }

  // In "z7" the 'z' fills five bits, so three are missing and 7 just fits; 8 would fail. With
  // eight missing, the bytes were already complete.
  const int missing = 8 - int(bits.Position % 8);
  const int last = ValueOf(text.back());
  if (missing == 8) Fail("An extra character was found");
  if (last >= 1 << missing) Fail("Invalid ending character was found");
  bits.WriteNumber(last, missing);
  bytes.resize(bits.Position / 8);
  return bytes;
}

}  // namespace G::Util::Base62
