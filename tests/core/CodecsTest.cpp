/*
 * Pins down the exact output of the ciphers, text encodings, bit stream, checksum and version
 * numbers that others must be able to read. Fixed examples guard the formats, round trips guard
 * the lengths and bit patterns between them, and bad input has to be refused by an empty result or
 * a Failure, depending on the class.
 */
#include "core/util/Base62.h"
#include "core/util/BitStream.h"
#include "core/util/ConvertEx.h"
#include "core/util/Coupon.h"
#include "core/util/Crc.h"
#include "core/util/XXTea.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "tests/support/Test.h"

using namespace G::Util;
using testing::ThrowsMessage;

constexpr XXTea::Words SomeKey{1, 2, 3, 4};

// The blocks were worked out apart from this code, so that a change that breaks both directions alike is still caught.
TEST(XXTeaTest, MakesTheBlocksThatPeersExpect) {
  const XXTea cipher(SomeKey);
  EXPECT_EQ(ToHex(*cipher.Encrypt({})), "00000000");
  EXPECT_EQ(ToHex(*cipher.Encrypt(AsBytes("a"))), "d9688e6c011745ee");
  EXPECT_EQ(ToHex(*cipher.Encrypt(AsBytes("Play ball, everyone!"))),
            "825c923f6ee35e995a2f6478f280a6970545fe6b72cb8162");
}

TEST(XXTeaTest, ReadsBackEveryLength) {
  const XXTea cipher;
  for (Bytes data; data.size() < 230; data.push_back(uint8_t(data.size() * 7))) {
    const Bytes block = *cipher.Encrypt(data);
    // The data is filled up to whole words and one word is added: 0 bytes give 4, 1 byte gives 8
    // and 5 bytes give 12.
    EXPECT_EQ(block.size(), (data.size() + 7) / 4 * 4);
    EXPECT_EQ(cipher.Decrypt(block), data);
  }
  EXPECT_EQ(cipher.DecryptString(*cipher.EncryptString("홈런!")), "홈런!");
  EXPECT_THROW(cipher.DecryptString("not Base64!"), Failure);
  // Each cipher made without a key gets one of its own.
  EXPECT_NE(cipher.Key(), XXTea().Key());
}

TEST(XXTeaTest, RefusesForeignBlocksAndBadRanges) {
  const XXTea cipher(SomeKey);
  // Takes 6 bytes from offset 1, so the brackets stay out. The block is 12 bytes long, and 13 with
  // the byte put before it.
  Bytes framed = *cipher.Encrypt(AsBytes("[strike]"), 1, 6);
  EXPECT_FALSE(XXTea(XXTea::Words{4, 3, 2, 1}).Decrypt(framed));
  framed.insert(framed.begin(), 0xAA);
  EXPECT_EQ(cipher.Decrypt(framed, 1, 12), ToBytes("strike"));
  // In turn: past the end, a cut block, nothing, a negative offset, a negative count, and a sum
  // that would overflow an int.
  for (auto [offset, count] : {std::pair{1, 13}, {1, 8}, {1, 0}, {-1, 12}, {1, -1}, {INT32_MAX, 2}}) {
    EXPECT_FALSE(cipher.Decrypt(framed, offset, count)) << offset << " " << count;
  }
  EXPECT_FALSE(cipher.Encrypt(framed, 10, 4));
}

TEST(XXTeaTest, TakesKeysAsWordsOrText) {
  XXTea cipher("tooShort");
  // Text that is no key leaves the cipher without one, and it then encrypts nothing.
  EXPECT_FALSE(cipher.Encrypt(AsBytes("a")));
  cipher.SetKey(std::array{7u, 8u});
  // A refused key leaves the earlier one in place; missing words are 0.
  EXPECT_FALSE(cipher.SetKey("z"));
  EXPECT_THAT(*cipher.Key(), ElementsAre(7, 8, 0, 0));

  // The bytes are read as little-endian words, and those after the sixteenth are ignored.
  EXPECT_TRUE(cipher.SetKey(Base62::ToBase62(*FromHex("0100000002000000030000000400000099"))));
  EXPECT_EQ(cipher.Key(), SomeKey);
  EXPECT_EQ(ConvertEx::ToKey(ConvertEx::ToBase62(SomeKey)), SomeKey);
  EXPECT_THAT([] { ConvertEx::ToKey(Base62::ToBase62(Bytes(15))); }, ThrowsMessage<Failure>("Wrong Key Length"));
}

TEST(Base62Test, WritesSixBitsOrAnEscape) {
  const std::pair<Bytes, std::string> cases[] = {
      {{}, ""}, {ToBytes("abc"), "OM9Z"}, {{0xFF}, "z7"}, {{0xFF, 0xFF}, "zzz1"}, {Bytes(16), std::string(22, '0')}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(Base62::ToBase62(bytes), text);
    EXPECT_EQ(Base62::FromBase62(text), bytes);
  }
  EXPECT_THAT([] { Base62::FromBase62("z"); }, ThrowsMessage<Failure>("An extra character was found"));
  // After the six bits of "0" a byte has room for two more, and 4 needs three.
  EXPECT_THAT([] { Base62::FromBase62("04"); }, ThrowsMessage<Failure>("Invalid ending character was found"));
  // An unknown character is read as six set bits.
  EXPECT_THAT(Base62::FromBase62("?0"), ElementsAre(0xFC));
}

TEST(Base62Test, ReadsBackAnyBytes) {
  Random random;
  for (int i = 0; i < 500; ++i) {
    Bytes bytes(random.Range(1, 20));
    // Joining two numbers sets three bits in four, so runs of ones, which need the escape, come up
    // often.
    for (uint8_t& byte : bytes) byte = uint8_t(random.Next() | random.Next());
    ASSERT_EQ(Base62::FromBase62(Base62::ToBase62(bytes)), bytes);
  }
}

TEST(BitStreamTest, OffsetsSkipTheStreamInReadingAndTheBufferInWriting) {
  Bytes source{0b0001'0110};
  BitStream bits(source);
  Bytes buffer{0b0000'0111};
  // Skips 3 bits of the stream, and the 5 that are left, 10110, replace the first 5 of the buffer.
  // Its last three bits stay.
  EXPECT_EQ(bits.Read(buffer, 3, 8), 5);
  EXPECT_THAT(buffer, ElementsAre(0b1011'0111));
  EXPECT_EQ(bits.Seek(-3, SeekOrigin::End), 5);
  // Skips 4 bits of the buffer and writes 0111 at position 5, where only 011 still fits.
  bits.Write(buffer, 4, 4);
  EXPECT_THAT(source, ElementsAre(0b0001'0011));
  EXPECT_EQ(bits.Position, 8);
}

TEST(CouponTest, ShowsFiveBitsACharacter) {
  // 24 bits make four characters, and the last 4 bits are dropped. In the same way 8 bytes of 0xFF
  // come back with their last 4 bits as 0.
  EXPECT_EQ(Coupon::ToString(AsBytes("abc")), "E7K8");
  EXPECT_EQ(Coupon::ToString(AsBytes("abcde"), 4), "E7K8-8T57");
  EXPECT_EQ(Coupon::FromString("e7k8-8T 57"), ToBytes("abcde"));
  EXPECT_EQ(ToHex(Coupon::FromString(Coupon::ToString(Bytes(8, 0xFF)))), "fffffffffffffff0");
  EXPECT_EQ(Coupon::FromString("IO"), Coupon::FromString("22"));
  EXPECT_THROW(Coupon::FromString("E7K1"), Failure);
}

TEST(CrcTest, IsTheStandardOneInAnyPieces) {
  EXPECT_EQ(Crc::GetCRC({}), 0u);
  Crc crc;
  crc.Add(AsBytes("1234"));
  crc.Add(AsBytes("56789"));
  // The well-known check value of CRC-32 for "123456789".
  EXPECT_EQ(crc.GetCRC(), 0xCBF43926);
}

TEST(VersionTextTest, HasFourParts) {
  // Empty and missing parts become 0, and parts after the fourth are dropped.
  EXPECT_EQ(ConvertEx::FromVersion(ConvertEx::ToVersion("1..25")), "1.0.25.0");
  EXPECT_EQ(ConvertEx::FromVersion(ConvertEx::ToVersion("1.2.3.4.5")), "1.2.3.4");
  EXPECT_THROW(ConvertEx::ToVersion("1.70000"), Failure);
}
