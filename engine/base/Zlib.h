// zlib streams (RFC 1950).
#pragma once

#include <cstddef>

#include "engine/base/Bytes.h"

namespace Zlib {

Bytes Compress(ByteView plain);
// Throws, saying why, for a stream that is damaged or cut short, or that holds more than `maxSize` bytes.
Bytes Decompress(ByteView stream, size_t maxSize);

}  // namespace Zlib
