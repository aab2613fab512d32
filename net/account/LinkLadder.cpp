/*
 * Turns the server's answer to a provider's credential into a stored account and a report to the
 * Login. The first request goes out with LinkOption::None; an answer that needs a decision opens a
 * dialog, and the player's yes or no picks the step that sends again with Link, Auth or Local, or
 * that declines. A granted account goes through Succeed, a refused link or choice through GiveUp,
 * and a declined provider leads back to the phone's own account through Relogin.
 */
#include "net/account/LinkLadder.h"

#include "net/account/ProjectSettings.h"
#include "net/web/WebClient.h"

namespace Vastel::Account {

using Zez::LinkOption;

void LinkLadder::OnFirstAnswer(const AuthOutcome& outcome) {
  if (outcome.Is(AuthCode::NEED_TO_LINK)) return AskPlayer(DialogType::Link, outcome, &LinkLadder::DecideLink);
  if (outcome.Is(AuthCode::NEED_TO_SELECT)) return AskPlayer(DialogType::Select, outcome, &LinkLadder::DecideSelect);
  if (outcome.Is(AuthCode::NEED_TO_LOGOUT)) return AskPlayer(DialogType::Logout, outcome, &LinkLadder::DecideSwitch);
  // It shows the same dialog as NEED_TO_LOGOUT; only what a yes sets off is different.
  if (outcome.Is(AuthCode::NEED_TO_LOGOUT_CLEAR)) {
    return AskPlayer(DialogType::Logout, outcome, &LinkLadder::DecideSwitchAndClear);
  }

  provider.mark.Reset();
  // A semi-success also ends the guest state, but it is reported with result false and its own
  // code, and is stored only where IsSaveAccountNeeded asks for it.
  if (outcome.Is(AuthCode::SUCCESS) || IsSemiSuccess(outcome.code)) {
    *isGuestAccount = false;
    if (IsSaveAccountNeeded(outcome.code)) Keep(outcome, *GameServiceAccountType);
    return login->Report(outcome.Is(AuthCode::SUCCESS), outcome);
  }
  provider.logout();
  if (outcome.IsError() && provider.bindsAccount) {
    login->Fail();
  } else {
    login->Report(false, outcome);
  }
}

void LinkLadder::AskPlayer(DialogType dialog, const AuthOutcome& conflict, void (LinkLadder::*decide)(bool yes)) {
  // Set before the dialog opens, so that a game closed over it leaves the mark behind. For Google,
  // Facebook and VastelID, DropHalfFinishedLinks then signs the provider out at the next sign-in.
  provider.mark.Set();
  auto onAnswer = [ladder = Self(this), decide](SelectButton button, std::string) {
    ladder->provider.mark.Reset();
    ((*ladder).*decide)(button == SelectButton::YES);
  };
  login->openDialog(dialog, conflict.localAccountType, TypedName(conflict.localAccountType, conflict.localAccountName),
                    TypedName(provider.label, name), conflict.accountInfo, {Nobody, onAnswer});
}

// The provider has no account yet: may it be tied to this phone's?
void LinkLadder::DecideLink(bool yes) {
  if (yes) return Send(LinkOption::Link, {this, &LinkLadder::OnLinked});
  provider.logout();
  login->Relogin();
}

void LinkLadder::OnLinked(const AuthOutcome& outcome) {
  if (!outcome.Is(AuthCode::SUCCESS)) return GiveUp(outcome, AuthCode::FAILED);
  Succeed(outcome, *GameServiceAccountType);
}

// Both have an account: yes takes the provider's, no keeps the phone's.
void LinkLadder::DecideSelect(bool yes) {
  Send(yes ? LinkOption::Auth : LinkOption::Local,
       {this, [this, yes](const AuthOutcome& outcome) { OnSelected(outcome, yes); }});
}

void LinkLadder::OnSelected(const AuthOutcome& outcome, bool tookProviders) {
  // Having chosen the provider's account, the player gets it even while it is being withdrawn: it
  // is stored, and the code FAILED_Withdrawing still reaches the caller. After a no, the same code
  // ends in GiveUp.
  bool granted = outcome.Is(AuthCode::SUCCESS) || (tookProviders && outcome.Is(AuthCode::FAILED_Withdrawing));
  if (granted) {
    Succeed(outcome, *GameServiceAccountType);
  } else {
    GiveUp(outcome, outcome.code);
  }
}

// The phone's account is tied to somebody else: leave it for the provider's?
void LinkLadder::DecideSwitch(bool yes) {
  if (yes) {
    Send(LinkOption::Auth, {this, &LinkLadder::OnSwitched});
  } else {
    DeclineSwitch();
  }
}

void LinkLadder::OnSwitched(const AuthOutcome& outcome) {
  if (!outcome.Is(AuthCode::SUCCESS)) {
    return GiveUp(outcome, provider.hidesSwitchFailure ? AuthCode::FAILED : outcome.code);
  }
  // Only a granted change signs the others out, so a refused one leaves them as they were.
  LogoutAllSocialAccountExcept(provider.type);
  Succeed(outcome, VastelAccountType::Guest);
}

// The same, but the provider has no account: a new one is made first.
void LinkLadder::DecideSwitchAndClear(bool yes) {
  if (!yes) return DeclineSwitch();
  LogoutAllSocialAccountExcept(provider.type);
  // RequestAuth is given no account id, so the one that asks for a new account has to be stored
  // before the call.
  SetAccountId(ProjectSettings::accountIdToCreate(), VastelAccountType::Guest);
  WebClient::GetInstance()->RequestAuth({this, &LinkLadder::OnNewAccount});
}

void LinkLadder::OnNewAccount(const AuthOutcome& outcome) {
  if (!outcome.IsError()) *isGuestAccount = outcome.accountType == Zez::AccountType::None;
  if (outcome.Is(AuthCode::SUCCESS)) return Send(LinkOption::Auth, {this, &LinkLadder::OnSwitchedFromNewAccount});
  provider.logout();
  if (outcome.IsError()) {
    login->Fail();
  } else {
    login->Report(false, outcome);
  }
}

void LinkLadder::OnSwitchedFromNewAccount(const AuthOutcome& outcome) {
  if (outcome.Is(AuthCode::SUCCESS)) return Succeed(outcome, VastelAccountType::Guest);
  if (provider.bindsAccount) provider.logout();
  login->Report(!outcome.IsError(), {.code = AuthCode::FAILED});
}

void LinkLadder::DeclineSwitch() {
  // The logout must come before Relogin. With a Guest account, RoadFor would find Facebook or
  // VastelID still signed in and lead straight back to the same question.
  if (!provider.staysWhenSwitchDeclined) provider.logout();
  login->Relogin();
}

void LinkLadder::Keep(const AuthOutcome& outcome, VastelAccountType otherwiseAs) {
  // Google is stored under its own type whatever the caller passes; for the others the passed type
  // counts, such as Guest after a switch.
  SetAccountId(outcome.accountId, provider.bindsAccount ? provider.type : otherwiseAs);
  OnStored(GetAccountId());
}

void LinkLadder::Succeed(const AuthOutcome& outcome, VastelAccountType otherwiseAs) {
  *isGuestAccount = false;
  // Stored before the report, so that the caller's callback already finds the new account id.
  Keep(outcome, otherwiseAs);
  login->Report(true, outcome);
}

// Signed out, the provider is not tried again at the next start.
void LinkLadder::GiveUp(const AuthOutcome& outcome, AuthCode code) {
  provider.logout();
  login->Report(!outcome.IsError(), {.code = code});
}

}  // namespace Vastel::Account
