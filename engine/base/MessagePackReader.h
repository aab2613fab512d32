// Reads single MessagePack values from bytes that nobody vouches for. Whole records are read by MessagePack::Unpack.
// Every call throws MessagePack::Error when the next value is of another kind or is cut short.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "engine/base/Time.h"

namespace MessagePack {

class Reader {
 public:
  explicit Reader(std::span<const uint8_t> bytes) : next(bytes.data()), end(bytes.data() + bytes.size()) {}

  size_t Left() const { return size_t(end - next); }

  bool TryNil();  // takes the next value only if it is nil
  bool Bool();
  int64_t Int();  // in any integer form
  uint64_t UInt();
  template <class Integer>
  Integer Fitting();          // Int(), refused when it lies outside the narrower type
  double Number();            // a float of either width, or an integer
  std::string_view String();  // these two point into the bytes
  std::span<const uint8_t> Binary();
  DateTime Timestamp();  // in UTC

  // Neither gives a count that the bytes left could not hold.
  size_t ArrayHeader();
  size_t MapHeader();

  void Skip();  // one whole value, however deep

 private:
  [[noreturn]] static void Fail(const char* reason);
  const uint8_t* Take(size_t count) {
    if (Left() < count) [[unlikely]]
      Fail("The data ends too early");
    next += count;
    return next - count;
  }
  uint8_t Byte() { return *Take(1); }
  template <class Unsigned>
  Unsigned BigEndian() {
    const uint8_t* bytes = Take(sizeof(Unsigned));
    Unsigned number = 0;
    for (size_t i = 0; i < sizeof(Unsigned); ++i) number = Unsigned(number << 8 | bytes[i]);
    return number;
  }
  int64_t LongInt(uint8_t code);
  size_t LongArrayHeader(uint8_t code);
  size_t Length(int sizeClass);
  size_t Possible(size_t values) const;
  size_t SkipHead();

  const uint8_t* next;
  const uint8_t* end;
};

inline bool Reader::TryNil() {
  if (next == end || *next != 0xc0) return false;
  ++next;
  return true;
}

inline bool Reader::Bool() {
  const uint8_t code = Byte();
  if (code != 0xc2 && code != 0xc3) Fail("True or false expected");
  return code == 0xc3;
}

inline int64_t Reader::Int() {
  const uint8_t code = Byte();
  if (code < 0x80) return code;
  if (code == 0xcd) return BigEndian<uint16_t>();
  return LongInt(code);
}

template <class Integer>
Integer Reader::Fitting() {
  static_assert(sizeof(Integer) < sizeof(int64_t));
  const int64_t number = Int();
  if (number != Integer(number)) [[unlikely]]
    Fail("The number does not fit");
  return Integer(number);
}

inline size_t Reader::ArrayHeader() {
  const uint8_t code = Byte();
  return Possible((code & 0xf0) == 0x90 ? code & 0x0f : LongArrayHeader(code));
}

// Every value takes a byte at least.
inline size_t Reader::Possible(size_t values) const {
  if (values > Left()) [[unlikely]]
    Fail("The data ends too early");
  return values;
}

}  // namespace MessagePack
