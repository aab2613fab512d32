/*
 * Pins the MessagePack bytes of the handshake, sign-in, terms, session and account messages. Each
 * message is an array that starts with its protocol number, and the other members follow by
 * position, so adding, moving or retyping one changes what the other side reads. ExpectWire sets a
 * filled message against its bytes, ExpectLayout sets bytes against the printed message, and
 * Decode serves the checks on single members.
 */
#include "protocol/account/AccountMessages.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/account/SignInMessages.h"
#include "protocol/account/TermsMessages.h"
#include "tests/support/Wire.h"

using namespace ZezGame;

TEST(HandshakeMessages, TheRequestBringsTheProtocolVersionUnlessItWasReadWithout) {
  Handshake2Req request;
  request.ClientVersion = {1, 4, 300, 0};
  request.Language = "English";
  request.MarketType = Zez::MarketType::GooglePlay;
  // 95 opens an array of five. The protocol version 1, 0, 0, 0 is sent although nothing here sets
  // it, and 300 no longer fits one byte, so it becomes CD 01 2C.
  ExpectWire(request, "95 64 94 01 00 00 00 94 01 04 CD 01 2C 00 A7 'English' 02");
  // An array with the number alone leaves out the later members, and the version then has to read
  // as absent, not as the default of a new request.
  EXPECT_TRUE(Decode<Handshake2Req>("91 64").ProtocolVersion.IsAbsent());
}

TEST(HandshakeMessages, Answers) {
  // The four keys step through the sizes of a MessagePack integer: 127 is a single byte, and CC,
  // CD and CE are followed by one, two and four bytes.
  ExpectLayout<Handshake2Res>(
      "9B 64 00 01 91 01 03 91 02 7F CC 80 CD 01 00 CE FF FF FF FF A3 'a|b'",
      "Handshake2Res{ProtocolId: Handshake2, Result: OK, ProtocolVersionCheck: Ok, ProtocolVersion: [1], "
      "ClientVersionCheck: UpdateRequired, ClientVersion: [2], Key1: 127, Key2: 128, Key3: 256, Key4: 4294967295, "
      "ContentsForUpdate: \"a|b\"}");
  ExpectLayout<MaintenanceCheckRes>(
      "98 01 00 C3 D6 FF 00 00 00 00 D6 FF 00 00 0E 10 A1 's' A1 'p' A1 'm'",
      "MaintenanceCheckRes{ProtocolId: MaintenanceCheck, Result: OK, IsMaintenance: true, "
      "StartTime: 1970-01-01 00:00:00, EndTime: 1970-01-01 01:00:00, ServerUrl: \"s\", PatchUrl: \"p\", Message: "
      "\"m\"}");
}

TEST(SignInMessages, EachRequestPutsItsOwnMembersInsideTheFrame) {
  const auto framed = []<class Req>(Req request) {
    // Assigning to the base part fills the shared members and leaves the request's own ones at
    // their defaults. The values have to follow the order of members in SignInRequest.
    static_cast<SignInRequest&>(request) = {"p", "d", "a",   "t", Zez::MarketType::GooglePlay, Zez::OsType::Linux, "v",
                                            "i", {},  false, "l"};
    // AuthReq has no Link member, so for it this block is dropped at compile time.
    if constexpr (requires { request.Link; }) {
      request.Link = Zez::LinkOption::Link;
      request.Name = "";
    }
    return request;
  };
  // The link option, 03, stands second, right after the account pass. A provider's own members and
  // then the name go between head and tail.
  const std::string head = "A1 'p' 03 A1 'd' A1 'a' A1 't'";
  const std::string tail = "02 05 A1 'v' A1 'i' C0 C2 A1 'l'";
  ExpectWire(framed(AuthReq()), "9D 66 A1 'p' A1 'd' A1 'a' A1 't' C0" + tail);

  auto google = framed(AuthGoogleReq());
  google.AuthCode = "c";
  ExpectWire(google, "9F 68" + head + "A1 'c' A0" + tail);

  auto facebook = framed(AuthFacebookReq());
  // Too large for 32 bits, so it takes CF and eight bytes. The array now has 16 items, one more
  // than the short form holds, hence DC 00 10.
  facebook.UserId = 1LL << 32;
  facebook.AccessToken = "k";
  ExpectWire(facebook, "DC 00 10 69" + head + "CF 00 00 00 01 00 00 00 00 A1 'k' A0" + tail);

  auto steam = framed(AuthSteamReq());
  steam.SteamId = UINT64_MAX;
  // An empty list travels as C4 00, binary data of length zero, and not as nil.
  steam.SessionTicket = List<uint8_t>::Empty();
  ExpectWire(steam, "DC 00 10 6A" + head + "CF FF FF FF FF FF FF FF FF C4 00 A0" + tail);

  auto mailed = framed(AuthVastelIdReq());
  mailed.Email = "e";
  mailed.VerifyCode = "1";
  ExpectWire(mailed, "DC 00 11 6F" + head + "C0 A1 'e' A1 '1' A0" + tail);
}

TEST(SignInMessages, Answers) {
  // Time spans travel in ticks of 100 ns: 98 96 80 is 10,000,000 ticks, one second.
  ExpectLayout<AuthRes>(
      "9D 66 00 A1 'p' 2A CE FF FF FF FE 02 92 02 07 00 00 00 01 CE 00 98 96 80 C0",
      "AuthRes{ProtocolId: Auth, Result: OK, AccountPass: \"p\", Suid: 42, Hash: 4294967294, "
      "AccountType: GooglePlay, AllAccountTypes: [GooglePlay, VastelId], BlockedSuid: 0, BlockType: None, "
      "BlockRemainTime: 00:00:00, WithdrawState: Withdrawing, WithdrawRemainTime: 00:00:01, SubMetaData: nil}");

  // Read as a general answer: the outer pair holds the number 68 and the body, and the number
  // decides the type. The account types 3, 2, 3 come out as Facebook and GooglePlay, without the
  // repeat and in the order of first appearance.
  const auto blocked = Decode<Ref<ProtocolRes>>(
                           "92 68 DC 00 10 68 D1 FC 0E C0 00 00 93 03 02 03 07 A1 'i' A1 'n' C4 03 92 C0 C0 "
                           "2A 06 CF 7F FF FF FF FF FF FF FF 00 00 C4 00")
                           .As<ProviderSignInAnswer>();
  EXPECT_EQ(Print(blocked->AllAccountTypes), "[Facebook, GooglePlay]");
  EXPECT_EQ(blocked->LocalAccountName, "n");
  EXPECT_TRUE(Zez::AuthInfos::GetAuthInfos(blocked->ExtraData));
  EXPECT_EQ(blocked->BlockedSuid, 42);
  EXPECT_EQ(blocked->BlockType, Zez::BlockType::InvalidPurchaseUnderMinor);
  EXPECT_EQ(blocked->BlockRemainTime, TimeSpan::Max());
}

TEST(TermsMessages, Layouts) {
  ExpectLayout<TermsListAllReq>("93 CC CA 17 00",
                                "TermsListAllReq{ProtocolId: TermsListAll, Language: Korean, Publisher: None}");
  ExpectLayout<TermsListReq>("93 CC CB 0B 00",
                             "TermsListReq{ProtocolId: TermsList, Language: English, Publisher: None}");
  ExpectLayout<TermsListRes>(
      "95 CC CB 00 91 96 01 03 A1 't' A1 'c' C3 C2 FF 0E",
      "TermsListRes{ProtocolId: TermsList, Result: OK, List: [Terms{Kind: 1, Version: 3, Title: \"t\", "
      "Content: \"c\", IsRequired: true, IsConfirmed: false}], AgeCheckState: Required, AgeToCheck: 14}");
  // Publisher is a plain number in this request, so it prints as 0 and not as None as in the two
  // list requests.
  ExpectLayout<TermsConfirmReq>(
      "95 CC CC 92 92 01 03 92 02 01 00 C3 C0",
      "TermsConfirmReq{ProtocolId: TermsConfirm, Confirms: [TermsKindVersion{Kind: 1, Version: 3}, "
      "TermsKindVersion{Kind: 2, Version: 1}], Publisher: 0, OverYearsOld: true, Email: nil}");
}

TEST(SessionMessages, Layouts) {
  // 23 C3 46 00 is 600,000,000 ticks, one minute.
  ExpectLayout<AliveRes>("98 CC C9 00 07 02 A1 't' A1 's' A1 'm' CE 23 C3 46 00",
                         "AliveRes{ProtocolId: Alive, Result: OK, Seq: 7, Type: Urgent, Title: \"t\", Sub: \"s\", "
                         "Message: \"m\", RemainedTime: 00:01:00}");
  ExpectLayout<FcmRegisterReq>(
      "94 CD 01 2E A1 'r' A1 'l' 00",
      "FcmRegisterReq{ProtocolId: FcmRegister, RegistrationId: \"r\", Language: \"l\", Publisher: 0}");
  ExpectLayout<GraphicsOptionGetRes>(
      "94 CD 02 5A 00 01 C3",
      "GraphicsOptionGetRes{ProtocolId: GraphicsOptionGet, Result: OK, Level: Medium, Is120hz: true}");
}

TEST(AccountMessages, Layouts) {
  // Results can be negative: D1 marks a signed 16-bit number, and F5 0F is -2801.
  ExpectLayout<CouponRes>("93 CD 02 BD D1 F5 0F C4 02 01 FF",
                          "CouponRes{ProtocolId: Coupon, Result: CouponExpired, Data: <01 ff>}");
  ExpectLayout<AgeCheckCompleteReq>(
      "93 72 A1 'p' A1 'c'",
      "AgeCheckCompleteReq{ProtocolId: AgeCheckComplete, AccountPass: \"p\", ConfirmCode: \"c\"}");
  ExpectLayout<WithdrawReq>("92 CC CD 03", "WithdrawReq{ProtocolId: Withdraw, Action: Cancel}");
}
