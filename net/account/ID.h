// The maker's e-mail IDs. The phone remembers up to three, each with its account id, so that they need no new code.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Text.h"
#include "net/account/Account.h"

namespace Vastel::ID {

ENUM(Result, int32_t, Ok, Failed, Canceled)

// A new ID comes with the code that was mailed to it, a remembered one with its account id.
using OnLoginResult = Action<Result, Text /*email*/, Text /*verifyCode*/, Text /*newAccountId*/>;

// Leads the player through the dialogs that yield an ID. Given one, it only asks for a new code.
void Login(Account::OpenSelectDialog openDialog, OnLoginResult callback, std::string email = {});
void Logout();  // The ID stays remembered.

bool IsLoggedIn();
Text GetCurrentID();                       // Absent while signed out.
Text GetIDInfo(const std::string& email);  // Its account id; absent if it is not remembered.
std::vector<std::string> GetIDsExceptCurrent();
// Remembers it as the current one, and signs the other providers out.
void SetCurrentIDInfo(const std::string& email, const std::string& accountId);
void Forget(const std::string& email);

void LoadAllIDsInfo(bool force = false);
void SaveAllIDsInfo();

}  // namespace Vastel::ID
