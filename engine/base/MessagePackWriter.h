// Writes single MessagePack values, each in its shortest form. Whole records are written by MessagePack::Pack.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/Time.h"

namespace MessagePack {

class Writer {
 public:
  Writer() = default;
  Writer(const Writer&) = delete;

  void Nil() { Byte(NilCode); }
  void Bool(bool value) { next = PutBool(Room(next, 1), value); }
  void Int(int64_t value) { next = PutInt(Room(next, LongestNumber), value); }
  void UInt(uint64_t value) { next = PutUInt(Room(next, LongestNumber), value); }
  void FixedInt32(int32_t value) { Coded(0xd2, uint32_t(value)); }  // always five bytes, as a union's tag is
  void Float(float value);
  void Double(double value);
  void String(std::string_view text);
  void Binary(std::span<const uint8_t> bytes);
  void Timestamp(DateTime utc);
  void ArrayHeader(size_t count) { next = PutArrayHeader(Room(next, LongestNumber), count); }  // the values follow
  void MapHeader(size_t count);  // the keys and values follow by turns

  std::vector<uint8_t> Finish();  // what was written; the writer is empty again

 private:
  friend class Encoder;
  static constexpr uint8_t NilCode = 0xc0;
  static constexpr size_t LongestNumber = 9;  // or header

  // Makes sure of room at a place; the place moves when the buffer does.
  uint8_t* Room(uint8_t* out, size_t count) { return size_t(end - out) >= count ? out : Grow(out, count); }
  uint8_t* Grow(uint8_t* out, size_t count);

  // These write where there is room, and give the place after.
  static uint8_t* PutByte(uint8_t* out, uint8_t byte) {
    *out = byte;
    return out + 1;
  }
  template <class Unsigned>
  static uint8_t* PutCoded(uint8_t* out, uint8_t code, Unsigned number) {
    out[0] = code;
    for (size_t i = 0; i < sizeof number; ++i) out[sizeof number - i] = uint8_t(number >> (8 * i));
    return out + 1 + sizeof number;
  }
  static uint8_t* PutBool(uint8_t* out, bool value) { return PutByte(out, value ? 0xc3 : 0xc2); }
  static uint8_t* PutInt(uint8_t* out, int64_t value);
  static uint8_t* PutUInt(uint8_t* out, uint64_t value);
  static uint8_t* PutNegative(uint8_t* out, int64_t value);
  static uint8_t* PutArrayHeader(uint8_t* out, size_t count);
  static uint8_t* PutLongHeader(uint8_t* out, uint8_t code16, size_t count);

  void Byte(uint8_t byte) { next = PutByte(Room(next, 1), byte); }
  template <class Unsigned>
  void Coded(uint8_t code, Unsigned number) {
    next = PutCoded(Room(next, LongestNumber), code, number);
  }
  void LongHeader(uint8_t code16, size_t count) { next = PutLongHeader(Room(next, LongestNumber), code16, count); }
  void Append(const void* bytes, size_t count);

  std::vector<uint8_t> buffer;  // longer than what was written
  uint8_t* next = nullptr;
  uint8_t* end = nullptr;
};

[[gnu::always_inline]] inline uint8_t* Writer::PutInt(uint8_t* out, int64_t value) {
  if (uint64_t(value) <= INT8_MAX) [[likely]]
    return PutByte(out, uint8_t(value));
  return value < 0 ? PutNegative(out, value) : PutUInt(out, uint64_t(value));
}

[[gnu::always_inline]] inline uint8_t* Writer::PutUInt(uint8_t* out, uint64_t value) {
  if (value <= INT8_MAX) return PutByte(out, uint8_t(value));
  if (value <= UINT8_MAX) return PutCoded(out, 0xcc, uint8_t(value));
  if (value <= UINT16_MAX) return PutCoded(out, 0xcd, uint16_t(value));
  if (value <= UINT32_MAX) return PutCoded(out, 0xce, uint32_t(value));
  return PutCoded(out, 0xcf, value);
}

[[gnu::always_inline]] inline uint8_t* Writer::PutArrayHeader(uint8_t* out, size_t count) {
  if (count < 16) return PutByte(out, uint8_t(0x90 | count));
  return count <= UINT16_MAX ? PutCoded(out, 0xdc, uint16_t(count)) : PutLongHeader(out, 0xdc, count);
}

}  // namespace MessagePack
