/*
 * Finds a slot's cipher and runs bytes through it, giving nothing for an empty slot.
 */
#include "net/battle/KeyChain.h"

namespace G::Util {

const XXTea* KeyChain::Get(KeyIndex index) const {
  // A negative number turns into a huge one here, so the single comparison below rejects -1 as
  // well as Max.
  const auto slot = static_cast<size_t>(index);
  return slot < keyChain.size() && keyChain[slot] ? &*keyChain[slot] : nullptr;
}

void KeyChain::Set(KeyIndex index, std::string_view base62Key) {
  const XXTea cipher(base62Key);
  if (!cipher.Key()) Fail("Wrong Key Length");
  Set(index, cipher);
}

std::optional<Bytes> KeyChain::Encrypt(KeyIndex index, ByteView bytes) const {
  const XXTea* cipher = Get(index);
  return cipher ? cipher->Encrypt(bytes) : std::nullopt;
}

std::optional<Bytes> KeyChain::Decrypt(KeyIndex index, ByteView bytes) const {
  const XXTea* cipher = Get(index);
  return cipher ? cipher->Decrypt(bytes) : std::nullopt;
}

}  // namespace G::Util
