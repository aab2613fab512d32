/*
 * Enciphers bytes with a key of four words, in memory, as Base64 text or in files. The other
 * routes end in Encrypt or Decrypt of a whole view, which copy the bytes into words, run the block
 * function in place, and add or check the length word in front. The key may be absent; those two
 * then give nothing, which EncryptToFile turns into a failure and the others pass on.
 */
#include "core/util/XXTea.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <vector>

#include "core/util/ConvertEx.h"
#include "engine/base/Failure.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"

namespace G::Util {
namespace {

static_assert(std::endian::native == std::endian::little, "Bytes are copied into words as they lie");

constexpr uint32_t Delta = 0x9E3779B9;
constexpr size_t WordSize = sizeof(uint32_t);

// Rounds up: 5 bytes take 2 words.
size_t WordsFor(size_t bytes) { return (bytes + WordSize - 1) / WordSize; }
// Short blocks get more rounds, as each round mixes fewer words: 2 words take 32 rounds, and 53 or
// more take 6.
uint32_t RoundsFor(size_t words) { return uint32_t(6 + 52 / words); }

// What a word gains in a round, from its neighbours.
[[gnu::always_inline]] inline uint32_t Mixed(uint32_t before, uint32_t after, uint32_t sum, size_t place,
                                             const uint32_t* key) {
  uint32_t spread = (before >> 5 ^ after << 2) + (after >> 3 ^ before << 4);
  return spread ^ ((sum ^ after) + (key[(place ^ sum >> 2) & 3] ^ before));
}

// The words form a ring in which each is changed by its two neighbours, the one before already
// changed in this round and the one after not yet, except that the last word sees the new first
// one. A single word has no neighbour and is left as it is.
void EncryptBlock(uint32_t* words, size_t count, const uint32_t* key) {
  if (count < 2) return;
  const size_t last = count - 1;
  uint32_t before = words[last];
  for (uint32_t round = 1; round <= RoundsFor(count); ++round) {
    // The product wraps at 32 bits. As it depends on the round alone, DecryptBlock can begin with
    // the last round.
    const uint32_t sum = round * Delta;
    for (size_t i = 0; i < last; ++i) before = words[i] += Mixed(before, words[i + 1], sum, i, key);
    before = words[last] += Mixed(before, words[0], sum, last, key);
  }
}

// Undoes EncryptBlock step by step, rounds and words both from last to first. In that order each
// word meets the same neighbours as when it was changed, so the subtraction takes away exactly
// what was added.
void DecryptBlock(uint32_t* words, size_t count, const uint32_t* key) {
  if (count < 2) return;
  const size_t last = count - 1;
  uint32_t after = words[0];
  for (uint32_t round = RoundsFor(count); round >= 1; --round) {
    const uint32_t sum = round * Delta;
    for (size_t i = last; i > 0; --i) after = words[i] -= Mixed(words[i - 1], after, sum, i, key);
    after = words[0] -= Mixed(words[last], after, sum, 0, key);
  }
}

Bytes BytesAt(const uint32_t* words, size_t size) {
  const auto* first = reinterpret_cast<const uint8_t*>(words);
  return {first, first + size};
}

bool IsInside(ByteView data, int offset, int count) {
  // The signs are tested first; the sum is then taken as size_t, where two large ints cannot
  // overflow.
  return offset >= 0 && count >= 0 && size_t(offset) + size_t(count) <= data.size();
}

}  // namespace

void XXTea::SetKey() {
  Words words;
  for (uint32_t& word : words) word = uint32_t(Random::Unpredictable()) >> 1;
  k = words;
}

void XXTea::SetKey(std::span<const uint32_t> key) {
  Words words{};
  std::copy_n(key.begin(), std::min(key.size(), words.size()), words.begin());
  k = words;
}

bool XXTea::SetKey(std::string_view base62Key) {
  try {
    // ToKey throws before anything is assigned, which is how the former key survives a bad text.
    k = ConvertEx::ToKey(base62Key);
    return true;
  } catch (const Failure&) {
    return false;
  }
}

std::optional<Bytes> XXTea::Encrypt(ByteView data) const {
  if (!k) return {};
  // The vector starts out as zeros, which become the padding after the payload.
  std::vector<uint32_t> words(1 + WordsFor(data.size()));
  words[0] = uint32_t(data.size());
  if (!data.empty()) std::memcpy(&words[1], data.data(), data.size());
  EncryptBlock(words.data(), words.size(), k->data());
  return BytesAt(words.data(), words.size() * WordSize);
}

std::optional<Bytes> XXTea::Decrypt(ByteView data) const {
  if (!k || data.empty()) return {};
  std::vector<uint32_t> words(WordsFor(data.size()));
  std::memcpy(words.data(), data.data(), data.size());
  DecryptBlock(words.data(), words.size(), k->data());
  // The only sign of a wrong key or a damaged block is a length that does not fit.
  const size_t length = words[0];
  // A block of 3 words can only hold 5 to 8 bytes. The test also keeps the copy below from running
  // past the words.
  if (1 + WordsFor(length) != words.size()) return {};
  return BytesAt(words.data() + 1, length);
}

std::optional<Bytes> XXTea::Encrypt(ByteView data, int offset, int count) const {
  return IsInside(data, offset, count) ? Encrypt(data.subspan(offset, count)) : std::nullopt;
}

std::optional<Bytes> XXTea::Decrypt(ByteView data, int offset, int count) const {
  return IsInside(data, offset, count) ? Decrypt(data.subspan(offset, count)) : std::nullopt;
}

std::optional<std::string> XXTea::EncryptString(std::string_view text) const {
  std::optional<Bytes> block = Encrypt(AsBytes(text));
  if (!block) return {};
  return ToBase64(*block);
}

std::optional<std::string> XXTea::DecryptString(std::string_view base64) const {
  std::optional<Bytes> block = FromBase64(base64);
  // Text that is not Base64 throws, while a block that does not decipher gives nothing, so callers
  // have two outcomes to handle.
  if (!block) Fail("The enciphered text is not Base64");
  std::optional<Bytes> plain = Decrypt(*block);
  if (!plain) return {};
  return std::string(AsText(*plain));
}

void XXTea::EncryptToFile(const std::string& path, ByteView data) const {
  std::optional<Bytes> block = Encrypt(data);
  // Tested before the write, so a missing key leaves an existing file as it was.
  if (!block) Fail("There is no key to write " + path + " with");
  Files::Write(path, *block);
}

std::optional<Bytes> XXTea::DecryptFromFile(const std::string& path) const {
  std::optional<Bytes> block = Files::Read(path);
  if (!block) Fail("Cannot read " + path);
  return Decrypt(*block);
}

}  // namespace G::Util
