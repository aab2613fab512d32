/*
 * Computes the checksum a byte at a time through a table built at compile time. Add carries the
 * running remainder from piece to piece, and GetCRC inverts only a copy of it, so more data may
 * follow. The nine characters "123456789" give 0xCBF43926, and no data gives 0.
 */
#include "core/util/Crc.h"

#include <array>

#include "engine/base/Failure.h"
#include "engine/base/Files.h"

namespace G::Util {
namespace {

constexpr uint32_t Polynomial = 0xEDB88320;

constexpr std::array<uint32_t, 256> Remainders = [] {
  std::array<uint32_t, 256> remainders{};
  for (uint32_t byte = 0; byte < remainders.size(); ++byte) {
    uint32_t rest = byte;
    // The lowest bit leaves first, which is why the polynomial is in its bit-reversed form.
    for (int bit = 0; bit < 8; ++bit) rest = rest & 1 ? rest >> 1 ^ Polynomial : rest >> 1;
    remainders[byte] = rest;
  }
  return remainders;
}();

}  // namespace

uint32_t Crc::GetCRC(ByteView data) {
  Crc whole;
  whole.Add(data);
  return whole.GetCRC();
}

uint32_t Crc::GetFileCRC(const std::string& path) {
  std::optional<Bytes> contents = Files::Read(path);
  if (!contents) Fail("Cannot read " + path);
  return GetCRC(*contents);
}

void Crc::Add(ByteView data) {
  for (uint8_t byte : data) crc = Remainders[(crc ^ byte) & 0xFF] ^ crc >> 8;
}

}  // namespace G::Util
