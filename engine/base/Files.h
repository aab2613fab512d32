// Whole files on this machine.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace Files {

// Nothing when the file cannot be read.
std::optional<Bytes> Read(const std::string& path);

// Makes the folders on the way, writes beside the file and then renames: a crash leaves the old file, and a draft
// that the next write takes away. A loss of power after it leaves the new one. Only the owner may read it. Throws when
// it fails.
void Write(const std::string& path, ByteView contents);

// While it exists, others who ask for a turn in that folder wait, in any process. Write takes one by itself.
class Turn {
 public:
  explicit Turn(const std::string& folder);
  Turn(const Turn&) = delete;
  ~Turn();

  // Puts on the disk which files the folder has.
  void Sync() const;

 private:
  const int handle;
};

// Whether a name, joined to a folder, is something below that folder: relative, and without a ".." step.
bool StaysInside(std::string_view name);

}  // namespace Files
