// Accounts that the player has with others. On this machine there are none, until a test sets some up.
#pragma once

#include <map>
#include <optional>

#include "engine/base/Enum.h"
#include "engine/device/phone/Service.h"

namespace Phone {

ENUM(Provider, int8_t, Google, Facebook, Apple)
ENUM(SignInOutcome, int8_t, SignedIn, Cancelled, Failed, Unavailable)

struct Credential {
  std::string userId, name, email;
  std::string token;     // A secret: never log it.
  std::string authCode;  // Likewise; for the game's server to redeem.
  std::vector<std::string> permissions;
};

struct SignInResult {
  SignInOutcome outcome = SignInOutcome::Unavailable;
  Credential credential;
};

class SignIn : public Service<SignIn> {
 public:
  bool IsAvailable(Provider provider) const { return accounts.contains(provider); }
  // Nothing while signed out.
  std::optional<Credential> Session(Provider provider) const;

  // With the provider's own dialog.
  void Ask(Provider provider, const std::vector<std::string>& permissions, Action<const SignInResult&> answer);
  // Without a dialog: a fresh credential for a session that exists, else Failed.
  void Refresh(Provider provider, Action<const SignInResult&> answer);
  void SignOut(Provider provider);

  // The stand-in.
  struct Account {
    Credential credential;
    SignInOutcome dialogOutcome = SignInOutcome::SignedIn;
    bool signedIn = false;
    TimeSpan dialogTakes;
  };
  std::map<Provider, Account> accounts;

 private:
  SignInResult AnswerDialog(Provider provider, const std::vector<std::string>& permissions);
};

}  // namespace Phone
