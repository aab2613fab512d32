#include "localserver/Accounts.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/MessagePack.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/device/LocalFiles.h"
#include "engine/scene/Clock.h"

namespace LocalServer {
namespace {

constexpr int64_t FirstSuid = 1'000'001;

Accounts Read(ByteView file) {
  auto read = MessagePack::Unpack<Accounts>(file);
  for (const Ref<Account>& account : read.All) {
    if (!account || !account->Wallet) Fail("An account is incomplete");
  }
  return read;
}

}  // namespace

void Shelf::Pack() {
  for (const auto& [name, entry] : open) {
    if (!entry.record) continue;
    MessagePack::Writer writer;
    MessagePack::Write(writer, *entry.type, entry.record);
    Packed.Set(name, List<uint8_t>::From(writer.Finish()));
  }
}

void Shelf::Unpack(const char* name, const Type& type, void* record) const {
  const List<uint8_t> bytes = Packed.Find(name);
  if (bytes.empty()) return;
  MessagePack::Reader reader(ByteView(bytes.data(), bytes.size()));
  MessagePack::Read(reader, type, record);
}

Zez::WithdrawState Account::WithdrawState(DateTime now) const {
  if (!WithdrawnAt) return Zez::WithdrawState::None;
  return now < *WithdrawnAt ? Zez::WithdrawState::Withdrawing : Zez::WithdrawState::Withdrawn;
}

void Accounts::Load() {
  LocalFiles& files = LocalFiles::Current();
  if (files.Exists(File)) {
    const std::optional<Bytes> file = files.Read(File);
    if (!file) Fail(Format("The local server cannot read {0}", File));
    try {
      *this = Read(*file);
    } catch (const std::exception& failure) {
      const std::string aside = Format("{0}.damaged-{1}", File, Clock::Current().utc.UnixSeconds());
      files.Write(aside, *file);
      files.Delete(File);
      Log::Warning(Format("The local server's accounts are damaged ({0}); they are now {1}", failure.what(), aside));
    }
  }
  saved = Snapshot();
}

void Accounts::Save() {
  Bytes now = Snapshot();
  if (now == saved) return;
  LocalFiles::Current().Write(File, now);
  saved = std::move(now);
}

Bytes Accounts::Snapshot() {
  Things.Pack();
  for (const Ref<Account>& account : All) account->Things.Pack();
  return MessagePack::Pack(*this);
}

void Accounts::Restore(const Bytes& snapshot) {
  if (Snapshot() == snapshot) return;
  const Accounts before = Read(snapshot);
  for (Ref<Account>& old : before.All) {
    const Ref<Account> living = BySuid(old->Suid);
    if (!living) continue;
    *living = *old;
    old = living;
  }
  All = before.All;
  Things = before.Things;
}

Ref<Account> Accounts::Create() {
  std::array<uint8_t, 16> id;
  Random::FillUnpredictably(id);

  auto account = New<Account>();
  account->Suid = All.empty() ? FirstSuid : All.Last()->Suid + 1;
  account->AccountId = ToHex(id);
  All.Add(account);
  return account;
}

Ref<Account> Accounts::BySuid(int64_t suid) const {
  return All.Find([&](const Ref<Account>& account) { return account->Suid == suid; });
}

Ref<Account> Accounts::ByAccountId(std::string_view accountId) const {
  return All.Find([&](const Ref<Account>& account) { return account->AccountId == accountId; });
}

Ref<Account> Accounts::ByEmail(std::string_view email) const {
  if (email.empty()) return nullptr;
  return All.Find([&](const Ref<Account>& account) { return account->Email == email; });
}

}  // namespace LocalServer
