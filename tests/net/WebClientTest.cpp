/*
 * Runs WebClient's requests against a scripted server and checks both sides: what was sent, read
 * back through server.All or server.Kinds, and what the callbacks were told. Answers are set up
 * first, queued with server.Will or left standing in server.always; then come the requests, then
 * Settle, and after it a look at told. The table at the end checks AuthOutcome directly, without a
 * server.
 */
#include "core/text/TextManager.h"
#include "engine/base/MessagePack.h"
#include "engine/device/Device.h"
#include "engine/device/phone/Adverts.h"
#include "net/account/Account.h"
#include "protocol/modes/NoticeMessages.h"
#include "tests/net/SessionTest.h"

using namespace Vastel;
using namespace ZezGame;
using Zez::Result;

namespace {

using SdkRequests = SessionTest;

TEST_F(SdkRequests, OneClientForEachAddressAndTheLastKeptOneByDefault) {
  Ref<WebClient> game = WebClient::GetInstance();
  // With false the client lasts until the next scene and does not become the default: the plain
  // call below still returns game.
  Ref<WebClient> gate = WebClient::GetInstance("http://gate/", false);
  EXPECT_EQ(WebClient::GetInstance(), game);
  EXPECT_EQ(WebClient::GetInstance("http://gate/", false), gate);
  Scenes::Current().Load("Empty");
  RunFrames(2);
  EXPECT_TRUE(game);
  EXPECT_FALSE(gate);
  // Kept by default, so it takes over as the client that a call without an address returns.
  Ref<WebClient> other = WebClient::GetInstance("http://other/");
  EXPECT_EQ(WebClient::GetInstance(), other);
  EXPECT_NE(other, game);
}

TEST_F(SdkRequests, HandshakeGoesByTheClientVersion) {
  auto verdict = [](VersionCheck check, Result result = Result::OK) {
    auto answer = AnswerWith<Handshake2Res>(result);
    answer->ClientVersionCheck = check;
    answer->ContentsForUpdate = "notes";
    return answer;
  };
  // SUCCESS needs a good result and a known check. A check of None counts as a network error, a
  // refused result hides UpdateRequired behind LATEST, and a general error fails even when its own
  // result is OK. The leading space comes from Teller, which was given an empty label.
  const std::pair<Ref<ProtocolRes>, const char*> cases[] = {
      {verdict(VersionCheck::Ok), " SUCCESS LATEST notes"},
      {verdict(VersionCheck::UpdateRecommended), " SUCCESS UPDATE_IF_YOU_WANT notes"},
      {verdict(VersionCheck::UpdateRequired), " SUCCESS UPDATE_REQUIRED notes"},
      {verdict(VersionCheck::None), " NETWORK_ERROR LATEST notes"},
      {verdict(VersionCheck::UpdateRequired, Result::UnknownError), " NETWORK_ERROR LATEST notes"},
      {New<ErrorRes>(Result::AuthenticationExpired), " OTHER_DEVICE_LOGIN_ERROR LATEST "},
      {New<ErrorRes>(Result::OK), " NETWORK_ERROR LATEST "},
  };
  for (const auto& [answer, expected] : cases) {
    server.Will(answer);
    Web().RequestHandshake2({1, 4, 2, 0}, "Korean", {Nobody, Teller("")});
    Settle();
    EXPECT_THAT(std::exchange(told, {}), ElementsAre(expected));
  }
  EXPECT_THAT(server.All<Handshake2Req>()[0]->ClientVersion, ElementsAre(1, 4, 2, 0));
}

TEST_F(SdkRequests, EachServiceReadsRefusalsInItsOwnWay) {
  OpenSession();
  // Keeps the error code and drops the other arguments, so callbacks of different shapes can share
  // one table.
  auto errorOnly = [this](ErrorCode error, auto...) { Teller("")(error); };
  struct Service {
    std::function<void()> ask;
    std::function<Ref<ProtocolRes>(Result)> own;
    std::vector<std::string> told;  // Its own answer refused, and expired; then the general error likewise.
  };
  const std::string Fine = " SUCCESS", Network = " NETWORK_ERROR", Other = " OTHER_DEVICE_LOGIN_ERROR";
  // The four texts follow the order in which the loop queues its answers. The coupon request, for
  // instance, tells its own refusals as SUCCESS and both general errors as NETWORK_ERROR, while
  // the withdrawal tells an expired sign-in apart only in the general error.
  const Service services[] = {
      {[&] {
         Web().RequestPreTermsList({Nobody, errorOnly});
       },
       AnswerWith<TermsListAllRes>,
       {Fine, Fine, Network, Network}},
      {[&] {
         Web().RequestTermsList({Nobody, errorOnly});
       },
       AnswerWith<TermsListRes>,
       {Fine, Other, Network, Other}},
      {[&] {
         Web().RequestTermsConfirm({}, true, {}, {Nobody, errorOnly});
       },
       AnswerWith<TermsConfirmRes>,
       {Fine, Other, Network, Other}},
      {[&] {
         Web().RequestWithdraw(WithdrawAction::Check, {Nobody, errorOnly});
       },
       AnswerWith<WithdrawRes>,
       {Network, Network, Network, Other}},
      {[&] {
         Web().RequestEventsList({Nobody, errorOnly});
       },
       AnswerWith<EventListRes>,
       {Network, Other, Network, Other}},
      {[&] {
         Web().RequestCoupon("x", {Nobody, errorOnly});
       },
       AnswerWith<CouponRes>,
       {Fine, Fine, Network, Network}},
      {[&] {
         Web().RequestVastelIDSendVerifyCode("a@b", {Nobody, Teller("")});
       },
       AnswerWith<VastelIdEmailRes>,
       {" True", " True", " False", " False"}},
      {[&] {
         Web().RequestVerifyParentalConsent("1", {Nobody, Teller("")});
       },
       AnswerWith<AgeCheckCompleteRes>,
       {" False", " False", " False", " False"}},
      {[&] { Web().RequestFcmRegister("token"); }, AnswerWith<FcmRegisterRes>, {}},
  };
  for (const Service& service : services) {
    server.Will(service.own(Result::UnknownError), service.own(Result::AuthenticationExpired),
                New<ErrorRes>(Result::UnknownError), New<ErrorRes>(Result::AuthenticationExpired));
    for (int i = 0; i < 4; ++i) service.ask();
    Settle();
    // Emptied for the next service. RequestFcmRegister takes no callback, so nothing may be told
    // for it.
    EXPECT_EQ(std::exchange(told, {}), service.told) << ToText(server.Kinds().back());
  }
  EXPECT_EQ(UI().GetPopupCount(), 0) << "none of these reaches the game's error box";
}

TEST_F(SdkRequests, TermsAreAskedForInTheLanguageOrInEnglish) {
  auto answer = New<TermsListAllRes>();
  answer->List = {New<Terms>()};
  answer->AgeToCheck = 14;
  // The same answer twice, once for each language. Klingon is not a language the request can carry
  // and has to go out as English.
  server.Will(answer, answer);
  auto note = [this](ErrorCode, List<Ref<Terms>> list, bool check, int age) { Teller("")(list.size(), check, age); };
  for (const char* language : {"Korean", "Klingon"}) {
    TextManager::SetLanguageSetting(language);
    Web().RequestPreTermsList({Nobody, note});
  }
  Settle();
  EXPECT_EQ(server.All<TermsListAllReq>().at(0)->Language, Zez::Language::Korean);
  EXPECT_EQ(server.All<TermsListAllReq>().at(1)->Language, Zez::Language::English);
  EXPECT_THAT(told, ElementsAre(" 1 True 14", " 1 True 14"));
}

TEST_F(SdkRequests, AnAnswerOfAnotherKindReachesNoCallback) {
  // Listens one layer down, on the client's own error event, because the request's callback stays
  // silent when the answer is of the wrong type.
  Web().client->ErrorOccurred.Add({Nobody, Teller("error")});
  server.Will(New<KeyCountRes>());
  Web().RequestVastelIDSendVerifyCode("a@b", {Nobody, Teller("mailed")});
  Settle();
  EXPECT_THAT(told, ElementsAre("error -10005"));
}

TEST_F(SdkRequests, ASignInDescribesThePhoneAndStartsOneKeepAlive) {
  Device::Current().operatorName = "Carrier";
  // The false makes the request carry TrackingDisabled in place of this id.
  Phone::Adverts::Current().advertisingId = {"0123456789abcdef", false};
  // Standing answers, since the number of keep-alives grows with the running time.
  server.always = {{ProtocolId::Alive, New<AliveRes>()}, {ProtocolId::Auth, ScriptedServer::SignedIn("id")}};
  Web().RequestAuth({});
  Settle();
  Ref<AuthReq> request = server.All<AuthReq>().at(0);
  EXPECT_EQ(request->AccountPass, "Jf3hUy8PqZ1nVe6RtC0wMk");
  EXPECT_EQ(request->DeviceInfo, "Test system 1.0|Test phone");
  EXPECT_EQ(request->Duid, Device::Current().Id());
  EXPECT_EQ(request->Telecom, "Carrier");
  EXPECT_EQ(request->Adid, "TrackingDisabled");

  auto alives = [&] { return server.All<AliveReq>().size(); };
  Web().RequestAuth({});
  // Game time stands still from here, and the keep-alive has to go on regardless.
  app.clock.timeScale = 0;
  RunSeconds(61);
  // One keep-alive at the start, one at 30 s and one at 60 s. If the repeated sign-in had started
  // a second series, there would be more.
  EXPECT_EQ(alives(), 3u);

  Web().PauseSendAlive();
  // 61 + 40 = 101 s, so the turn at 90 s falls within the pause, and resuming does not make up for
  // it.
  RunSeconds(40);
  Web().ResumeSendAlive();
  RunSeconds(10);
  EXPECT_EQ(alives(), 3u) << "the turn at 90 s has passed, and the next is at 120 s";

  // The new interval starts at once and does not wait for the old turn at 120 s: sends after 0, 5
  // and 10 s make three within 11 s.
  Web().SetAliveConfig(5, {Nobody, [this](Ref<AliveRes>) { told.push_back("alive"); }});
  RunSeconds(11);
  EXPECT_THAT(told, SizeIs(3));
}

TEST_F(SdkRequests, WhatThePhoneOrTheProviderDoesNotKnowTravelsAsAbsent) {
  // An empty signature, or the id "Unavailable Player", is what makes a player count as absent
  // below.
  auto player = [](Text id, Text signature) {
    return New<Zez::GameCenterPlayer>(Zez::GameCenterPlayer{
        id, "Kim", New<Zez::GameCenterSignature>(Zez::GameCenterSignature{.Signature = signature})});
  };
  server.always = {{ProtocolId::AuthApple, AnswerWith<AuthAppleRes>(Result::UserNotExist)}};
  Web().RequestAuthApple(player("old", "signed"), player("Unavailable Player", "signed"), "id", {}, {});
  Web().RequestAuthApple(player("old", ""), player("team", "signed"), "id", {}, {});
  Settle();
  std::vector<Ref<AuthAppleReq>> sent = server.All<AuthAppleReq>();
  ASSERT_THAT(sent, SizeIs(2));
  EXPECT_TRUE(sent[0]->DeprecatedPlayer);
  EXPECT_FALSE(sent[0]->TeamPlayer);
  EXPECT_FALSE(sent[1]->DeprecatedPlayer);
  EXPECT_TRUE(sent[1]->TeamPlayer);
  // Compares the packed bytes because an absent text and an empty one differ there.
  EXPECT_EQ(MessagePack::Pack(sent[0]->Telecom), MessagePack::Pack(Text())) << "this phone has no carrier";
}

TEST_F(SdkRequests, SteamSignsInWithoutThePhonesIdsAndOpensNoSession) {
  server.Will(ScriptedServer::SignedIn<AuthSteamRes>("granted"));
  auto tell = [this](const AuthOutcome& outcome) { told.push_back(outcome.accountId); };
  Web().RequestSteamAuth(7, {1, 2}, "id", "Kim", Zez::LinkOption::Link, {Nobody, tell});
  Settle();
  Ref<AuthSteamReq> request = server.All<AuthSteamReq>().at(0);
  EXPECT_EQ(request->Duid + request->Adid, "");
  EXPECT_EQ(request->Os, Zez::OsType::Linux);
  EXPECT_THAT(told, ElementsAre("granted"));
  // The server granted this sign-in and the callback heard of it, yet the client does not count
  // itself as signed in.
  EXPECT_FALSE(Web().IsLoginFinished());
}

TEST_F(SdkRequests, TheGeneralErrorSignsNobodyInWhateverItsResult) {
  server.Will(New<ErrorRes>(Result::OK));
  Web().RequestAuth({Nobody, [this](const AuthOutcome& outcome) { told.push_back(ToText(outcome.code)); }});
  Settle();
  EXPECT_THAT(told, ElementsAre("FAILED"));
  EXPECT_THAT(server.Kinds(), ElementsAre(ProtocolId::Auth)) << "and no keep-alive";
}

TEST(AuthOutcome, FollowsTheResult) {
  struct Case {
    Result result;
    const char *guest, *provider;
  };
  // Each text is the error followed by the code. Guest and provider read the same result
  // differently: UserCreationFailed is a proper answer for a guest but a network error for a
  // provider, and with InvalidParameter it is the other way round.
  const Case cases[] = {
      {Result::OK, "SUCCESS SUCCESS", "SUCCESS SUCCESS"},
      {Result::UserNotExist, "SUCCESS FAILED_NotExist", "SUCCESS FAILED_NotExist"},
      {Result::UserCreationFailed, "SUCCESS FAILED_CreationFailed", "NETWORK_ERROR FAILED"},
      {Result::AuthenticationNeedToSelect, "NETWORK_ERROR FAILED", "SUCCESS NEED_TO_SELECT"},
      {Result::InvalidParameter, "NETWORK_ERROR FAILED", "SUCCESS FAILED_TRANSFER_CODE_SUID_NOT_MATCHED"},
      {Result::AuthenticationExpired, "OTHER_DEVICE_LOGIN_ERROR FAILED_AuthExpired",
       "OTHER_DEVICE_LOGIN_ERROR FAILED_AuthExpired"},
  };
  for (const Case& one : cases) {
    AuthOutcome guest = AuthOutcome::OfGuest(*AnswerWith<AuthRes>(one.result));
    AuthOutcome provider = AuthOutcome::OfProvider(one.result, AuthGoogleRes());
    EXPECT_EQ(Format("{0} {1}", guest.error, guest.code), one.guest);
    EXPECT_EQ(Format("{0} {1}", provider.error, provider.code), one.provider);
  }
  // Reasons with a code of their own give 10 plus the reason, so 5 becomes 15; 0, 4 and 99 give
  // the plain 10.
  for (auto [reason, code] : {std::pair{1, 11}, {2, 12}, {3, 13}, {5, 15}, {6, 16}, {0, 10}, {4, 10}, {99, 10}}) {
    auto blocked = AnswerWith<AuthRes>(Result::UserBlocked);
    blocked->BlockType = Zez::BlockType(reason);
    EXPECT_EQ(+AuthOutcome::OfGuest(*blocked).code, code);
    EXPECT_TRUE(Account::IsSemiSuccess(AuthCode(code)));
  }
}

}  // namespace
