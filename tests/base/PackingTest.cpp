/*
 * Checks encryption and the two compression formats by round trips, by known bytes, and by damaged
 * or cut input that must be refused. The size limits passed to the unpacking functions count
 * unpacked bytes.
 */
#include "engine/base/Des.h"
#include "engine/base/Strings.h"
#include "engine/base/Zip.h"
#include "engine/base/Zlib.h"
#include "tests/support/Test.h"

TEST(Des, GivesThePublishedCipherTextAndReadsItBack) {
  Bytes key = *FromHex("0123456789abcdef"), vector = *FromHex("1234567890abcdef");
  Bytes cipher = Des::Encrypt(AsBytes("Now is the time for all "), key, vector);
  EXPECT_THAT(ToHex(cipher), testing::StartsWith("e5c7cdde872bf27c43e934008c389c0f683788499a7c05f6"));
  EXPECT_EQ(cipher.size(), 32u) << "whole blocks get a block of padding";
  // The lengths lie around the block size of 8, where padding changes from one byte to a whole
  // block.
  for (std::string text : {"", "1234567", "12345678", "123456789"}) {
    EXPECT_EQ(Des::Decrypt(Des::Encrypt(AsBytes(text), key, vector), key, vector), ToBytes(text));
  }
  // 24 bytes are whole blocks, but the one with the padding is gone.
  for (size_t size : {0, 24, 31}) EXPECT_FALSE(Des::Decrypt(ByteView(cipher).first(size), key, vector)) << size;
  EXPECT_THROW(Des::Encrypt({}, AsBytes("short"), vector), Failure);
}

TEST(Zlib, ReadsOnlyWholeStreamsWithinTheLimit) {
  EXPECT_EQ(Zlib::Decompress(*FromHex("789c4b4c4a0600024d0127"), 3), ToBytes("abc"));
  Bytes plain(100'000, 'a');
  Bytes stream = Zlib::Compress(plain);
  EXPECT_EQ(Zlib::Decompress(stream, plain.size()), plain);
  EXPECT_THROW(Zlib::Decompress(stream, plain.size() - 1), Failure);
  EXPECT_THROW(Zlib::Decompress(ByteView(stream).first(stream.size() - 1), SIZE_MAX), Failure);
  EXPECT_THROW(Zlib::Decompress({}, SIZE_MAX), Failure);
  // The stream ends with a checksum of the plain data, so one changed bit there is enough.
  stream.back() ^= 1;
  EXPECT_THROW(Zlib::Decompress(stream, SIZE_MAX), Failure);
}

TEST(Zip, UnpacksOnlySoundArchivesWithinTheLimit) {
  std::vector<Zip::Entry> entries = {{"a.txt", ToBytes("hello")}, {"deep/b", Bytes(50'000, 7)}, {"empty", {}}};
  Bytes archive = Zip::Pack(entries);
  // The limit covers the entries together: 5 + 50,000 + 0 bytes just fit, and one less does not.
  EXPECT_EQ(Zip::Unpack(archive, 50'005), entries);
  EXPECT_THROW(Zip::Unpack(archive, 50'004), Failure);
  EXPECT_THROW(Zip::Unpack(ByteView(archive).first(archive.size() / 2), SIZE_MAX), Failure);
  EXPECT_THROW(Zip::Unpack({}, SIZE_MAX), Failure);
  // A local header of 30 bytes and a name of 5 put the contents at offset 35.
  archive[37] ^= 1;  // Inside the first file.
  EXPECT_THROW(Zip::Unpack(archive, SIZE_MAX), Failure);
}

// One byte is far below the limit of 10, so only the name can be the reason.
TEST(Zip, RefusesNamesThatLeaveTheFolder) {
  for (const char* name : {"../a", "/etc/a", "a/../../b", "..\\a", "."}) {
    EXPECT_THROW(Zip::Unpack(Zip::Pack({{name, {1}}}), 10), Failure) << name;
  }
}
