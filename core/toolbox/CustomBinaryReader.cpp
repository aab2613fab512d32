/*
 * Reads numbers, texts and vectors one after another from bytes held in memory. Each read goes
 * through Take, which checks the bounds before it moves the position, so a read that fails there
 * leaves the position where it was.
 */
#include "core/toolbox/CustomBinaryReader.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <filesystem>

#include "engine/base/Failure.h"
#include "engine/base/Files.h"

namespace {

// Copy moves bytes into numbers unswapped, which is right only where the machine's order is that
// of the data.
static_assert(std::endian::native == std::endian::little);

void Copy(ByteView bytes, void* number) { std::memcpy(number, bytes.data(), bytes.size()); }

Bytes ReadOrCreate(const std::string& path) {
  // Written first so that the read below finds a file.
  if (!std::filesystem::exists(path)) Files::Write(path, {});
  std::optional<Bytes> contents = Files::Read(path);
  if (!contents) Fail("Cannot read " + path);
  return std::move(*contents);
}

}  // namespace

CustomBinaryReader::CustomBinaryReader(const std::string& path) : bytes(ReadOrCreate(path)) {}

CustomBinaryReader::CustomBinaryReader(Bytes buffer, int skip) : bytes(std::move(buffer)) { Skip(skip); }

void CustomBinaryReader::Read(uint8_t& value) { Copy(Take(sizeof value), &value); }
void CustomBinaryReader::Read(int16_t& value) { Copy(Take(sizeof value), &value); }
void CustomBinaryReader::Read(int32_t& value) { Copy(Take(sizeof value), &value); }
void CustomBinaryReader::Read(double& value) { Copy(Take(sizeof value), &value); }
void CustomBinaryReader::Read(std::string& value) { value = ReadString(); }

std::string CustomBinaryReader::ReadString(int totalLength) {
  int16_t length = 0;
  Read(length);
  std::string text(AsText(Take(length)));
  // In a field of 20 bytes a text of 5 is followed by a skip of 15, so the next read starts after
  // the field. The two length bytes are not part of the 20.
  if (length < totalLength) Skip(totalLength - length);
  return text;
}

Vec3 CustomBinaryReader::ReadVector3() {
  float parts[3];
  Copy(Take(sizeof parts), parts);
  return {parts[0], parts[1], parts[2]};
}

// Only the upper end is cut off; a negative length still reaches Take and throws.
void CustomBinaryReader::Skip(int length) { Take(int(std::min<int64_t>(length, bytes.size() - position))); }

ByteView CustomBinaryReader::Take(int count) {
  // Compares with what is left instead of adding to the position, so a large count cannot
  // overflow.
  if (count < 0 || size_t(count) > bytes.size() - position) Fail("The data does not hold what is read from it");
  position += count;
  // The position has already moved, hence the step back. The view points into the reader's own
  // buffer.
  return ByteView(bytes).subspan(position - count, count);
}
