// Not called by the game.
// Reads little-endian numbers, and texts that a 16-bit length precedes. Reading past the end throws.
#pragma once

#include <string>

#include "engine/base/Bytes.h"
#include "engine/base/Geometry.h"

class CustomBinaryReader {
 public:
  // A file that is missing is made, empty.
  explicit CustomBinaryReader(const std::string& path);
  explicit CustomBinaryReader(Bytes buffer, int skip = 0);

  void Read(uint8_t& value);
  void Read(int16_t& value);
  void Read(int32_t& value);
  void Read(double& value);
  void Read(std::string& value);

  // With `totalLength`, from a field that has room for that many bytes.
  std::string ReadString(int totalLength = 0);
  Vec3 ReadVector3();
  // Stops at the end.
  void Skip(int length);

  // All of it, wherever the reader stands.
  const Bytes& ToBytes() const { return bytes; }

 private:
  ByteView Take(int count);

  Bytes bytes;
  size_t position = 0;
};
