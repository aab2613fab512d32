/*
 * Writes bytes as characters of a 32-letter alphabet and reads them back, with a BitStream cutting
 * the bytes into groups of five bits. A character's place in the alphabet is its value: '2' is 0
 * and 'A' is 8.
 */
#include "core/util/Coupon.h"

#include "core/util/BitStream.h"
#include "engine/base/Failure.h"
#include "engine/base/Strings.h"

namespace G::Util::Coupon {
namespace {

constexpr std::string_view Alphabet = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
constexpr int BitsPerCharacter = 5;

int ValueOf(char character) {
  if (character < Alphabet.front() || character > Alphabet.back()) Fail("The code holds a character that no code has");
  const size_t value = Alphabet.find(character);
  return value == Alphabet.npos ? 0 : int(value);
}

}  // namespace

std::string ToString(ByteView buffer, int dash) {
  // BitStream wants bytes that it may write to, so the constant view is copied first.
  Bytes bytes(buffer.begin(), buffer.end());
  BitStream bits(bytes);
  std::string text;
  while (bits.Position + BitsPerCharacter <= bits.Length()) {
    if (dash > 0 && bits.Position > 0 && bits.Position % dash == 0) text += '-';
    text += Alphabet[bits.ReadNumber(BitsPerCharacter)];
  }
  return text;
}

Bytes FromString(std::string_view text) {
  const std::string code = ToUpper(Replace(Replace(text, "-", ""), " ", ""));
  // Rounded up to whole bytes: two characters are 10 bits and take 2 bytes, whose last 6 bits stay
  // zero.
  Bytes bytes((code.size() * BitsPerCharacter + 7) / 8);
  BitStream bits(bytes);
  for (char character : code) bits.WriteNumber(ValueOf(character), BitsPerCharacter);
  return bytes;
}

}  // namespace G::Util::Coupon
