// The base of the providers' roads: sends a provider's credential to the server. When that provider's account is not
// the one on this phone, it asks the player what to do, and stores whichever account the server then grants.
#pragma once

#include "net/account/Login.h"
#include "net/account/PendingLink.h"

namespace Vastel::Account {

class LinkLadder : public Object {
 public:
  // What tells one provider from another.
  struct Provider {
    VastelAccountType type;
    Zez::AccountType label;
    PendingLink mark;
    void (*logout)();
    bool bindsAccount = false;        // It is stored as the account's type. The others are known by being signed in.
    bool hidesSwitchFailure = false;  // A refused change of account is reported as plain FAILED.
    bool staysWhenSwitchDeclined = false;
  };

  LinkLadder(const Provider& provider, Ref<Login> login) : login(std::move(login)), provider(provider) {}

 protected:
  using Step = Action<const AuthOutcome&>;

  // For the road to call once it has its credential.
  void Climb() { Send(Zez::LinkOption::None, {this, &LinkLadder::OnFirstAnswer}); }

  virtual void Send(Zez::LinkOption link, Step onAnswer) = 0;
  virtual void OnStored(const std::string& accountId) {}

  const Ref<Login> login;
  const Provider provider;
  std::string name;  // As the provider shows the player.

 private:
  void OnFirstAnswer(const AuthOutcome& outcome);
  void AskPlayer(DialogType dialog, const AuthOutcome& conflict, void (LinkLadder::*decide)(bool yes));

  void DecideLink(bool yes);
  void DecideSelect(bool yes);
  void DecideSwitch(bool yes);
  void DecideSwitchAndClear(bool yes);
  void DeclineSwitch();

  void OnLinked(const AuthOutcome& outcome);
  void OnSelected(const AuthOutcome& outcome, bool tookProviders);
  void OnSwitched(const AuthOutcome& outcome);
  void OnNewAccount(const AuthOutcome& outcome);
  void OnSwitchedFromNewAccount(const AuthOutcome& outcome);

  void Keep(const AuthOutcome& outcome, VastelAccountType otherwiseAs);
  void Succeed(const AuthOutcome& outcome, VastelAccountType otherwiseAs);
  void GiveUp(const AuthOutcome& outcome, AuthCode code);
};

}  // namespace Vastel::Account
