/*
 * Copies single bits between a caller's buffer and the stream's bytes, both counted from the top
 * bit of byte 0. Read and Write share Position and stop at the end of the stream, and the number
 * methods go through them with a buffer of one byte.
 */
#include "core/util/BitStream.h"

#include "engine/base/Failure.h"

namespace G::Util {
namespace {

size_t ByteOf(int64_t bit, size_t size) {
  if (bit < 0 || size_t(bit / 8) >= size) FailIndex(size_t(bit), size * 8);
  return size_t(bit / 8);
}

// Bit 10 lies in byte 1, under the mask 0x20.
uint8_t MaskOf(int64_t bit) { return 0x80 >> (bit & 7); }

void CopyBit(ByteView from, int64_t fromBit, std::span<uint8_t> to, int64_t toBit) {
  const bool isSet = from[ByteOf(fromBit, from.size())] & MaskOf(fromBit);
  uint8_t& byte = to[ByteOf(toBit, to.size())];
  byte = isSet ? byte | MaskOf(toBit) : byte & ~MaskOf(toBit);
}

}  // namespace

int64_t BitStream::Seek(int64_t offset, SeekOrigin origin) {
  switch (origin) {
    case SeekOrigin::Begin: return Position = offset;
    case SeekOrigin::Current: return Position += offset;
    case SeekOrigin::End: return Position = Length() + offset;
  }
  return Position;
}

int BitStream::Read(std::span<uint8_t> buffer, int offset, int count) {
  Position += offset;
  int read = 0;
  while (read < count && Position < Length()) CopyBit(Source, Position++, buffer, read++);
  return read;
}

void BitStream::Write(ByteView buffer, int offset, int count) {
  for (int i = 0; i < count && Position < Length(); ++i) CopyBit(buffer, offset + i, Source, Position++);
}

int BitStream::ReadNumber(int bits) {
  uint8_t byte[1] = {};
  const int read = Read(byte, 0, bits);
  // The bits read fill the byte from the top and must be shifted down: 10110 arrives as 10110000
  // and gives 22.
  return byte[0] >> (8 - read);
}

void BitStream::WriteNumber(int number, int bits) {
  const uint8_t byte[1] = {uint8_t(number)};
  // Skips the unused high bits, so that the lowest `bits` bits of the number go out, highest
  // first.
  Write(byte, 8 - bits, bits);
}

}  // namespace G::Util
