/*
 * Plays sign-in against the accounts in `accounts`, where having an entry is what makes a provider
 * available. Asking ends in a simulated dialog that may open a session, refreshing only reads the
 * session, and signing out closes it but keeps the credential and its permissions.
 */
#include "engine/device/phone/SignIn.h"

#include "engine/base/Strings.h"

namespace Phone {

std::optional<Credential> SignIn::Session(Provider provider) const {
  // The availability check must come first, because at() throws for a provider without an account.
  if (!IsAvailable(provider) || !accounts.at(provider).signedIn) return std::nullopt;
  return accounts.at(provider).credential;
}

void SignIn::Ask(Provider provider, const std::vector<std::string>& permissions, Action<const SignInResult&> answer) {
  Note("SignIn.Ask", {ToText(provider), Join(permissions, ",")});
  // The outcome is worked out when the dialog closes, so changes to the account while it is open
  // still count.
  auto close = [this, provider, permissions, pending = Pending(answer)] {
    pending(AnswerDialog(provider, permissions));
  };
  App::Current().After(IsAvailable(provider) ? accounts[provider].dialogTakes : TimeSpan(), {this, close});
}

void SignIn::Refresh(Provider provider, Action<const SignInResult&> answer) {
  Note("SignIn.Refresh", {ToText(provider)});
  // Failed stands for an available provider without a session; the next line replaces it if there
  // is one.
  SignInResult result = {IsAvailable(provider) ? SignInOutcome::Failed : SignInOutcome::Unavailable};
  if (auto session = Session(provider)) result = {SignInOutcome::SignedIn, *session};
  AnswerLater(answer, result);
}

void SignIn::SignOut(Provider provider) {
  Note("SignIn.SignOut", {ToText(provider)});
  // Without the check, operator[] would create an account and so make the provider available.
  if (IsAvailable(provider)) accounts[provider].signedIn = false;
}

SignInResult SignIn::AnswerDialog(Provider provider, const std::vector<std::string>& permissions) {
  if (!IsAvailable(provider)) return {SignInOutcome::Unavailable};
  Account& account = accounts[provider];
  // A cancelled or failed dialog leaves an existing session as it was.
  if (account.dialogOutcome != SignInOutcome::SignedIn) return {account.dialogOutcome};
  account.signedIn = true;
  // A reference into the stored account, so permissions add up over several dialogs without
  // duplicates.
  std::vector<std::string>& granted = account.credential.permissions;
  for (const std::string& permission : permissions) {
    if (std::ranges::find(granted, permission) == granted.end()) granted.push_back(permission);
  }
  return {SignInOutcome::SignedIn, account.credential};
}

}  // namespace Phone
