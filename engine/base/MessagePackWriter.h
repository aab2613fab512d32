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
  void Nil() { Byte(0xc0); }
  void Bool(bool value) { Byte(value ? 0xc3 : 0xc2); }
  void Int(int64_t value);
  void UInt(uint64_t value);
  void FixedInt32(int32_t value) { Coded(0xd2, uint32_t(value)); }  // always five bytes, as a union's tag is
  void Float(float value);
  void Double(double value);
  void String(std::string_view text);
  void Binary(std::span<const uint8_t> bytes);
  void Timestamp(DateTime utc);
  void ArrayHeader(size_t count);  // the values follow
  void MapHeader(size_t count);    // the keys and values follow by turns

  std::vector<uint8_t> Finish();  // what was written; the writer is empty again

 private:
  uint8_t* Extend(size_t count) {
    if (buffer.size() - used < count) [[unlikely]]
      Grow(count);
    used += count;
    return buffer.data() + used - count;
  }
  void Byte(uint8_t byte) { *Extend(1) = byte; }
  template <class Unsigned>
  void Coded(uint8_t code, Unsigned number) {
    uint8_t* out = Extend(1 + sizeof number);
    out[0] = code;
    for (size_t i = 0; i < sizeof number; ++i) out[sizeof number - i] = uint8_t(number >> (8 * i));
  }
  void Grow(size_t count);
  void Negative(int64_t value);
  void LongHeader(uint8_t code16, size_t count);
  void Append(const void* bytes, size_t count);

  std::vector<uint8_t> buffer;  // longer than what was written
  size_t used = 0;
};

inline void Writer::Int(int64_t value) {
  if (value < 0) return Negative(value);
  UInt(uint64_t(value));
}

inline void Writer::UInt(uint64_t value) {
  if (value <= INT8_MAX) return Byte(uint8_t(value));
  if (value <= UINT8_MAX) return Coded(0xcc, uint8_t(value));
  if (value <= UINT16_MAX) return Coded(0xcd, uint16_t(value));
  if (value <= UINT32_MAX) return Coded(0xce, uint32_t(value));
  Coded(0xcf, value);
}

inline void Writer::ArrayHeader(size_t count) {
  if (count < 16) return Byte(uint8_t(0x90 | count));
  LongHeader(0xdc, count);
}

}  // namespace MessagePack
