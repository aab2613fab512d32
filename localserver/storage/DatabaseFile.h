// The server's database among the App's LocalFiles: checked at each start, copied while it is sound, and replaced by
// that copy when it is not.
#pragma once

#include <atomic>
#include <future>

#include "engine/device/LocalFiles.h"
#include "engine/scene/Clock.h"
#include "localserver/storage/Database.h"

namespace LocalServer {

class DatabaseFile {
 public:
  static constexpr char Name[] = "server/accounts.db";
  static constexpr char Copy[] = "server/accounts.copy";
  static constexpr char Damaged[] = "server/accounts.damaged-";  // And a number.

  // Makes the tables that are missing. Throws DatabaseDamaged if their rows are not sound, and another Failure if this
  // version must not touch them.
  using Inspection = void (*)(Database&);

  // Throws when another server has it, or when it can be neither read nor made.
  explicit DatabaseFile(Inspection inspect);
  DatabaseFile(const DatabaseFile&) = delete;
  ~DatabaseFile();

  Database& operator*() const { return *database; }
  // Found since the start. Nothing is copied then, and the next start goes on with the last copy.
  bool IsDamaged() const { return isDamaged; }

 private:
  void OpenOrRecover();
  void BeginAnew();
  // Says what is wrong with it; empty when it is open.
  std::string TryOpen();
  bool IsSound(const std::optional<Bytes>& file) const;
  void Inspect(Database& inspected) const;
  void SetAside(const std::string& name);
  void KeepCopy();

  const Inspection inspect;
  // Noted at the start: the App may be gone before the end.
  const std::string folder;
  const std::shared_ptr<LocalFiles::Memory> memory;
  const Clock& clock = Clock::Current();

  std::unique_ptr<Database> database;
  std::atomic<bool> copyIsBehind = false, isDamaged = false;
  TimeSpan behindSince;
  std::future<void> copying;  // The last, so that it ends before the rest does.
};

}  // namespace LocalServer
