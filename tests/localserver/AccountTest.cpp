#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/LocalFiles.h"
#include "localserver/features/player/Profile.h"
#include "protocol/account/AccountMessages.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/account/TermsMessages.h"
#include "tests/localserver/Caller.h"

namespace {

class AccountTest : public SignedInTest {
 protected:
  // A sign-in with the code that has just been mailed.
  AuthVastelIdReq WithCode(Caller& caller, const char* email) {
    caller.ShakeHands();
    caller.Ask(With(&VastelIdEmailReq::Email, email));
    AuthVastelIdReq request;
    request.AccountPass = caller.accountId;
    request.Email = email;
    request.VerifyCode = mails.back().code;
    return request;
  }

  Caller PhoneOf(const char* email) {
    Caller caller(server->GameUrl());
    EXPECT_EQ(caller.Ask(WithCode(caller, email))->Result, Result::OK);
    return caller;
  }

  static TermsConfirmReq Accepting(const List<Ref<Terms>>& documents) {
    TermsConfirmReq request;
    for (const auto& terms : documents) {
      if (terms->IsRequired) request.Confirms.Add(New<TermsKindVersion>(TermsKindVersion{terms->Kind, terms->Version}));
    }
    return request;
  }

  Ref<WithdrawRes> Withdraw(WithdrawAction action) { return phone.Ask(With(&WithdrawReq::Action, action)); }
  Result Redeem(const char* code) { return phone.ResultOf(With(&CouponReq::Coupon, code)); }
};

TEST_F(AccountTest, AnotherProtocolGetsNoKey) {
  const auto answer = phone.Ask(With(&Handshake2Req::ProtocolVersion, List<uint16_t>{2, 0, 0, 0}));
  EXPECT_EQ(answer->ClientVersionCheck, VersionCheck::UpdateRequired);
  EXPECT_EQ(answer->Key1, 0u);
}

TEST_F(AccountTest, RefusesUnknownIdsAndProvidersThatItCannotVerify) {
  for (const char* id : {"", "0123456789abcdef0123456789abcdef"}) {
    phone.accountId = id;
    EXPECT_EQ(phone.SignIn()->Result, Result::UserNotExist);
  }
  EXPECT_EQ(phone.ResultOf(With(&AuthGoogleReq::AuthCode, "anything")), Result::AuthenticationFailed);
  EXPECT_EQ(phone.ResultOf(With(&AuthVastelIdReq::NewAccountPass, phone.accountId)), Result::UserNotExist);
  EXPECT_EQ(server->accounts.Count(), 1);
}

TEST_F(AccountTest, AMailedCodeOpensOneAccountOnceAndIsWrittenNowhere) {
  Caller first(server->GameUrl());
  const AuthVastelIdReq request = WithCode(first, "Ada@example.org");
  EXPECT_TRUE(first.Ask(request)->AllAccountTypes.Contains(AccountType::VastelId));
  EXPECT_EQ(first.ResultOf(request), Result::VastelIdVerifyFail);
  Caller second = PhoneOf("ada@example.org");
  EXPECT_EQ(second.SignIn()->Suid, first.suid);
  EXPECT_EQ(first.Ask(With(&AuthVastelIdReq::NewAccountPass, first.accountId))->Suid, first.suid);
  EXPECT_EQ(first.SignIn()->AccountType, AccountType::VastelId);

  EXPECT_FALSE(WasLogged(request.VerifyCode));
  for (const auto& [name, bytes] : *LocalFiles::Current().memory) {
    EXPECT_FALSE(Contains(AsText(bytes), request.VerifyCode)) << name;
  }
  for (const char* steersTheTerminal : {"\x1b[2J@example.org", "\xC2\x9BJ@example.org", "\x9BJ@example.org"}) {
    EXPECT_FALSE(first.Ask(With(&VastelIdEmailReq::Email, steersTheTerminal)));
  }
}

TEST_F(AccountTest, ACodeIsNoGoodForAnotherAddressOrLate) {
  Caller fresh(server->GameUrl());
  AuthVastelIdReq request = WithCode(fresh, "ada@example.org");
  AuthVastelIdReq wrong = request;
  wrong.Email = "bob@example.org";
  EXPECT_EQ(fresh.ResultOf(wrong), Result::VastelIdVerifyFail);

  app.clock.utc += TimeSpan::FromMinutes(10);
  EXPECT_EQ(fresh.ResultOf(request), Result::VastelIdVerifyFail);
}

TEST_F(AccountTest, NewCodesBringNoNewGuessesAndAGuesserKeepsNobodyOut) {
  Caller owner(server->GameUrl()), guesser(server->GameUrl());
  const auto guess = [&] {
    AuthVastelIdReq request = WithCode(guesser, "ada@example.org");
    request.VerifyCode = "guess";
    EXPECT_EQ(guesser.ResultOf(request), Result::VastelIdVerifyFail);
  };
  const AuthVastelIdReq first = WithCode(owner, "ada@example.org");
  const auto expectRefusal = [&](const char* why) {
    EXPECT_EQ(mails.back().subject, why);
    EXPECT_EQ(mails.back().code, "");
  };
  for (int i = 0; i < 4; ++i) guess();
  EXPECT_THAT(mails, SizeIs(5));
  EXPECT_EQ(mails.back().code, first.VerifyCode);  // A mail that comes late is as good as the last one.

  app.clock.utc += TimeSpan::FromMinutes(3);
  guess();
  expectRefusal("Too many codes were sent. Ask for a new one in 7 min.");
  WithCode(owner, "ada@example.org");
  expectRefusal("Too many wrong codes. Ask for a new one in 10 min.");
  EXPECT_EQ(owner.ResultOf(first), Result::VastelIdVerifyFail);

  app.clock.utc += TimeSpan::FromMinutes(10);
  const AuthVastelIdReq second = WithCode(owner, "ada@example.org");
  for (int i = 0; i < 20; ++i) guess();
  EXPECT_EQ(second.VerifyCode.size(), 8u);
  EXPECT_EQ(owner.ResultOf(second), Result::OK);
}

TEST_F(AccountTest, AsksBeforeAnAddressChangesThePhonesAccount) {
  const struct {
    bool phoneHasAddress, addressHasAccount;
    Result question;
    LinkOption choice;
    bool keepsPhonesAccount;
  } cases[] = {
      {false, false, Result::AuthenticationNeedToLink, LinkOption::Link, true},
      {false, true, Result::AuthenticationNeedToSelect, LinkOption::Local, true},
      {false, true, Result::AuthenticationNeedToSelect, LinkOption::Auth, false},
      {true, true, Result::AuthenticationNeedToLogout, LinkOption::Auth, false},
      {true, false, Result::AuthenticationNeedToLogoutAndClear, LinkOption::Auth, true},
  };
  for (const auto& test : cases) {
    const std::string email = Format("wanted{0}@example.org", &test - cases), own = "own-" + email;
    SCOPED_TRACE(email);
    const int64_t remote = test.addressHasAccount ? PhoneOf(email.c_str()).suid : 0;
    Caller caller = test.phoneHasAddress ? PhoneOf(own.c_str()) : Caller(server->GameUrl());
    caller.SignIn();
    server->accounts.BySuid(caller.suid)->Kept<LocalServer::Profile>()->Nickname = "Rookies";

    AuthVastelIdReq request = WithCode(caller, email.c_str());
    const auto question = caller.Ask(request);
    EXPECT_EQ(question->Result, test.question);
    EXPECT_EQ(question->LocalAccountName, test.phoneHasAddress ? own : "Rookies");
    EXPECT_EQ(bool(AuthInfos::GetAuthInfos(question->ExtraData)->Remote), test.addressHasAccount);
    if (test.question == Result::AuthenticationNeedToLogoutAndClear) {
      caller = Caller(server->GameUrl());
      request.AccountPass = caller.SignIn()->AccountPass;
    }

    const int64_t expected = test.keepsPhonesAccount ? caller.suid : remote;
    request.Link = test.choice;
    EXPECT_EQ(caller.Ask(request)->Suid, expected);
    EXPECT_EQ(PhoneOf(email.c_str()).suid, expected);
  }
}

TEST_F(AccountTest, RemembersAcceptedTermsUntilTheyChange) {
  TermsConfirmReq confirmation = Accepting(phone.Ask(TermsListAllReq())->List);
  confirmation.OverYearsOld = true;
  EXPECT_EQ(phone.Ask(TermsListReq())->AgeCheckState, AgeCheckState::Required);
  EXPECT_EQ(phone.ResultOf(confirmation), Result::OK);

  // Only in Korean can the optional third be declined, so nobody else is asked.
  EXPECT_EQ(phone.Ask(With(&TermsListAllReq::Language, Language::English))->List.Count(), 2);
  EXPECT_EQ(phone.Ask(With(&TermsListReq::Language, Language::English))->List.Count(), 2);
  const auto listed = phone.Ask(With(&TermsListReq::Language, Language::Korean));
  EXPECT_EQ(listed->AgeCheckState, AgeCheckState::Checked);
  ASSERT_EQ(listed->List.Count(), 3);
  for (const auto& terms : listed->List) EXPECT_EQ(terms->IsConfirmed, terms->IsRequired);

  Assets::Temporary newer("LocalServer/ServerTerms.xml",
                          R"(<ServerTerms><document nameId="820011" version="99"/></ServerTerms>)");
  EXPECT_FALSE(phone.Ask(TermsListReq())->List[0]->IsConfirmed);
  EXPECT_EQ(phone.ResultOf(confirmation), Result::InvalidParameter);
}

TEST_F(AccountTest, DocumentsAndMailsAreInThePlayersLanguage) {
  const auto listed = phone.Ask(With(&TermsListReq::Language, Language::Spanish));
  EXPECT_EQ(listed->List[1]->Title, "Política de privacidad");
  EXPECT_TRUE(Contains(listed->List[0]->Content, "Jugar no cuesta nada.\n\nEl oro"));

  TermsConfirmReq confirmation = Accepting(listed->List);
  confirmation.Email = "parent@example.org";
  phone.Ask(confirmation);
  VastelIdEmailReq code;
  code.Email = "me@example.org";
  code.Language = "Korean";
  phone.Ask(code);
  ASSERT_EQ(mails.size(), 2u);
  EXPECT_TRUE(Contains(mails[0].subject, "tu hijo"));
  EXPECT_EQ(mails[1].subject, "로그인 코드");
}

TEST_F(AccountTest, AChildWaitsForAParentsCode) {
  TermsConfirmReq confirmation = Accepting(phone.Ask(TermsListReq())->List);
  confirmation.Email = "parent@example.org";
  phone.Ask(confirmation);
  ASSERT_EQ(mails.size(), 1u);
  confirmation.OverYearsOld = true;
  phone.Ask(confirmation);
  EXPECT_EQ(Redeem("PLAY-BALL"), Result::AuthentificationWaitingParentalConsent);

  RestartServer();
  EXPECT_EQ(phone.SignIn()->Result, Result::AuthentificationWaitingParentalConsent);
  auto again = With(&AgeCheckConfirmMailReq::AccountPass, phone.accountId);
  again.Email = "other.parent@example.org";
  phone.Ask(again);
  auto consent = With(&AgeCheckCompleteReq::AccountPass, phone.accountId);
  EXPECT_EQ(phone.ResultOf(consent), Result::EmailKeyNotMatched);
  consent.ConfirmCode = mails.back().code;
  EXPECT_EQ(phone.ResultOf(consent), Result::OK);
  EXPECT_EQ(phone.SignIn()->Result, Result::OK);
}

TEST_F(AccountTest, AWithdrawalCanBeTakenBackForAWeek) {
  MyAccount()->Wallet->FreeGold = 5000;
  MyAccount()->Email = "ada@example.org";
  ASSERT_TRUE(server->archive->names.Claim("nickname", "ada@bat", phone.suid));
  server->archive->boards.Set({"league"}, phone.suid, 3);
  MyAccount()->Kept<LocalServer::Profile>()->Country = "ada@home";
  EXPECT_EQ(Withdraw(WithdrawAction::Withdraw)->State, WithdrawState::Withdrawing);
  app.clock.utc += TimeSpan::FromDays(6);
  EXPECT_NEAR(phone.SignIn()->WithdrawRemainTime.TotalDays(), 1, 0.01);
  EXPECT_EQ(Redeem("GRAND-SLAM"), Result::UserNotExist);
  EXPECT_EQ(Withdraw(WithdrawAction::Cancel)->State, WithdrawState::None);
  EXPECT_TRUE(MyAccount()->Wallet->HasAny());

  Withdraw(WithdrawAction::Withdraw);
  app.clock.utc += TimeSpan::FromDays(7);
  EXPECT_EQ(phone.SignIn()->WithdrawState, WithdrawState::Withdrawn);
  AuthVastelIdReq remembered;
  remembered.AccountPass = remembered.NewAccountPass = phone.accountId;
  EXPECT_EQ(phone.Ask(remembered)->WithdrawState, WithdrawState::Withdrawn);
  EXPECT_EQ(Withdraw(WithdrawAction::Cancel)->State, WithdrawState::Withdrawn);
  EXPECT_FALSE(MyAccount()->Wallet->HasAny());
  EXPECT_FALSE(Contains(AsText(*LocalFiles::Current().Read(LocalServer::DatabaseFile::Name)), "ada@"));
  EXPECT_EQ(server->archive->boards.Count({"league"}), 0);
}

TEST_F(AccountTest, ABlockEndsPlayAndSaysWhyAndHowLong) {
  MyAccount()->BlockType = BlockType::Abusing;
  MyAccount()->BlockedUntil = DateTime::Max();
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::UserBlocked);
  const auto answer = phone.SignIn();
  EXPECT_EQ(answer->Result, Result::UserBlocked);
  EXPECT_EQ(answer->BlockedSuid, phone.suid);
  EXPECT_EQ(answer->BlockType, BlockType::Abusing);
  EXPECT_EQ(answer->BlockRemainTime, TimeSpan::Max());
  EXPECT_EQ(answer->Hash, 0u);
}

TEST_F(AccountTest, RecommendsLowGraphicsOnlyToAMachineThatDrawsInSoftware) {
  for (auto [inSoftware, level] : {std::pair{true, Zez::GraphicsOption::Low}, {false, Zez::GraphicsOption::High}}) {
    Device::Current().ReadFromMachine(inSoftware);
    EXPECT_EQ(phone.Ask(With(&GraphicsOptionGetReq::DeviceModel, Device::Current().model))->Level, level);
  }
}

TEST_F(AccountTest, TellsEachWayInWhichACouponFails) {
  EXPECT_EQ(Redeem("first pitch"), Result::OK);
  EXPECT_EQ(Redeem("FIRST-PITCH"), Result::CouponUserUsed);
  phone = Caller(server->GameUrl());
  phone.SignIn();
  for (int round = 0; round < 2; ++round) EXPECT_EQ(Redeem("FIRST-PITCH"), Result::CouponMaxUsed);
  EXPECT_EQ(Redeem("LAST-SEASON"), Result::CouponExpired);
  EXPECT_EQ(Redeem("NEXT-CENTURY"), Result::CouponNotAvailable);
  EXPECT_EQ(Redeem(""), Result::CouponNotExisted);
  EXPECT_FALSE(MyAccount()->Wallet->HasAny());
}

}  // namespace
