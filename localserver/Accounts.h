// Everything that the server remembers from one run to the next, and the file that holds it.
#pragma once

#include <map>
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/Type.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/records/Money.h"

namespace LocalServer {

// Holds one record of each type that features ask for. The type names its place in the file:
//
//   struct Nation {
//     static constexpr char KeptAs[] = "Nation";
//     Text Code;
//     FIELDS(Code)    // New members go to the end; an older file reads them as zero.
//   };
class Shelf {
 public:
  // As its constructor makes it, the first time.
  template <class T>
  Ref<T> Kept() {
    Open& entry = open[T::KeptAs];
    if (!entry.record) {
      Ref<T> record = New<T>();
      Unpack(T::KeptAs, TypeOf<T>(), record.Get());
      entry = {&TypeOf<T>(), record.Get(), record.GetLife(), Pin(record.GetLife())};
    }
    if (entry.type != &TypeOf<T>()) Fail(std::string("Two records are kept as ") + T::KeptAs);
    return Ref<T>(static_cast<T*>(entry.record), entry.life);
  }

  // Brings Packed up to date.
  void Pack();

  Map<Text, List<uint8_t>> Packed;
  FIELDS(Packed)

 private:
  struct Open {
    const Type* type = nullptr;
    void* record = nullptr;
    Life* life = nullptr;
    Pin keep;
  };

  void Unpack(const char* name, const Type& type, void* record) const;

  std::map<std::string, Open> open;
};

struct Account {
  template <class T>
  Ref<T> Kept() {
    return Things.Kept<T>();
  }

  Zez::WithdrawState WithdrawState(DateTime now) const;
  bool IsBlocked(DateTime now) const { return now < BlockedUntil; }
  bool WaitsForConsent() const { return AgeCheck == Zez::AgeCheckState::WaitingForCheck; }

  int64_t Suid{};
  Text AccountId;  // What its phone presents at a sign-in.
  Text Email;      // Of its e-mail ID, in lower case; empty for a guest.
  Zez::AgeCheckState AgeCheck = Zez::AgeCheckState::Required;
  std::optional<DateTime> WithdrawnAt;  // Still ahead while the player may take it back.
  Zez::BlockType BlockType{};
  DateTime BlockedUntil;  // DateTime::Max() is for ever.
  Ref<Zez::Money> Wallet = New<Zez::Money>();
  Shelf Things;
  FIELDS(Suid, AccountId, Email, AgeCheck, WithdrawnAt, BlockType, BlockedUntil, Wallet, Things)
};

class Accounts {
 public:
  static constexpr char File[] = "server/accounts.bin";  // Among the App's LocalFiles.

  // A file that cannot be read is kept under another name, and the server starts without accounts.
  void Load();
  // Writes only when something has changed. Throws when it fails.
  void Save();

  // For undoing a request. Refs to accounts stay good; those to their wallets and kept records do not.
  Bytes Snapshot();
  void Restore(const Bytes& snapshot);

  Ref<Account> Create();
  // Each is absent when there is none.
  Ref<Account> BySuid(int64_t suid) const;
  Ref<Account> ByAccountId(std::string_view accountId) const;
  Ref<Account> ByEmail(std::string_view email) const;

  // What belongs to no single account.
  template <class T>
  Ref<T> Kept() {
    return Things.Kept<T>();
  }

  List<Ref<Account>> All;
  Shelf Things;
  FIELDS(All, Things)

 private:
  Bytes saved;
};

}  // namespace LocalServer
