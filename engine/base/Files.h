// Whole files on this machine.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Bytes.h"

namespace Files {

// Nothing when the file cannot be read.
std::optional<Bytes> Read(const std::string& path);

// Makes the folders on the way, writes beside the file and then renames: a crash leaves the old file. Only the owner
// may read it. Throws when it fails.
void Write(const std::string& path, ByteView contents);

}  // namespace Files
