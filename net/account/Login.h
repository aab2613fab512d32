// One call of Account::LoginAccount, from its choice of road to its one report.
#pragma once

#include "net/account/Account.h"
#include "net/web/AuthOutcome.h"

namespace Vastel::Account {

class Login : public Object {
 public:
  void Begin(VastelAccountType type);
  // After a provider was declined: back to the account that is on the phone.
  void Relogin() { TakeRoad(*GameServiceAccountType); }

  // Only the first report reaches the caller.
  void Report(bool result, const AuthOutcome& outcome);
  void Fail(AuthCode code = AuthCode::FAILED) { Report(false, {.code = code}); }
  bool HasReported() const { return reported; }

  OpenSelectDialog openDialog;
  Pending<bool, AuthCode, TimeSpan, int64_t> onLoggedIn;
  std::vector<std::string> permissions;
  bool checkPermission = false;

 private:
  void OnProviderChosen(SelectButton button, std::string input);
  void TakeRoad(VastelAccountType type);
  void OnGuestAnswer(const AuthOutcome& outcome);

  bool reported = false;
};

}  // namespace Vastel::Account
