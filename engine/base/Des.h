// DES in cipher-block chaining with PKCS#7 padding. It keeps a file from casual eyes and no more: never for secrets.
#pragma once

#include <optional>

#include "engine/base/Bytes.h"

namespace Des {

// Key and initialisation vector have 8 bytes each; other lengths throw.
Bytes Encrypt(ByteView plain, ByteView key, ByteView vector);
// Nothing when the length or the padding is wrong.
std::optional<Bytes> Decrypt(ByteView cipher, ByteView key, ByteView vector);

}  // namespace Des
