/*
 * Encodes values into one growing buffer, where next marks the place to write and end the limit of
 * the room. A call asks Room for enough bytes, puts the code and the big-endian number there, and
 * moves next. Growing may move the buffer, so a place obtained earlier has to be replaced by the
 * one returned. Finish cuts off the unused room and hands the bytes over.
 */
#include "engine/base/MessagePackWriter.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "engine/base/MessagePackError.h"

namespace MessagePack {

void Writer::Float(float value) { Coded(0xca, std::bit_cast<uint32_t>(value)); }

void Writer::Double(double value) { Coded(0xcb, std::bit_cast<uint64_t>(value)); }

void Writer::String(std::string_view text) {
  if (text.size() < 32) {
    Byte(uint8_t(0xa0 | text.size()));
  } else if (text.size() <= UINT8_MAX) {
    Coded(0xd9, uint8_t(text.size()));
  } else {
    LongHeader(0xda, text.size());
  }
  Append(text.data(), text.size());
}

void Writer::Binary(std::span<const uint8_t> bytes) {
  if (bytes.size() <= UINT8_MAX) {
    Coded(0xc4, uint8_t(bytes.size()));
  } else {
    LongHeader(0xc5, bytes.size());
  }
  Append(bytes.data(), bytes.size());
}

void Writer::Timestamp(DateTime utc) {
  constexpr uint8_t TimestampType = 0xff;
  const int64_t seconds = utc.UnixSeconds();
  const auto nanoseconds = uint32_t(utc.ticks % TimeSpan::TicksPerSecond * 100);
  // The shift keeps the sign, so seconds before 1970 fail this test and the next, and take the
  // twelve-byte form.
  if (seconds >> 32 == 0 && nanoseconds == 0) {
    Byte(0xd6);
    Coded(TimestampType, uint32_t(seconds));
  } else if (seconds >> 34 == 0) {
    Byte(0xd7);
    Coded(TimestampType, uint64_t(nanoseconds) << 34 | uint64_t(seconds));
  } else {
    Coded(0xc7, uint8_t(12));
    Coded(TimestampType, nanoseconds);
    // Byte by byte, highest first, because Coded would put another code before the number.
    for (int shift = 56; shift >= 0; shift -= 8) Byte(uint8_t(seconds >> shift));
  }
}

void Writer::MapHeader(size_t count) {
  if (count < 16) return Byte(uint8_t(0x80 | count));
  LongHeader(0xde, count);
}

std::vector<uint8_t> Writer::Finish() {
  buffer.resize(size_t(next - buffer.data()));
  // With no room between them, the next write goes through Grow and starts a new buffer.
  next = end = nullptr;
  return std::exchange(buffer, {});
}

uint8_t* Writer::Grow(uint8_t* out, size_t count) {
  // Measured from out, since the Encoder may be ahead of next, and before the resize, which may
  // move the buffer.
  const auto used = size_t(out - buffer.data());
  buffer.resize(std::max({used + count, 2 * buffer.size(), size_t(4096)}));
  end = buffer.data() + buffer.size();
  return next = buffer.data() + used;
}

uint8_t* Writer::PutNegative(uint8_t* out, int64_t value) {
  // The low byte is its own code: -1 gives 0xff and -32 gives 0xe0, while -33 needs 0xd0 and a
  // byte.
  if (value >= -32) return PutByte(out, uint8_t(value));
  if (value >= INT8_MIN) return PutCoded(out, 0xd0, uint8_t(value));
  if (value >= INT16_MIN) return PutCoded(out, 0xd1, uint16_t(value));
  if (value >= INT32_MIN) return PutCoded(out, 0xd2, uint32_t(value));
  return PutCoded(out, 0xd3, uint64_t(value));
}

// In every family the code of the 32-bit length follows that of the 16-bit one.
uint8_t* Writer::PutLongHeader(uint8_t* out, uint8_t code16, size_t count) {
  if (count <= UINT16_MAX) return PutCoded(out, code16, uint16_t(count));
  if (count > UINT32_MAX) throw Error("Too long for MessagePack");
  return PutCoded(out, uint8_t(code16 + 1), uint32_t(count));
}

void Writer::Append(const void* bytes, size_t count) {
  next = std::copy_n(static_cast<const uint8_t*>(bytes), count, Room(next, count));
}

}  // namespace MessagePack
