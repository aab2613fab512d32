/*
 * Creates, finds and erases accounts in the archive, and keeps two indexes beside them: names,
 * which lead from an e-mail address or a secret's fingerprint to a Suid, and a board of pending
 * withdrawals. OnWritten brings addresses and board in line with the account's fields, so both can
 * lag behind a change until it is written.
 */
#include "localserver/Accounts.h"

#include "engine/base/Fingerprint.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"

namespace LocalServer {
namespace {

constexpr int64_t FirstSuid = 1'000'001;
constexpr char AccountIdNames[] = "account id", EmailNames[] = "e-mail";

// Those who wait to be erased, with the time negated: the next one is on top.
Board Withdrawals() { return {"withdrawals"}; }

}  // namespace

Zez::WithdrawState Account::WithdrawState(DateTime now) const {
  if (!WithdrawnAt) return Zez::WithdrawState::None;
  return now < *WithdrawnAt ? Zez::WithdrawState::Withdrawing : Zez::WithdrawState::Withdrawn;
}

void Account::OnWritten() const {
  Names& names = archive->names;
  if (Email.empty()) {
    names.Release(EmailNames, Suid);
  } else if (!names.Claim(EmailNames, Email, Suid)) {
    // The address has moved here in this step, and its old account is not written yet.
    names.Release(EmailNames, names.Owner(EmailNames, Email));
    (void)names.Claim(EmailNames, Email, Suid);
  }

  if (WithdrawnAt && !IsErased) {
    archive->boards.Set(Withdrawals(), Suid, -WithdrawnAt->UnixSeconds());
  } else {
    archive->boards.Remove(Withdrawals(), Suid);
  }
}

Ref<Account> Accounts::Create() {
  const int64_t suid = archive.NewId<Account>(FirstSuid);
  const auto account = archive.Make<Account>(suid);
  account->Suid = suid;
  return account;
}

std::string Accounts::NewAccountId(const Account& account) {
  std::array<uint8_t, 16> secret;
  Random::FillUnpredictably(secret);
  const std::string id = ToHex(secret);
  // The fingerprint is taken of the 32 hex digits, not of the 16 bytes, and ByAccountId must do
  // the same to find it.
  archive.names.Add(AccountIdNames, Fingerprint(AsBytes(id)), account.Suid);
  return id;
}

Ref<Account> Accounts::ByAccountId(std::string_view accountId) const {
  return BySuid(archive.names.Owner(AccountIdNames, Fingerprint(AsBytes(accountId))));
}

Ref<Account> Accounts::ByEmail(std::string_view email) const {
  // Addresses are claimed in OnWritten, so changes still in memory are saved before the search.
  archive.Save();
  return BySuid(archive.names.Owner(EmailNames, email));
}

List<Ref<Account>> Accounts::All() const {
  List<Ref<Account>> all;
  for (int64_t suid : archive.Ids<Account>()) all.Add(BySuid(suid));
  return all;
}

List<Ref<Account>> Accounts::Withdrawn(DateTime now) const {
  List<Ref<Account>> withdrawn;
  // At second 100 the bound is -101: a withdrawal due at 100 scores -100 and counts, one due at
  // 101 does not.
  const int due = archive.boards.CountAbove(Withdrawals(), -now.UnixSeconds() - 1);
  for (const BoardEntry& entry : archive.boards.Top(Withdrawals(), due)) {
    const Ref<Account> account = BySuid(entry.suid);
    // Asked again of the account itself, as the board has whole seconds and only what was last
    // written.
    if (account->WithdrawState(now) == Zez::WithdrawState::Withdrawn) withdrawn.Add(account);
  }
  return withdrawn;
}

void Accounts::Erase(Account& account) {
  // All fields not named here fall back to their defaults. WithdrawnAt stays so that WithdrawState
  // still answers Withdrawn, and IsErased keeps OnWritten from putting the account back on the
  // board.
  account = {.Suid = account.Suid, .WithdrawnAt = account.WithdrawnAt, .IsErased = true, .archive = account.archive};
  archive.DeleteParts(Account::KeptAs, account.Suid);
  archive.names.ReleaseAllBut(AccountIdNames, account.Suid);
  archive.boards.RemoveEverywhere(account.Suid);
}

}  // namespace LocalServer
