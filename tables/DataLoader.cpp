/*
 * Runs table payloads through XXTEA; both directions get their cipher from CipherFor, which
 * refuses a key that yields none.
 */
#include "tables/DataLoader.h"

#include "core/util/XXTea.h"

namespace {

G::Util::XXTea CipherFor(std::string_view base62Key) {
  G::Util::XXTea cipher(base62Key);
  if (!cipher.Key()) Fail("The table key is not a key");
  return cipher;
}

}  // namespace

Bytes DataLoader::Encipher(Bytes payload, std::string_view base62Key) {
  return base62Key.empty() ? payload : *CipherFor(base62Key).Encrypt(payload);
}

Bytes DataLoader::Decipher(ByteView file, std::string_view base62Key) {
  if (base62Key.empty()) return {file.begin(), file.end()};
  std::optional<Bytes> payload = CipherFor(base62Key).Decrypt(file);
  // Stops here when decryption gives nothing, so no unpacking is tried on it.
  if (!payload) Fail("The file is damaged, or was made with another key");
  return std::move(*payload);
}
