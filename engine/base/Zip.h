// ZIP archives in memory.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"

namespace Zip {

struct Entry {
  std::string name;  // With "/" between folders.
  Bytes contents;

  bool operator==(const Entry&) const = default;
};

// The files of an archive, without its folders. Throws, saying why, when it is damaged, when its files together hold
// more than `maxSize` bytes, or when a name would lead out of the folder that it is unpacked into.
std::vector<Entry> Unpack(ByteView archive, size_t maxSize);

// One file alone; nothing when it is missing, damaged or larger. Throws when the archive cannot be opened.
std::optional<Bytes> Read(ByteView archive, const std::string& name, size_t maxSize);

Bytes Pack(const std::vector<Entry>& entries);

}  // namespace Zip
