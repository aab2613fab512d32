/*
 * Gets a credential from a provider and carries it to the server. Begin leads through the
 * provider's own sign-in to Climb, which calls the road's Send with LinkOption::None; the ladder
 * calls Send again for what the player decides. So Send has to work more than once, from fields
 * that the road has kept or from something fetched anew. What fails before Climb is reported to
 * the Login directly. The rule sets tell the shared ladder where the providers differ.
 */
#include "net/account/ProviderRoads.h"

#include "engine/base/Format.h"
#include "engine/device/phone/GameServices.h"
#include "engine/device/phone/SignIn.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/account/ID.h"
#include "net/account/LinkLadder.h"
#include "net/account/ProjectSettings.h"
#include "net/account/SignInWithAppleManager.h"
#include "net/native/GPGSServerAuthCode.h"
#include "net/web/WebClient.h"

namespace Vastel::Account {

using Phone::SignIn;
using Phone::SignInOutcome;
using Phone::SignInResult;
using Zez::LinkOption;

namespace {

// Since bindsAccount is set, the account is stored as GooglePlayGameService, and an error in the
// first answer reaches the caller as plain FAILED instead of the server's code.
constexpr LinkLadder::Provider GoogleRules{.type = VastelAccountType::GooglePlayGameService,
                                           .label = Zez::AccountType::GooglePlay,
                                           .mark = GoogleLink,
                                           .logout = LogoutGameService,
                                           .bindsAccount = true,
                                           .hidesSwitchFailure = true};

// The defaults mean that the account is not stored under Facebook's type, that a refused switch
// passes on the server's code, and that a declined one signs Facebook out.
constexpr LinkLadder::Provider FacebookRules{.type = VastelAccountType::Facebook,
                                             .label = Zez::AccountType::Facebook,
                                             .mark = FacebookLink,
                                             .logout = LogoutFacebook};

// Apple can stay signed in after a declined switch because RoadFor never looks at it, so Relogin
// does not come back here by itself.
constexpr LinkLadder::Provider AppleRules{.type = VastelAccountType::AppleId,
                                          .label = Zez::AccountType::AppleId,
                                          .mark = AppleIdLink,
                                          .logout = LogoutAppleId,
                                          .hidesSwitchFailure = true,
                                          .staysWhenSwitchDeclined = true};

constexpr LinkLadder::Provider VastelIdRules{.type = VastelAccountType::VastelID,
                                             .label = Zez::AccountType::VastelId,
                                             .mark = VastelIdLink,
                                             .logout = LogoutVastelId};

class GoogleRoad : public LinkLadder {
 public:
  using LinkLadder::LinkLadder;

  // Tries without a dialog first; the player is asked only when this does not end in SignedIn.
  void Begin() { SignIn::Current().Refresh(Phone::Provider::Google, {this, &GoogleRoad::OnSilentResult}); }

 private:
  void OnSilentResult(const SignInResult& result) {
    if (result.outcome == SignInOutcome::SignedIn) return OnConnectionResultReceived(result);
    SignIn::Current().Ask(Phone::Provider::Google, {"id", "email", "profile", "games", "games_lite"},
                          {this, &GoogleRoad::OnConnectionResultReceived});
  }

  void OnConnectionResultReceived(const SignInResult& result) {
    // Only a cancelled sign-in also signs the game service out; another failure leaves it as it
    // is.
    if (result.outcome == SignInOutcome::Cancelled) {
      LogoutGameService();
      return login->Fail(AuthCode::Cancel);
    }
    if (result.outcome != SignInOutcome::SignedIn) return login->Fail();
    Phone::GameServices::Current().LoadPlayer({this, &GoogleRoad::OnPlayer});
  }

  void OnPlayer(std::optional<Phone::GamePlayer> player) {
    // A player who cannot be loaded does not stop the sign-in, as the name only serves the
    // ladder's dialog here.
    name = player ? player->name : "noname";
    Climb();
  }

  // An auth code is good for one request.
  void Send(LinkOption link, Step onAnswer) override {
    // Each call loads a code of its own: a first try followed by Link uses two. If none comes, the
    // login ends here and onAnswer is not called.
    auto onServerAuthCodeLoaded = [this, link, onAnswer](std::string code) {
      if (!code.empty()) return WebClient::GetInstance()->RequestAuthGoogle(code, GetAccountId(), link, onAnswer);
      LogoutGameService();
      login->Fail();
    };
    GPGSServerAuthCode::GetInstance()->GetServerAuthCode(ProjectSettings::webClientOAuth2ClientId(),
                                                         {this, onServerAuthCodeLoaded});
  }
};

class FacebookRoad : public LinkLadder {
 public:
  using LinkLadder::LinkLadder;

  void Begin() {
    if (!SignIn::Current().IsAvailable(Phone::Provider::Facebook)) return login->Fail();
    std::vector<std::string> permissions = login->permissions;
    if (permissions.empty()) permissions = {"public_profile"};
    // Missing permissions matter only if the caller wants them checked. Without that, a player who
    // is signed in goes straight on to the name, whatever was granted.
    bool permitted = !login->checkPermission || std::ranges::all_of(permissions, IsFBPermissionGranted);
    if (IsLoggedInFacebook() && permitted) return AskName();

    // A player who comes back to the game without an answer has cancelled.
    ThreadSafeDispatcher::Instance()->SetOnApplicationResumeTimerCallback(
        {this, [this] { login->Fail(AuthCode::Cancel); }});
    SignIn::Current().Ask(Phone::Provider::Facebook, permissions, {this, &FacebookRoad::OnLoggedIn});
  }

 private:
  void OnLoggedIn(const SignInResult& result) {
    // The resume callback may have reported Cancel already; an answer that comes after it must not
    // start requests for a login that is over.
    if (login->HasReported()) return;
    // Left in place, it could report Cancel while the server is still being asked, and the real
    // result would be dropped as a second report.
    ThreadSafeDispatcher::Instance()->ResetOnApplicationResumeTimerCallback();
    if (result.outcome == SignInOutcome::Cancelled) return login->Fail(AuthCode::Cancel);
    // Here the sign-in state decides, not the outcome: whatever is not a cancel goes on as long as
    // Facebook is signed in.
    if (IsLoggedInFacebook()) {
      AskName();
    } else {
      login->Fail();
    }
  }

  void AskName() { SignIn::Current().Refresh(Phone::Provider::Facebook, {this, &FacebookRoad::OnProfile}); }

  void OnProfile(const SignInResult& result) {
    name = result.credential.name;
    // Unlike Google's road, this one needs a name, which also goes to the server with each
    // request.
    if (name.empty()) {
      Abandon();
    } else {
      Climb();
    }
  }

  void Send(LinkOption link, Step onAnswer) override {
    std::optional<Phone::Credential> session = SignIn::Current().Session(Phone::Provider::Facebook);
    // The request takes the user id as a number, so a lost session and an id that does not parse
    // both end the login.
    std::optional<int64_t> userId = session ? ParseInt64(session->userId) : std::nullopt;
    if (!userId) return Abandon();
    WebClient::GetInstance()->RequestFacebookAuth(*userId, session->token, GetAccountId(), name, link, onAnswer);
  }

  void Abandon() {
    LogoutFacebook();
    login->Fail();
  }
};

class AppleRoad : public LinkLadder {
 public:
  using LinkLadder::LinkLadder;

  void Begin() { SignInWithAppleManager::Login({this, &AppleRoad::OnCredential}, forceRelogin); }

 private:
  void OnCredential(const SignInWithAppleManager::Answer& answer) {
    if (!answer.result) return OnRefused(answer.isCancel);
    user = answer;
    name = user.fullname;
    // Only a full sign-in brings both token and code. Without them this is a remembered user, for
    // whom the server is asked about the phone's own account instead.
    if (!user.identityToken.empty() && !user.authCode.empty()) return Climb();
    // Ends the loop: after a forced sign-in there is nothing further to try, so a missing token or
    // code counts as a refusal.
    if (forceRelogin) return OnRefused(false);
    WebClient::GetInstance()->RequestAuth({this, &AppleRoad::OnRememberedUserAnswer});
  }

  void OnRefused(bool cancelled) {
    provider.mark.Reset();
    if (cancelled) return login->Fail(AuthCode::Cancel);
    // A failed first try forgets the remembered user; a failed forced one leaves the stored user
    // in place.
    if (!forceRelogin) LogoutAppleId();
    login->Fail();
  }

  void OnRememberedUserAnswer(const AuthOutcome& outcome) {
    provider.mark.Reset();
    if (outcome.IsError()) return login->Fail();
    bool granted = outcome.Is(AuthCode::SUCCESS);
    // The phone's account is already the right one, so nothing is stored. Semi-successes and a
    // withdrawn account are final answers too, but with result false.
    if (granted || IsSemiSuccess(outcome.code) || outcome.Is(AuthCode::FAILED_NotExistWithdrawn)) {
      *isGuestAccount = false;
      return login->Report(granted, outcome);
    }
    // The server did not accept the remembered user, so the road starts over with the full dialog.
    // The flag must be set first, or Begin would merely check the same user again.
    forceRelogin = true;
    ThreadSafeDispatcher::Invoke({this, &AppleRoad::Begin});
  }

  void Send(LinkOption link, Step onAnswer) override {
    WebClient::GetInstance()->RequestAppleIdAuth(user.appleId, user.email, user.identityToken, user.authCode,
                                                 GetAccountId(), name, link, onAnswer);
  }

  SignInWithAppleManager::Answer user;
  bool forceRelogin = false;
};

class VastelIdRoad : public LinkLadder {
 public:
  using LinkLadder::LinkLadder;

  void Begin() {
    // An ID that is signed in needs no dialog: its account id is passed with an empty code.
    if (ID::IsLoggedIn()) return OnIdChosen(ID::Result::Ok, ID::GetCurrentID(), {}, ID::GetIDInfo(ID::GetCurrentID()));
    ID::Login(login->openDialog, {this, &VastelIdRoad::OnIdChosen});
  }

 private:
  void OnIdChosen(ID::Result result, Text address, Text code, Text remembered) {
    if (result != ID::Result::Ok) {
      return login->Fail(result == ID::Result::Canceled ? AuthCode::Cancel : AuthCode::FAILED);
    }
    email = std::move(address);
    verifyCode = std::move(code);
    newAccountId = std::move(remembered);
    Climb();
  }

  // The team that a remembered address had here may be gone while the address has another: a new code tells.
  void Send(LinkOption link, Step onAnswer) override {
    auto answered = [this, onAnswer](const AuthOutcome& outcome) {
      // A remembered ID that gets FAILED_NotExist is forgotten and its address asked for a new
      // code, after which OnIdChosen climbs again from LinkOption::None. The new ID carries no
      // account id, so a second FAILED_NotExist goes to the ladder instead of round again.
      if (newAccountId.empty() || !outcome.Is(AuthCode::FAILED_NotExist)) return onAnswer(outcome);
      ID::Forget(email);
      ID::Login(login->openDialog, {this, &VastelIdRoad::OnIdChosen}, email);
    };
    WebClient::GetInstance()->RequestVastelIDAuth(email, verifyCode, GetAccountId(), name, newAccountId, link,
                                                  {this, answered});
  }

  // Called by Keep once the account id is set, so the address is remembered together with the
  // account that the server granted.
  void OnStored(const std::string& accountId) override { ID::SetCurrentIDInfo(email, accountId); }

  Text email, verifyCode, newAccountId;
};

}  // namespace

void LoginAccountGooglePlayGameService(Ref<Login> login) { New<GoogleRoad>(GoogleRules, login)->Begin(); }
void LoginAccountFacebook(Ref<Login> login) { New<FacebookRoad>(FacebookRules, login)->Begin(); }
void LoginAccountAppleId(Ref<Login> login) { New<AppleRoad>(AppleRules, login)->Begin(); }
void LoginAccountVastelId(Ref<Login> login) { New<VastelIdRoad>(VastelIdRules, login)->Begin(); }

}  // namespace Vastel::Account
