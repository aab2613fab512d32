/*
 * Checks signing in, linking, switching and withdrawing accounts, with scripted server answers and
 * providers set up on a simulated phone. Login hands LoginAccount two callbacks: one notes a
 * question and keeps the function that answers it, the other notes the final report. Choose then
 * plays the player's part by calling the kept function. A test therefore scripts the answers, logs
 * in, chooses where a question is expected, and compares told, the requests from Sent and the
 * account state. That state carries over from one login to the next, so the order of steps within
 * a test matters.
 */
#include "engine/device/Store.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/SignIn.h"
#include "net/account/ID.h"
#include "tests/net/SessionTest.h"

using namespace Vastel;
using namespace ZezGame;
using Account::SelectButton;
using Account::VastelAccountType;
using Phone::Provider;
using Zez::Result;

namespace {

class SignInTest : public SessionTest {
 protected:
  SignInTest() {
    // A sign-in starts a keep-alive, and this standing answer stops it from using up the scripted
    // ones.
    server.always[ProtocolId::Alive] = New<AliveRes>();
    Account::SetAccountId("local", VastelAccountType::Guest);
  }

  // Puts a player and a fresh provider account on the phone. Assigning the whole account also
  // resets signedIn and the dialog settings of an earlier offer; the returned reference lets a
  // test change them afterwards.
  static Phone::SignIn::Account& Offer(Provider provider) {
    Phone::GameServices::Current().player = Phone::GamePlayer{.name = "Kim"};
    return Phone::SignIn::Current().accounts[provider] = {{"42", "Kim", "kim@mail", "a token", "a code"}};
  }

  void Login(VastelAccountType type, std::vector<std::string> permissions = {}) {
    auto open = [this](Account::DialogType dialog, Zez::AccountType, std::string local, std::string other,
                       List<uint8_t>, Account::OnSelect onSelect) {
      // Trim drops the spaces that empty names leave at the end. An empty local name before a
      // filled one still leaves two spaces in the middle, as in "VastelIdVerifyCodeInput
      // kim@mail".
      told.push_back(Trim(Format("{0} {1} {2}", dialog, local, other)));
      select = onSelect;
    };
    auto report = [this](bool result, AuthCode code, TimeSpan time, int64_t suid) {
      told.push_back(Format("{0} {1}", result, code));
      remaining = time;
      blockedSuid = suid;
    };
    // The last argument is true only when the test names permissions to ask for.
    Account::LoginAccount(type, {Nobody, open}, {Nobody, report}, permissions, !permissions.empty());
    Settle();
  }

  void Choose(SelectButton button, std::string input = {}) {
    // The kept function is taken out before it is called, because the call may open the next
    // question and store a new one in select.
    std::exchange(select, {})(button, input);
    Settle();
  }

  // The answer describes a Google Play account named Lee, which the questions show beside the
  // provider account of Kim. The default id differs from "local", so a test can see whether it was
  // taken over.
  template <class Res>
  static Ref<Res> Says(Result result, Text accountId = "granted") {
    Ref<Res> answer = ScriptedServer::SignedIn<Res>(accountId, result);
    answer->LocalAccountType = Zez::AccountType::GooglePlay;
    answer->LocalAccountName = "Lee";
    return answer;
  }

  // Of each sign-in request, its link option and its account id.
  std::vector<std::string> Sent() const {
    std::vector<std::string> sent;
    for (const ScriptedServer::Asked& one : server.asked) {
      auto request = one.envelope.Protocol.As<SignInRequest>();
      // Other messages, such as the keep-alive, are left out.
      if (!request) continue;
      // A request through a provider gives its link option, as in "Link local"; one without a
      // provider gives "guest local".
      auto linked = one.envelope.Protocol.As<ProviderSignInRequest>();
      sent.push_back((linked ? ToText(linked->Link) : "guest") + " " + request->AccountPass);
    }
    return sent;
  }

  // The answer to the question that is open now, and below it the details of the latest report.
  Account::OnSelect select;
  TimeSpan remaining;
  int64_t blockedSuid = 0;
};

TEST_F(SignInTest, TheFirstStartAsksAndTheSecondDoesNot) {
  // Wiping the store and loading from it undoes the "local" account of the fixture, so this begins
  // like a first run.
  Store::Current().DeleteAll();
  Account::LoadAccountInfo();
  server.always[ProtocolId::Auth] = ScriptedServer::SignedIn("new account");
  Login(VastelAccountType::Guest);
  Choose(SelectButton::GUEST);
  Login(VastelAccountType::Guest);
  EXPECT_THAT(told, ElementsAre("SelectSocialAccount", "True SUCCESS", "True SUCCESS"));
  // Without an account the first request carries a fixed text as its id; the second carries the id
  // that the first answer brought.
  EXPECT_THAT(Sent(), ElementsAre("guest Jf3hUy8PqZ1nVe6RtC0wMk", "guest new account"));
  EXPECT_TRUE(Account::IsGuestAccount());
  EXPECT_EQ(Web().Suid(), ScriptedServer::Suid);
  EXPECT_FALSE(WasLogged("new account"));
}

TEST_F(SignInTest, AGuestHearsOfBlocksAndWithdrawals) {
  auto blocked = ScriptedServer::SignedIn("ignored", Result::UserBlocked);
  blocked->BlockedSuid = 9;
  blocked->BlockRemainTime = TimeSpan::Max();
  // One answer for each of the next two logins: a block, then an expired account.
  server.Will(blocked, New<ErrorRes>(Result::AuthenticationExpired));
  Login(VastelAccountType::Guest);
  // The blocked Suid is both reported and taken over by the web client.
  EXPECT_EQ(std::tuple(remaining, blockedSuid, Web().Suid()), std::tuple(TimeSpan::Max(), 9, 9));
  Login(VastelAccountType::Guest);
  // Neither refusal replaces the stored account, although the first one came with the id
  // "ignored".
  EXPECT_EQ(Account::GetAccountId(), "local");

  auto leaving = ScriptedServer::SignedIn("leaving");
  leaving->WithdrawState = Zez::WithdrawState::Withdrawing;
  leaving->WithdrawRemainTime = TimeSpan::FromDays(7);
  server.Will(leaving);
  Login(VastelAccountType::Guest);
  // The withdrawing account was signed in with an OK result, yet it is reported as a failure. Its
  // id is stored all the same.
  EXPECT_THAT(told, ElementsAre("False FAILED_Blocked", "False FAILED", "False FAILED_Withdrawing"));
  EXPECT_EQ(remaining.Days(), 7);
  EXPECT_EQ(Account::GetAccountId(), "leaving");
}

TEST_F(SignInTest, WithdrawalAndRestoringGoByTheStateThatComesBack) {
  OpenSession();
  for (auto state : {Zez::WithdrawState::None, Zez::WithdrawState::Withdrawing}) {
    auto answer = New<WithdrawRes>();
    answer->State = state;
    // The same answer serves both calls. State None means that deleting failed and restoring
    // worked; Withdrawing means the opposite.
    server.Will(answer, answer);
    Account::DeleteAccount({Nobody, Teller("deleted")});
    Settle();
    Account::RestoreAccount({Nobody, Teller("restored")});
    Settle();
  }
  EXPECT_THAT(told, ElementsAre("deleted False", "restored True", "deleted True", "restored False"));
  // Restoring sends the same kind of message as deleting, so index 1 is the first restore.
  EXPECT_EQ(server.All<WithdrawReq>().at(1)->Action, WithdrawAction::Cancel);
}

TEST_F(SignInTest, ProvidersThatAreMissingOrCancelledEndWithoutARequest) {
  using enum VastelAccountType;
  // Nothing is offered yet: the first three types fail as unavailable, while Steam is reported as
  // an unknown method.
  for (auto type : {GooglePlayGameService, Facebook, AppleId, Steam}) Login(type);
  for (auto provider : {Provider::Google, Provider::Facebook, Provider::Apple}) {
    Offer(provider).dialogOutcome = Phone::SignInOutcome::Cancelled;
  }
  for (auto type : {GooglePlayGameService, Facebook, AppleId}) Login(type);
  EXPECT_THAT(told, ElementsAre("False FAILED", "False FAILED", "False FAILED", "False FAILED_UNKNOWN_LOGIN_METHOD",
                                "False Cancel", "False Cancel", "False Cancel"));
  EXPECT_TRUE(server.asked.empty());
}

TEST_F(SignInTest, AGoogleAccountThatIsSignedInGoesFirstAndBindsTheAccount) {
  Offer(Provider::Google).signedIn = true;
  server.Will(Says<AuthGoogleRes>(Result::OK));
  // Facebook is asked for, but the Google account that is already signed in is used instead.
  Login(VastelAccountType::Facebook);
  Ref<AuthGoogleReq> request = server.All<AuthGoogleReq>().at(0);
  EXPECT_EQ(request->AuthCode + " " + request->Name, "a code Kim");
  EXPECT_EQ(Account::GetAccountId(), "granted");
  EXPECT_EQ(*Account::GameServiceAccountType, VastelAccountType::GooglePlayGameService);
  EXPECT_FALSE(Account::IsGuestAccount());
}

TEST_F(SignInTest, FacebookAsksAgainOnlyForAMissingPermission) {
  Offer(Provider::Facebook).signedIn = true;
  server.always[ProtocolId::AuthFacebook] = Says<AuthFacebookRes>(Result::OK);
  Login(VastelAccountType::Guest);
  Login(VastelAccountType::Facebook, {"friends"});
  Login(VastelAccountType::Facebook, {"friends"});
  // Three logins lead to one dialog. The first needs no permission, the second lacks "friends",
  // and the third already has it.
  EXPECT_THAT(Phone::Asked("SignIn.Ask"), ElementsAre(ElementsAre("Facebook", "friends")));
  // Index 2 exists only because the guest login, too, went through the signed-in Facebook account.
  // The id "42" from Offer arrives as a number.
  EXPECT_EQ(server.All<AuthFacebookReq>().at(2)->UserId, 42);
}

TEST_F(SignInTest, ComingBackFromFacebookWithoutAnAnswerCancelsOnce) {
  // The dialog would answer after two seconds. Returning to the app without an answer cancels the
  // login earlier, and running three seconds shows that the late answer adds no second report.
  Offer(Provider::Facebook).dialogTakes = TimeSpan::FromSeconds(2);
  Account::LoginAccount(VastelAccountType::Facebook, {}, {Nobody, Teller("")});
  app.SetPaused(true);
  app.SetPaused(false);
  RunSeconds(3);
  // The teller has an empty name, so the line starts with a space; the time and Suid that follow
  // are not compared.
  EXPECT_THAT(told, ElementsAre(testing::StartsWith(" False Cancel")));
  EXPECT_TRUE(server.asked.empty());
}

// The first answer names a conflict, which opens a question; the button decides what is sent next,
// and the answers in then decide what is kept. For example, NeedToLink with YES sends "Link local"
// and stores "granted", while NO signs in again as guest "local" and signs Facebook out.
// NeedToLogoutAndClear with YES takes two requests: a new guest account first, then Facebook with
// the id "fresh".
TEST_F(SignInTest, TheLadderSendsThePlayersDecisionAndKeepsWhatIsGranted) {
  using enum Result;
  // The row's first answer, the button pressed and the answers after it, followed by what is
  // expected: the question, the requests after the choice, the report, the stored id and whether
  // Facebook stays signed in.
  struct Case {
    Result conflict;
    SelectButton button;
    std::vector<Ref<ProtocolRes>> then;
    std::string dialog, sent, report, stored;
    bool staysSignedIn;
  };
  const auto Yes = SelectButton::YES, No = SelectButton::NO;
  // The same refusal is reported as FAILED after a link but as FAILED_NotExist after a plain
  // logout.
  const auto granted = Says<AuthFacebookRes>(OK), refused = Says<AuthFacebookRes>(UserNotExist);
  const auto guest = ScriptedServer::SignedIn("local"), fresh = ScriptedServer::SignedIn("fresh");
  // An error in place of a sign-in answer makes the reported result False, where a refusal leaves
  // it True.
  const auto broken = New<ErrorRes>(UnknownError);
  const auto leaving = Says<AuthFacebookRes>(OK);
  leaving->WithdrawState = Zez::WithdrawState::Withdrawing;
  // The id that is sent, and stays stored if the request breaks, when the old account has been
  // cleared away.
  const std::string None = "Jf3hUy8PqZ1nVe6RtC0wMk";
  const Case cases[] = {
      {AuthenticationNeedToLink, Yes, {granted}, "Link", "Link local", "True SUCCESS", "granted", true},
      {AuthenticationNeedToLink, Yes, {refused}, "Link", "Link local", "True FAILED", "local", false},
      {AuthenticationNeedToLink, Yes, {broken}, "Link", "Link local", "False FAILED", "local", false},
      {AuthenticationNeedToLink, No, {guest}, "Link", "guest local", "True SUCCESS", "local", false},
      {AuthenticationNeedToSelect, Yes, {leaving}, "Select", "Auth local", "True FAILED_Withdrawing", "granted", true},
      {AuthenticationNeedToSelect, No, {leaving}, "Select", "Local local", "True FAILED_Withdrawing", "local", false},
      {AuthenticationNeedToSelect, No, {granted}, "Select", "Local local", "True SUCCESS", "granted", true},
      {AuthenticationNeedToLogout, Yes, {granted}, "Logout", "Auth local", "True SUCCESS", "granted", true},
      {AuthenticationNeedToLogout, Yes, {refused}, "Logout", "Auth local", "True FAILED_NotExist", "local", false},
      {AuthenticationNeedToLogout, No, {guest}, "Logout", "guest local", "True SUCCESS", "local", false},
      {AuthenticationNeedToLogoutAndClear,
       Yes,
       {fresh, granted},
       "Logout",
       "guest " + None + ", Auth fresh",
       "True SUCCESS",
       "granted",
       true},
      {AuthenticationNeedToLogoutAndClear,
       Yes,
       {fresh, refused},
       "Logout",
       "guest " + None + ", Auth fresh",
       "True FAILED",
       "fresh",
       true},
      {AuthenticationNeedToLogoutAndClear, Yes, {broken}, "Logout", "guest " + None, "False FAILED", None, false},
  };
  for (const Case& one : cases) {
    // Names the row by its position in the table when a check fails.
    SCOPED_TRACE(&one - cases);
    Offer(Provider::Facebook);
    // The row before may have stored another id, and the expected requests start from "local".
    Account::SetAccountId("local", VastelAccountType::Guest);
    server.Will(Says<AuthFacebookRes>(one.conflict));
    Login(VastelAccountType::Facebook);
    // The stored value is 1 while the question is open and 0 again once the choice has been
    // carried out, whatever came of it.
    EXPECT_EQ(Store::Current().GetInt("FBLSF"), 1);

    // Forgets the request that met the conflict, so Sent lists only what followed the choice.
    server.asked.clear();
    for (const Ref<ProtocolRes>& answer : one.then) server.Will(answer);
    Choose(one.button);
    EXPECT_THAT(std::exchange(told, {}), ElementsAre(one.dialog + " GooglePlay Lee Facebook Kim", one.report));
    EXPECT_EQ(Join(Sent(), ", "), one.sent);
    EXPECT_EQ(Account::GetAccountId(), one.stored);
    EXPECT_EQ(Account::IsLoggedInFacebook(), one.staysSignedIn);
    EXPECT_EQ(Store::Current().GetInt("FBLSF"), 0);
  }
}

TEST_F(SignInTest, GoogleAndAppleChangeAccountsByRulesOfTheirOwn) {
  using enum Result;
  Offer(Provider::Google);
  Offer(Provider::Facebook).signedIn = true;
  // The first answer opens the question and the second refuses the switch. Facebook then stays
  // signed in and Google does not; only a switch that succeeds, as below, signs Facebook out.
  server.Will(Says<AuthGoogleRes>(AuthenticationNeedToLogout), Says<AuthGoogleRes>(UserNotExist));
  Login(VastelAccountType::GooglePlayGameService);
  Choose(SelectButton::YES);
  EXPECT_EQ(told.back(), "True FAILED") << "the reason is not passed on";
  EXPECT_TRUE(Account::IsLoggedInFacebook());
  EXPECT_FALSE(Account::IsLoggedInGameService());

  server.Will(Says<AuthGoogleRes>(AuthenticationNeedToLogout), Says<AuthGoogleRes>(OK));
  Login(VastelAccountType::GooglePlayGameService);
  Choose(SelectButton::YES);
  EXPECT_EQ(*Account::GameServiceAccountType, VastelAccountType::GooglePlayGameService);
  EXPECT_FALSE(Account::IsLoggedInFacebook());
  EXPECT_TRUE(Account::IsLoggedInGameService());

  // Takes back the Google sign-in and the granted id, so the Apple part starts from a guest
  // account again.
  Account::LogoutGameService();
  Account::SetAccountId("local", VastelAccountType::Guest);
  Offer(Provider::Apple);
  server.Will(Says<AuthAppleIdRes>(AuthenticationNeedToLogout), ScriptedServer::SignedIn("local"));
  Login(VastelAccountType::AppleId);
  Choose(SelectButton::NO);
  EXPECT_EQ(Sent().back(), "guest local");
  // Declining the switch returns to the guest account but leaves Apple signed in, unlike Facebook
  // in the table above.
  EXPECT_TRUE(Account::IsLoggedInAppleId());
}

TEST_F(SignInTest, AQuestionLeftOpenSignsItsProviderOutAtTheNextStart) {
  Offer(Provider::Google);
  server.Will(Says<AuthGoogleRes>(Result::AuthenticationNeedToSelect), ScriptedServer::SignedIn("local"));
  Login(VastelAccountType::GooglePlayGameService);
  // The question is not answered. The new login signs Google out and goes on as guest with the
  // unchanged id.
  Login(VastelAccountType::Guest);
  EXPECT_THAT(Sent(), ElementsAre("None local", "guest local"));
  EXPECT_FALSE(Account::IsLoggedInGameService());
}

TEST_F(SignInTest, AnEmailIdNeedsItsCodeOnlyOnce) {
  server.always[ProtocolId::VastelIdEmail] = New<VastelIdEmailRes>();
  server.always[ProtocolId::AuthVastelId] = Says<AuthVastelIdRes>(Result::OK);
  Login(VastelAccountType::VastelID);
  Choose(SelectButton::YES, "typo@mail");
  // NO at the code question leads back to the email question, so a mistyped address can be
  // corrected before anything is verified.
  Choose(SelectButton::NO);
  Choose(SelectButton::YES, "kim@mail");
  Choose(SelectButton::YES, "1234");
  EXPECT_THAT(std::exchange(told, {}),
              ElementsAre("VastelIdEmailInput", "VastelIdVerifyCodeInput  typo@mail", "VastelIdEmailInput",
                          "VastelIdVerifyCodeInput  kim@mail", "True SUCCESS"));

  // This guest login still goes through the email account, without asking for an address or a
  // code.
  Login(VastelAccountType::Guest);
  ID::Logout();
  Login(VastelAccountType::VastelID);
  // After the logout the known addresses are listed: NO cancels, and picking one signs in without
  // a new code.
  Choose(SelectButton::NO);
  Login(VastelAccountType::VastelID);
  Choose(SelectButton::VastelID, "kim@mail");
  EXPECT_THAT(told,
              ElementsAre("True SUCCESS", "VastelIdEmailList", "False Cancel", "VastelIdEmailList", "True SUCCESS"));

  std::vector<std::string> sent;
  for (auto& one : server.All<AuthVastelIdReq>())
    sent.push_back(Join({one->Email, one->VerifyCode, one->NewAccountPass}, "/"));
  // Only the first request carries an address and a code; the later two identify themselves by the
  // id "granted".
  EXPECT_THAT(sent, ElementsAre("kim@mail/1234/", "//granted", "//granted"));
}

TEST_F(SignInTest, ARememberedAppleUserNeedsNoTokenUnlessTheServerHasForgottenThem) {
  Offer(Provider::Apple);
  // Four answers for three logins. The first login sends Apple's data, the second only the stored
  // id. In the third that id is refused with UserNotExist, so Apple's data is sent once more and
  // the player still sees a success.
  server.Will(Says<AuthAppleIdRes>(Result::OK), ScriptedServer::SignedIn("granted"),
              ScriptedServer::SignedIn({}, Result::UserNotExist), Says<AuthAppleIdRes>(Result::OK));
  for (int i = 0; i < 3; ++i) Login(VastelAccountType::AppleId);
  EXPECT_THAT(Sent(), ElementsAre("None local", "guest granted", "guest granted", "None granted"));
  EXPECT_THAT(told, ElementsAre("True SUCCESS", "True SUCCESS", "True SUCCESS"));
}

}  // namespace
