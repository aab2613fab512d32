// The envelope, the two unions of messages, and the enumerations in their heads.
#include "protocol/account/SessionMessages.h"
#include "protocol/account/SignInMessages.h"
#include "protocol/core/ProtocolReq.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "tests/support/Wire.h"

using namespace ZezGame;
using Zez::Result;

// The sequence number has no member of its own. It is the lowest byte of the stamp: the time
// 0x08DE000000000001 moves up by eight bits, 05 fills the gap, and the top bit is cleared, which
// turns DE into 5E and gives 5E00000000000105. The request's kind is C9 in five bytes outside the
// body and CC C9 inside it.
TEST(Envelope, HoldsUserStampRetryAndTheRequestUnderAFiveByteKind) {
  const auto alive = New<AliveReq>();
  alive->Language = "Korean";
  uint8_t sequence = 5;
  ProtocolReq envelope(0, alive, DateTime{0x08DE'0000'0000'0001}, sequence);
  ExpectWire(envelope, "94 00 CF 5E 00 00 00 00 00 01 05 00 92 D2 00 00 00 C9 92 CC C9 A6 'Korean'");

  // 128 is the first count that no longer fits a single byte, hence CC 80. The stamp in the bytes
  // below is the same as before: it was made in the constructor, and a retry does not renew it.
  envelope.Retry = 128;
  envelope.Protocol = nullptr;
  ExpectWire(envelope, "94 00 CF 5E 00 00 00 00 00 01 05 CC 80 C0");
  // Three members leave the request absent. In the next line six members are accepted, and the two
  // unknown ones at the end are passed over.
  EXPECT_FALSE(Decode<ProtocolReq>("93 01 02 03").Protocol);
  EXPECT_TRUE(Decode<ProtocolReq>("96 01 02 03 92 CD 03 85 91 CD 03 85 04 05").Protocol.As<UserDataLoadReq>());
}

// The sequence is taken by reference, used, and then advanced, so two envelopes made at the same
// instant still differ. It wraps from 255 to 0 and ends at 1 here. The clock value would set the
// sign bit after the shift, and clearing that bit leaves 7F in front.
TEST(Envelope, StampsOfOneInstantDifferAndAreNeverNegative) {
  uint8_t sequence = 255;
  const DateTime now{0x08FF'FFFF'FFFF'FFFF};
  EXPECT_EQ(ProtocolReq(1, nullptr, now, sequence).Ticks, 0x7FFF'FFFF'FFFF'FFFF);
  EXPECT_EQ(ProtocolReq(1, nullptr, now, sequence).Ticks, 0x7FFF'FFFF'FFFF'FF00);
  EXPECT_EQ(sequence, 1);
}

TEST(MessageUnions, TheKindComesFromTheClassAndTheMemberIsPlainData) {
  const Ref<Protocol> request = New<BattleConnectReq>();
  ExpectWire(request, "92 D2 00 00 03 21 91 CD 03 21");
  EXPECT_THAT(Decode<Ref<Protocol>>("92 CD 03 21 91 CE 00 00 03 21"), SameAs(request));

  // Changing the member alters only the body. The kind in front still comes from the class, and
  // the two may then disagree.
  request->ProtocolId = ProtocolId(7);
  ExpectWire(request, "92 D2 00 00 03 21 91 07");

  // A class that nobody registered is not sent under the kind of its base: it goes out as nil.
  struct Unregistered : BattleConnectReq {};
  EXPECT_EQ(MessagePack::Pack(Ref<Protocol>(New<Unregistered>())), Hex("C0"));
}

TEST(MessageUnions, UnknownKindsAndNilBodiesReadAsAbsentAndAreConsumed) {
  for (std::string unknown : {"C0", "92 00 91 00", "92 07 92 07 81 01 02", "92 63 92 63 FE", "92 CD 03 21 C0"}) {
    // The second request proves that the first was consumed to its last byte. Were any of an
    // unknown body left over, reading would go on in the wrong place. Kind 63 is among the unknown
    // ones because Error exists only as an answer.
    const auto requests = Decode<List<Ref<Protocol>>>("92" + unknown + "92 CD 03 86 90");
    EXPECT_FALSE(requests[0]) << unknown;
    EXPECT_TRUE(requests[1].As<GameReconnectReq>()) << unknown;
  }
}

// Extra members are tolerated in a body but not in the frame around it. The last number has 63 in
// its lower 32 bits, so cutting it short would turn it into a valid Error; it has to be refused.
TEST(MessageUnions, AFrameMustBeAKindAndABody) {
  const std::string invalid = "Invalid Union data was detected. Type:global::";
  EXPECT_EQ(Refusal<Ref<Protocol>>(Hex("91 01")).what(), invalid + "ZezGame.Protocol");
  EXPECT_EQ(Refusal<Ref<ProtocolRes>>(Hex("93 63 90 00")).what(), invalid + "ZezGame.ProtocolRes");
  EXPECT_EQ(Refusal<Ref<ProtocolRes>>(Hex("92 A1 'c' 90")).reason, "An integer expected");
  EXPECT_EQ(Refusal<Ref<ProtocolRes>>(Hex("92 CF 00 00 00 01 00 00 00 63 90")).reason, "The number does not fit");
}

TEST(MessageUnions, AnswersBeginWithKindAndResult) {
  ExpectWire<Ref<ProtocolRes>>(New<ErrorRes>(Result::UnknownError), "92 D2 00 00 00 63 92 63 FE");
  ExpectWire<Ref<ProtocolRes>>(New<VastelIdEmailRes>(), "92 D2 00 00 00 70 92 70 00");
  ExpectWire(ErrorRes(Result::Reserved1), "92 63 FF");
  EXPECT_EQ(Print(Decode<Ref<ProtocolRes>>("92 63 92 63 FE")), "ErrorRes{ProtocolId: Error, Result: UnknownError}");
  EXPECT_EQ(Print(Decode<Ref<ProtocolRes>>("92 63 91 63")), "ErrorRes{ProtocolId: Error, Result: OK}");
  // The member is read from the body alone. With an empty body it is None, even though the frame
  // named kind 99 and the right class was made.
  EXPECT_EQ(Print(Decode<Ref<ProtocolRes>>("92 63 90")), "ErrorRes{ProtocolId: None, Result: OK}");
}

TEST(Kinds, AreWrittenShortInsideABodyAndReadFromAnyForm) {
  const std::pair<ProtocolId, const char*> cases[] = {
      {ProtocolId::MaintenanceCheck, "01"},   {ProtocolId::Error, "63"},
      {ProtocolId::Alive, "CC C9"},           {ProtocolId::UpdateAdid, "CC CE"},
      {ProtocolId::UserDataLoad, "CD 03 85"}, {ProtocolId::LongTermAttendanceReset, "CD 13 EE"},
  };
  for (const auto& [kind, hex] : cases) ExpectWire(kind, hex);
  EXPECT_EQ(Decode<ProtocolId>("D2 00 00 03 85"), ProtocolId::UserDataLoad);
  EXPECT_EQ(Decode<ProtocolId>("CE 00 00 03 85"), ProtocolId::UserDataLoad);
}

// Results are mostly negative and use the shortest signed form: -5 is FB, -99 is D0 9D and -3424
// is D1 F2 A0. A number without a name is kept as it is and printed as digits, so an unfamiliar
// code does not stop an answer from being read.
TEST(Results, KnowTheirNumbersAndNamesAndLetUnknownOnesThrough) {
  ExpectWire(Result::MaintenanceNow, "FB");
  ExpectWire(Result::Reserved99, "D0 9D");
  ExpectWire(Result::ClubMemberBanished, "D1 F2 A0");
  EXPECT_EQ(ToText(Decode<Result>("D1 F2 B2")), "ClubNotExists");
  EXPECT_EQ(ToText(Decode<Result>("D1 D8 F1")), "-9999");
}
