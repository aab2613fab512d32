/*
 * Remembers e-mails with their account ids, and runs the dialogs that sign one of them in. The
 * list is read from the store at first use, and each change writes it back whole as one text. A
 * login ends in one of two forms: a remembered e-mail gives its account id at once, while a newly
 * entered one is mailed a code and gives the e-mail with that code. The code is not checked here.
 */
#include "net/account/ID.h"

#include "core/settings/Settings.h"
#include "engine/base/Strings.h"
#include "engine/device/Store.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/account/StoredText.h"
#include "net/web/WebClient.h"

namespace Vastel::ID {

using Account::DialogType;
using Account::SelectButton;

namespace {

// The current e-mail, then each e-mail and its account id, all enciphered and separated by blanks.
constexpr char StoreKey[] = "VXIDM";
constexpr size_t MostRemembered = 3;

struct Entry {
  std::string email, accountId;
};

struct Remembered {
  const Entry* Find(const std::string& email) const {
    auto found = std::ranges::find(entries, email, &Entry::email);
    return found == entries.end() ? nullptr : &*found;
  }

  std::vector<Entry> entries;  // The one signed in last is last.
  // Holds the e-mail of the current entry and not its account id. Empty means that nobody is
  // logged in.
  Text currentId;
  bool loaded = false;
};

PerApp<Remembered> remembered;

Remembered& Loaded() {
  LoadAllIDsInfo();
  return *remembered;
}

G::Util::XXTea Cipher() { return G::Util::XXTea(Settings::Get("vastelIdKey")); }
std::string Encrypt(std::string_view text) { return StoredText::Encrypt(text, Cipher()).value_or(""); }
// A text that cannot be deciphered becomes empty, which LoadAllIDsInfo takes as a sign to skip the
// entry.
std::string Decrypt(std::string_view token) { return StoredText::Decrypt(token, Cipher()).value_or(""); }

// The dialogs of one Login. It lives as long as one of them, or its request, waits.
class Dialogs : public Object {
 public:
  void Begin();
  void MailCode(std::string to);

  Account::OpenSelectDialog openDialog;
  Pending<Result, Text, Text, Text> onLoginResult;

 private:
  using Answered = void (Dialogs::*)(SelectButton, std::string);

  void Open(DialogType type, Answered answered, std::string shownEmail = {});
  void AskEmail() { Open(DialogType::VastelIdEmailInput, &Dialogs::LoginEmailEntered); }
  void AskCode() { Open(DialogType::VastelIdVerifyCodeInput, &Dialogs::LoginVerifyEntered, email); }
  // Once the dialog that is answering has closed.
  void Next(void (Dialogs::*step)()) { ThreadSafeDispatcher::Invoke({this, step}); }

  void LoginEamilListSelected(SelectButton button, std::string input);
  void LoginEmailEntered(SelectButton button, std::string input);
  void OnCodeMailed(bool sent);
  void LoginVerifyEntered(SelectButton button, std::string input);

  std::string email;
};

void Dialogs::Begin() {
  // The list is offered only to someone who is logged out and has entries; a player who is logged
  // in is asked for another e-mail.
  if (IsLoggedIn() || Loaded().entries.empty()) return AskEmail();
  Open(DialogType::VastelIdEmailList, &Dialogs::LoginEamilListSelected);
}

void Dialogs::Open(DialogType type, Answered answered, std::string shownEmail) {
  // Login keeps no reference once it returns, so the waiting answer has to carry this object until
  // the dialog replies.
  Pending<SelectButton, std::string> answer(Account::OnSelect(this, answered));
  openDialog(type, Zez::AccountType::None, {}, std::move(shownEmail), {}, {Nobody, answer});
}

void Dialogs::LoginEamilListSelected(SelectButton button, std::string input) {
  if (button == SelectButton::NO) return onLoginResult(Result::Canceled, {}, {}, {});
  if (button == SelectButton::YES) return Next(&Dialogs::AskEmail);
  if (button != SelectButton::VastelID) return;

  Text accountId = GetIDInfo(input);
  // An e-mail that is no longer remembered is treated like a new one and has to be entered.
  if (accountId.empty()) return Next(&Dialogs::AskEmail);
  // Made current before the result is reported, so a callback that asks GetCurrentID already sees
  // the new e-mail.
  SetCurrentIDInfo(input, accountId);
  onLoginResult(Result::Ok, input, {}, accountId);
}

void Dialogs::LoginEmailEntered(SelectButton button, std::string input) {
  if (button != SelectButton::YES) return onLoginResult(Result::Canceled, {}, {}, {});
  MailCode(std::move(input));
}

void Dialogs::MailCode(std::string to) {
  // Kept in the object because the code dialog shows it later, and the final result returns it.
  email = std::move(to);
  WebClient::GetInstance()->RequestVastelIDSendVerifyCode(email, {this, &Dialogs::OnCodeMailed});
}

void Dialogs::OnCodeMailed(bool sent) {
  if (sent) return Next(&Dialogs::AskCode);
  onLoginResult(Result::Failed, email, {}, {});
}

void Dialogs::LoginVerifyEntered(SelectButton button, std::string input) {
  // Leaving the code dialog goes back one step, to the e-mail, and does not cancel the login. The
  // way out is to refuse the e-mail dialog too.
  if (button != SelectButton::YES) return Next(&Dialogs::AskEmail);
  // The code is passed on as typed and the account id stays empty, the reverse of the result for a
  // listed e-mail.
  onLoginResult(Result::Ok, email, input, {});
}

}  // namespace

void Login(Account::OpenSelectDialog openDialog, OnLoginResult callback, std::string email) {
  auto dialogs = New<Dialogs>();
  dialogs->openDialog = std::move(openDialog);
  dialogs->onLoginResult = std::move(callback);
  // An e-mail given by the caller skips the list and the e-mail dialog, and the code is mailed
  // straight away.
  if (email.empty()) return dialogs->Begin();
  dialogs->MailCode(std::move(email));
}

void Logout() {
  if (!IsLoggedIn()) return;
  // The entry itself stays, so the e-mail is offered in the list at the next login.
  remembered->currentId = {};
  SaveAllIDsInfo();
}

bool IsLoggedIn() { return !GetCurrentID().empty(); }

Text GetCurrentID() { return Loaded().currentId; }

Text GetIDInfo(const std::string& email) {
  const Entry* entry = Loaded().Find(email);
  return entry ? Text(entry->accountId) : Text();
}

std::vector<std::string> GetIDsExceptCurrent() {
  std::vector<std::string> emails;
  for (const Entry& entry : Loaded().entries) {
    if (entry.email != remembered->currentId) emails.push_back(entry.email);
  }
  return emails;
}

void SetCurrentIDInfo(const std::string& email, const std::string& accountId) {
  Account::LogoutAllSocialAccountExcept(Account::VastelAccountType::VastelID);
  std::vector<Entry>& entries = Loaded().entries;
  // Taken out before it is added again, so an e-mail occurs once and moves to the end: with a, b,
  // c, signing in b gives a, c, b.
  std::erase_if(entries, [&](const Entry& entry) { return entry.email == email; });
  if (entries.size() >= MostRemembered) entries.resize(MostRemembered - 1);
  entries.push_back({email, accountId});
  remembered->currentId = email;
  SaveAllIDsInfo();
}

void Forget(const std::string& email) {
  std::erase_if(Loaded().entries, [&](const Entry& entry) { return entry.email == email; });
  // The current e-mail must be one of the entries, so forgetting it also logs out.
  if (remembered->currentId == email) remembered->currentId = {};
  SaveAllIDsInfo();
}

void LoadAllIDsInfo(bool force) {
  // With force, whatever is in memory is thrown away and read anew from the store.
  if (remembered->loaded && !force) return;
  *remembered = {.loaded = true};
  std::vector<std::string> tokens = Split(Store::Current().GetText(StoreKey), ' ');
  // Token 0 is the current e-mail, so the pairs begin at 1: five tokens give pairs at 1 and 3. A
  // last token without a partner is ignored.
  for (size_t i = 1; i + 1 < tokens.size(); i += 2) {
    Entry entry{Decrypt(tokens[i]), Decrypt(tokens[i + 1])};
    // Of two entries with the same e-mail, the first one read stays.
    if (entry.email.empty() || entry.accountId.empty() || remembered->Find(entry.email)) continue;
    remembered->entries.push_back(std::move(entry));
  }
  std::string current = Decrypt(tokens.front());
  // A current e-mail without a readable entry is not restored, and the player counts as logged
  // out.
  if (remembered->Find(current)) remembered->currentId = current;
}

void SaveAllIDsInfo() {
  // When nobody is logged in, the text begins with the blank of the first pair. That leaves token
  // 0 empty and keeps the pairs at the places where LoadAllIDsInfo looks for them.
  std::string text = IsLoggedIn() ? Encrypt(GetCurrentID()) : "";
  for (const Entry& entry : remembered->entries) text += " " + Encrypt(entry.email) + " " + Encrypt(entry.accountId);
  Store::Current().SetText(StoreKey, text);
  Store::Current().Save();
}

}  // namespace Vastel::ID
