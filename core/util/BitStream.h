// Reads and writes single bits of bytes that it does not own, each byte from its highest bit down. It never grows.
#pragma once

#include <cstdint>
#include <span>

#include "engine/base/Bytes.h"

namespace G::Util {

enum class SeekOrigin { Begin, Current, End };

class BitStream {
 public:
  explicit BitStream(std::span<uint8_t> source) : Source(source) {}

  int64_t Length() const { return int64_t(Source.size()) * 8; }
  int64_t Seek(int64_t offset, SeekOrigin origin);

  // Skips `offset` bits of the stream, then fills the buffer from its first bit. Gives the number of bits read.
  int Read(std::span<uint8_t> buffer, int offset, int count);
  // Takes the bits from bit `offset` of the buffer on. What does not fit is dropped.
  void Write(ByteView buffer, int offset, int count);

  // The same for a number of up to eight bits. Of a number that the end cuts short, the bits that are there count.
  int ReadNumber(int bits);
  void WriteNumber(int number, int bits);

  std::span<uint8_t> Source;
  int64_t Position = 0;
};

}  // namespace G::Util
