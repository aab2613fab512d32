// Whole files on this machine.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace Files {

// Nothing when the file cannot be read.
std::optional<Bytes> Read(const std::string& path);

// Makes the folders on the way, writes beside the file and then renames: a crash leaves the old file. Only the owner
// may read it. Throws when it fails.
void Write(const std::string& path, ByteView contents);

// Whether a name, joined to a folder, is something below that folder: relative, and without a ".." step.
bool StaysInside(std::string_view name);

}  // namespace Files
