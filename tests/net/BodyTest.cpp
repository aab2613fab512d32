/*
 * Pins down the bytes of a request and an answer at each protection level. Framed builds the
 * expected body by hand from a clear head and a payload, and the tests compare it with what Body
 * writes, then let Body read it back. Both directions use the same SignedInKeys, so one set of
 * keys plays client and server.
 */
#include "net/web/Body.h"
#include "protocol/account/SessionMessages.h"
#include "tests/support/Wire.h"

using namespace Vastel;
using namespace ZezGame;
using G::Util::XXTea;

namespace {

// [7, 300, 2, [601, [601, "k"]]] and [601, [601, -5]]
constexpr char EnvelopeBytes[] = "94 07 CD012C 02 92 D200000259 92 CD0259 A1'k'";
// FB is MessagePack's single-byte form of -5, which the test below reads as
// Result::MaintenanceNow.
constexpr char AnswerBytes[] = "92 D200000259 92 CD0259 FB";

ProtocolReq Envelope() {
  auto message = New<KeyCountReq>();
  message->Key = "k";
  ProtocolReq envelope;
  envelope.Suid = 7;
  envelope.Ticks = 300;
  envelope.Retry = 2;
  envelope.Protocol = message;
  return envelope;
}

Body::Keys SignedInKeys() {
  Body::Keys keys;
  keys.handshake.SetKey(XXTea::Words{1, 2, 3, 4});
  keys.OpenSession(0xF0000010);
  return keys;
}

Bytes Framed(std::string_view head, std::string_view payload, std::optional<XXTea::Words> key) {
  Bytes body = Hex(head);
  Bytes rest = key ? XXTea(*key).Encrypt(Hex(payload)).value() : Hex(payload);
  body.insert(body.end(), rest.begin(), rest.end());
  return body;
}

TEST(Body, IsLevelHashAndPayloadUnderTheLevelsKey) {
  // The session's words are its hash 0xF0000010 plus 1, 2, 3 and 4. Level 9 stands for a level
  // beyond the known ones and takes the same key as level 2.
  const XXTea::Words session{0xF0000011, 0xF0000012, 0xF0000013, 0xF0000014};
  const std::pair<uint8_t, std::optional<XXTea::Words>> levels[] = {
      {0, std::nullopt}, {1, XXTea::Words{1, 2, 3, 4}}, {2, session}, {9, session}};
  for (const auto& [level, key] : levels) {
    SCOPED_TRACE(int(level));
    const std::string levelByte = ToHex(Bytes{level});
    // The hash follows the level byte in little-endian order and stays in the clear, since the
    // reader needs it before it can pick a key. An answer has no hash.
    const Bytes request = Framed(levelByte + "10 00 00 F0", EnvelopeBytes, key);
    EXPECT_EQ(ToHex(Body::WriteRequest({level, 0xF0000010}, Envelope(), SignedInKeys())), ToHex(request));
    EXPECT_EQ(Body::ReadHead(request).hash, 0xF0000010);
    EXPECT_THAT(Body::ReadRequest(request, SignedInKeys()), SameAs(Envelope()));

    const Bytes answer = Framed(levelByte, AnswerBytes, key);
    Ref<ProtocolRes> read = Body::ReadAnswer(answer, SignedInKeys());
    EXPECT_EQ(read.As<KeyCountRes>()->Result, Zez::Result::MaintenanceNow);
    EXPECT_EQ(ToHex(Body::WriteAnswer(level, read, SignedInKeys())), ToHex(answer));
  }
}

TEST(Body, RefusesWhatIsShortOrUnderAnotherKey) {
  // Three bytes after the level are too few for a request's hash and no whole 32-bit word for an
  // answer's cipher.
  for (const Bytes& bad :
       {Bytes(), Hex("00"), Hex("02"), Hex("01 01 02 03"), Framed("02", AnswerBytes, XXTea::Words{})}) {
    EXPECT_ANY_THROW(Body::ReadAnswer(bad, SignedInKeys())) << ToHex(bad);
    EXPECT_ANY_THROW(Body::ReadRequest(bad, SignedInKeys())) << ToHex(bad);
  }
}

TEST(Body, LevelFollowsTheKind) {
  // The index of a row is its level. Neighbours such as 3, 201, 203 and 602 are in the last row,
  // so treating the listed kinds as ranges would fail.
  const std::vector<int> kindsByLevel[] = {
      {1, 2, 99, 100, 101, 202, 601}, {102, 106, 108, 112, 114}, {-1, 0, 3, 115, 201, 203, 602, 901}};
  for (int level = 0; level < 3; ++level) {
    for (int kind : kindsByLevel[level]) EXPECT_EQ(Body::LevelOf(ProtocolId(kind)), level) << kind;
  }
}

}  // namespace
