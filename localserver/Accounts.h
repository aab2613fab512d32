// The players' accounts, and the ways to find one.
#pragma once

#include "engine/base/Fields.h"
#include "localserver/storage/Archive.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/records/Money.h"

namespace LocalServer {

struct Account {
  static constexpr char KeptAs[] = "Account";

  // What a feature remembers of it: one record of each type (see Archive.h). As its constructor makes it, at first.
  template <class T>
  Ref<T> Kept() {
    return archive->Part<T>(KeptAs, Suid);
  }

  Zez::WithdrawState WithdrawState(DateTime now) const;
  bool IsBlocked(DateTime now) const { return now < BlockedUntil; }
  bool WaitsForConsent() const { return AgeCheck == Zez::AgeCheckState::WaitingForCheck; }

  int64_t Suid{};
  Text Email;  // Of its e-mail ID, in lower case; empty for a guest.
  Zez::AgeCheckState AgeCheck = Zez::AgeCheckState::Required;
  std::optional<DateTime> WithdrawnAt;  // Still ahead while the player may take it back.
  bool IsErased{};
  Zez::BlockType BlockType{};
  DateTime BlockedUntil;  // DateTime::Max() is for ever.
  Ref<Zez::Money> Wallet = New<Zez::Money>();
  DateTime SignedInAt;
  FIELDS(Suid, Email, AgeCheck, WithdrawnAt, IsErased, BlockType, BlockedUntil, Wallet, SignedInAt)

  // The archive's side.
  void OnWritten() const;
  Weak<Archive> archive;
};

class Accounts {
 public:
  explicit Accounts(Archive& archive) : archive(archive) {}

  Ref<Account> Create();
  // A new secret with which a phone signs in to that account. Only its fingerprint is kept, so it is told just once.
  std::string NewAccountId(const Account& account);

  // Each is absent when there is none.
  Ref<Account> BySuid(int64_t suid) const { return archive.Find<Account>(suid); }
  Ref<Account> ByAccountId(std::string_view accountId) const;
  Ref<Account> ByEmail(std::string_view email) const;

  // A handler has no time to look at all of them. The oldest first.
  List<Ref<Account>> All() const;
  int Count() const { return archive.Ids<Account>().size(); }

  // Those whose withdrawal has come into force, and are not erased yet.
  List<Ref<Account>> Withdrawn(DateTime now) const;
  // Names and scores too. Enough is left to tell the account's phones so.
  void Erase(Account& account);

  // What belongs to no single account.
  template <class T>
  Ref<T> Kept() {
    return archive.Part<T>("Server", 0);
  }

 private:
  Archive& archive;
};

}  // namespace LocalServer
