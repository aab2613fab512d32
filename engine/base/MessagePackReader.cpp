/*
 * Decodes one MessagePack value per call, straight from the caller's bytes. A call takes the code
 * byte, tells the family and size from it, then takes the big-endian bytes that follow; Take
 * throws before moving when too few are left. Texts and binary data come back as views, so the
 * bytes must outlive them. A header gives a count alone, and the caller has to read that many
 * values next. An error does not rewind the reader.
 */
#include "engine/base/MessagePackReader.h"

#include <bit>

#include "engine/base/MessagePackError.h"

namespace MessagePack {

void Reader::Fail(const char* reason) { throw Error(reason); }

// Int and Number have already taken the code and deal with those below 0x80 themselves. A code
// that the switch does not know is either a negative number in itself, 0xe0 to 0xff for -32 to -1,
// or no integer.
int64_t Reader::LongInt(uint8_t code) {
  switch (code) {
    case 0xcc: return BigEndian<uint8_t>();
    case 0xcd: return BigEndian<uint16_t>();
    case 0xce: return BigEndian<uint32_t>();
    case 0xcf: {
      const auto number = BigEndian<uint64_t>();
      // Without this the cast would make the number negative. UInt takes 0xcf by itself and so
      // reaches the upper half.
      if (number > INT64_MAX) Fail("The number does not fit");
      return int64_t(number);
    }
    // The signed type of the same width brings back the sign: the byte 0x80 becomes -128, not 128.
    case 0xd0: return int8_t(BigEndian<uint8_t>());
    case 0xd1: return int16_t(BigEndian<uint16_t>());
    case 0xd2: return int32_t(BigEndian<uint32_t>());
    case 0xd3: return int64_t(BigEndian<uint64_t>());
  }
  if (code < 0xe0) Fail("An integer expected");
  return int8_t(code);
}

uint64_t Reader::UInt() {
  // Only looks at the code, so that Int can still read any other form. Empty input goes on to Int,
  // which reports it.
  if (next != end && *next == 0xcf) {
    ++next;
    return BigEndian<uint64_t>();
  }
  const int64_t number = Int();
  if (number < 0) Fail("The number does not fit");
  return uint64_t(number);
}

double Reader::Number() {
  const uint8_t code = Byte();
  if (code == 0xca) return std::bit_cast<float>(BigEndian<uint32_t>());
  if (code == 0xcb) return std::bit_cast<double>(BigEndian<uint64_t>());
  if (code == 0xcf) return double(BigEndian<uint64_t>());
  if (code >= 0x80 && code < 0xe0 && (code < 0xcc || code > 0xd3)) Fail("A number expected");
  return double(code < 0x80 ? code : LongInt(code));
}

std::string_view Reader::String() {
  const uint8_t code = Byte();
  const bool isShort = (code & 0xe0) == 0xa0;
  if (!isShort && (code < 0xd9 || code > 0xdb)) Fail("A text expected");
  const size_t length = isShort ? code & 0x1f : Length(code - 0xd9);
  return {reinterpret_cast<const char*>(Take(length)), length};
}

std::span<const uint8_t> Reader::Binary() {
  const uint8_t code = Byte();
  if (code < 0xc4 || code > 0xc6) Fail("Binary data expected");
  const size_t length = Length(code - 0xc4);
  return {Take(length), length};
}

DateTime Reader::Timestamp() {
  const uint8_t code = Byte();
  size_t length = 0;
  if (code == 0xd6) length = 4;
  if (code == 0xd7) length = 8;
  if (code >= 0xc7 && code <= 0xc9) length = Length(code - 0xc7);
  // The type byte is taken only after the length has proved right; a code of another family leaves
  // the length at 0 and fails here.
  if ((length != 4 && length != 8 && length != 12) || Byte() != 0xff) Fail("A timestamp expected");

  int64_t seconds = 0;
  uint32_t nanoseconds = 0;
  if (length == 4) {
    seconds = BigEndian<uint32_t>();
  } else if (length == 8) {
    const auto both = BigEndian<uint64_t>();
    // The upper 30 bits are nanoseconds, the lower 34 seconds. Thirty bits reach beyond
    // 999,999,999, hence the check below.
    nanoseconds = uint32_t(both >> 34);
    seconds = int64_t(both & ((uint64_t(1) << 34) - 1));
  } else {
    nanoseconds = BigEndian<uint32_t>();
    seconds = int64_t(BigEndian<uint64_t>());
  }
  if (nanoseconds > 999'999'999 || seconds < DateTime::Min().UnixSeconds() || seconds > DateTime::Max().UnixSeconds()) {
    Fail("The timestamp is no time between the years 1 and 9999");
  }
  // A tick is 100 nanoseconds, and the rest is dropped: 250 give 2 ticks.
  return DateTime::FromUnixSeconds(seconds) + TimeSpan{nanoseconds / 100};
}

size_t Reader::LongArrayHeader(uint8_t code) {
  if (code == 0xdc) return BigEndian<uint16_t>();
  if (code == 0xdd) return BigEndian<uint32_t>();
  Fail("An array expected");
}

size_t Reader::MapHeader() {
  const uint8_t code = Byte();
  const bool isShort = (code & 0xf0) == 0x80;
  if (!isShort && code != 0xde && code != 0xdf) Fail("A map expected");
  // Maps have no form with a one-byte length, so 0xde is size class 1 and 0xdf is 2.
  const size_t count = isShort ? code & 0x0f : Length(code - 0xde + 1);
  // An entry is two values and so two bytes at least: 3 entries need 6 bytes left.
  return Possible(2 * count) / 2;
}

// Counts the values still owed instead of descending into them, so depth costs nothing.
void Reader::Skip() {
  for (size_t owed = 1; owed > 0;) {
    const size_t inside = SkipHead();
    // For the bytes 92 01 02, owed goes 1, 2, 1, 0. Checking it at every step refuses an
    // impossible count at once.
    owed = Possible(owed - 1 + inside);
  }
}

// Passes a value, or only the header of an array or a map: then it says how many values lie inside.
size_t Reader::SkipHead() {
  const uint8_t code = Byte();
  switch (code) {
    case 0x80 ... 0x8f: return 2 * size_t(code & 0x0f);
    case 0x90 ... 0x9f: return code & 0x0f;
    case 0xdc ... 0xdd: return Length(code - 0xdc + 1);
    case 0xde ... 0xdf: return 2 * Length(code - 0xde + 1);
    case 0xa0 ... 0xbf: Take(code & 0x1f); break;                       // short text
    case 0xc4 ... 0xc6: Take(Length(code - 0xc4)); break;               // binary
    case 0xc7 ... 0xc9: Take(Length(code - 0xc7) + 1); break;           // extension, with its type
    case 0xca ... 0xcb: Take(size_t(4) << (code - 0xca)); break;        // float
    // The low two bits give the size for both signs: 0xcc and 0xd0 take 1 byte, 0xcf and 0xd3 take
    // 8.
    case 0xcc ... 0xd3: Take(size_t(1) << (code & 3)); break;           // integer
    case 0xd4 ... 0xd8: Take((size_t(1) << (code - 0xd4)) + 1); break;  // extension of a fixed length
    case 0xd9 ... 0xdb: Take(Length(code - 0xd9)); break;               // text
    case 0xc1: Fail("A byte that MessagePack never uses");
    default: break;  // the code is the whole value
  }
  return 0;
}

// A length of one, two or four bytes.
size_t Reader::Length(int sizeClass) {
  if (sizeClass == 0) return BigEndian<uint8_t>();
  if (sizeClass == 1) return BigEndian<uint16_t>();
  return BigEndian<uint32_t>();
}

}  // namespace MessagePack
