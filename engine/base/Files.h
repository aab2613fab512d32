// Whole files on this machine.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "engine/base/Failure.h"

// What the disk refuses. The log names no lines for it: they say nothing about the cause.
struct DiskFailure : Failure {
  using Failure::Failure;
};

namespace Files {

// Nothing when there is no such file. One that is there and cannot be read throws, so that nobody takes it for missing
// and writes over it.
std::optional<Bytes> Read(const std::string& path);
std::optional<int64_t> SizeOf(const std::string& path);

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

// The system's reason for a failure with that path, and whose it is if another user's.
std::string Reason(int error, const std::string& path);

// Whether a name, joined to a folder, is something below that folder: relative, and without a ".." step.
bool StaysInside(std::string_view name);

}  // namespace Files
