// Not called by the game: DecryptString, EncryptToFile, DecryptFromFile.
// The XXTEA cipher, with the framing that table files, requests and stored accounts share: the payload's length as a
// word, the payload, and zeros up to a whole word, enciphered as one block.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace G::Util {

class XXTea {
 public:
  using Words = std::array<uint32_t, 4>;

  XXTea() { SetKey(); }
  explicit XXTea(std::span<const uint32_t> key) { SetKey(key); }
  // A text that is no key leaves the cipher without one.
  explicit XXTea(std::string_view base62Key) { SetKey(base62Key); }

  // Four unpredictable words of 31 bits.
  void SetKey();
  // Missing words are zero, and those after the fourth are ignored.
  void SetKey(std::span<const uint32_t> key);
  // False, and the key stays, for a text that is no key.
  bool SetKey(std::string_view base62Key);
  const std::optional<Words>& Key() const { return k; }

  // Nothing without a key or for a range outside the data; nor for a block that this key did not make.
  std::optional<Bytes> Encrypt(ByteView data) const;
  std::optional<Bytes> Decrypt(ByteView data) const;
  std::optional<Bytes> Encrypt(ByteView data, int offset, int count) const;
  std::optional<Bytes> Decrypt(ByteView data, int offset, int count) const;

  // The block as Base64. DecryptString throws for a text that is none.
  std::optional<std::string> EncryptString(std::string_view text) const;
  std::optional<std::string> DecryptString(std::string_view base64) const;

  // Both throw when the file cannot be written or read.
  void EncryptToFile(const std::string& path, ByteView data) const;
  std::optional<Bytes> DecryptFromFile(const std::string& path) const;

 private:
  std::optional<Words> k;
};

}  // namespace G::Util
