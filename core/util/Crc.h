// The standard CRC-32, of data that may come in pieces.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Bytes.h"

namespace G::Util {

class Crc {
 public:
  static uint32_t GetCRC(ByteView data);
  // Throws when the file cannot be read.
  static uint32_t GetFileCRC(const std::string& path);

  void Add(ByteView data);
  uint32_t GetCRC() const { return ~crc; }
  void Reset() { *this = {}; }

 private:
  uint32_t crc = 0xFFFFFFFF;
};

}  // namespace G::Util
