// The ciphers of one battle connection. Every frame names the slot that it was enciphered with.
#pragma once

#include <array>
#include <optional>
#include <string_view>

#include "core/util/XXTea.h"
#include "net/battle/KeyIndex.h"

namespace G::Util {

class KeyChain {
 public:
  // Null for an empty slot, and for a number that is no slot.
  const XXTea* Get(KeyIndex index) const;
  void Set(KeyIndex index, const XXTea& cipher) { keyChain.at(+index) = cipher; }
  // Throws, and leaves the slot as it is, for a text that is no key.
  void Set(KeyIndex index, std::string_view base62Key);
  void Reset(KeyIndex index) { keyChain.at(+index).reset(); }

  // Nothing without a cipher; nor for bytes that it did not make.
  std::optional<Bytes> Encrypt(KeyIndex index, ByteView bytes) const;
  std::optional<Bytes> Decrypt(KeyIndex index, ByteView bytes) const;

 private:
  std::array<std::optional<XXTea>, static_cast<size_t>(KeyIndex::Max)> keyChain;
};

}  // namespace G::Util
