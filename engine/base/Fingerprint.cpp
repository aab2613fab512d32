/*
 * Hashes the bytes in one go, leaving out the update for an empty view, whose pointer may be null.
 */
#include "engine/base/Fingerprint.h"

#include <nettle/sha2.h>

#include "engine/base/Strings.h"

std::string Fingerprint(ByteView bytes) {
  sha256_ctx context;
  sha256_init(&context);
  if (!bytes.empty()) sha256_update(&context, bytes.size(), bytes.data());
  uint8_t digest[SHA256_DIGEST_SIZE];
  sha256_digest(&context, sizeof digest, digest);
  return ToHex(digest);
}
