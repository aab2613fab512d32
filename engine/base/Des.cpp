/*
 * Encrypts and decrypts bytes with nettle's DES, chaining the blocks from a given first vector.
 * Both directions set up a Chain, whose vector nettle overwrites as it goes, so a Chain serves one
 * message. Encrypt pads to whole blocks, and Decrypt checks and removes that padding.
 */
#include "engine/base/Des.h"

#include <nettle/cbc.h>
#include <nettle/des.h>

#include <algorithm>

#include "engine/base/Failure.h"

namespace {

constexpr size_t Block = DES_BLOCK_SIZE;

struct Chain {
  Chain(ByteView key, ByteView firstVector) {
    if (key.size() != DES_KEY_SIZE || firstVector.size() != Block) Fail("A DES key and its vector have 8 bytes each");
    des_set_key(&schedule, key.data());
    std::ranges::copy(firstVector, vector);
  }

  des_ctx schedule;
  uint8_t vector[Block];
};

// nettle's CBC functions take a cipher with a const void* context; this wrapper and the next match
// that type without casting a function pointer.
void EncryptBlocks(const void* schedule, size_t size, uint8_t* to, const uint8_t* from) {
  des_encrypt(static_cast<const des_ctx*>(schedule), size, to, from);
}

void DecryptBlocks(const void* schedule, size_t size, uint8_t* to, const uint8_t* from) {
  des_decrypt(static_cast<const des_ctx*>(schedule), size, to, from);
}

}  // namespace

Bytes Des::Encrypt(ByteView plain, ByteView key, ByteView vector) {
  Chain chain(key, vector);
  Bytes text(plain.begin(), plain.end());
  // From 1 to 8, never 0: a text of 16 bytes gets a whole block more, so that the last byte always
  // tells the padding's length.
  size_t padding = Block - plain.size() % Block;
  text.insert(text.end(), padding, uint8_t(padding));
  cbc_encrypt(&chain.schedule, EncryptBlocks, Block, chain.vector, text.size(), text.data(), text.data());
  return text;
}

std::optional<Bytes> Des::Decrypt(ByteView cipher, ByteView key, ByteView vector) {
  Chain chain(key, vector);
  if (cipher.empty() || cipher.size() % Block != 0) return std::nullopt;
  Bytes text(cipher.size());
  cbc_decrypt(&chain.schedule, DecryptBlocks, Block, chain.vector, text.size(), text.data(), cipher.data());
  uint8_t padding = text.back();
  // Checked first, as the count below steps back this many bytes from the end.
  if (padding < 1 || padding > Block) return std::nullopt;
  if (std::count(text.end() - padding, text.end(), padding) != padding) return std::nullopt;
  text.resize(text.size() - padding);
  return text;
}
