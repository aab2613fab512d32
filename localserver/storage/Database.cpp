#include "localserver/storage/Database.h"

#include <sqlite3.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <thread>

#include "engine/base/Files.h"

namespace LocalServer {
namespace {

constexpr int PagesAtOnce = 32;
constexpr std::chrono::milliseconds Pause(1);

// A null pointer would bind NULL in place of something empty.
int BindParameter(sqlite3_stmt* statement, int place, int64_t number) {
  return sqlite3_bind_int64(statement, place, number);
}
int BindParameter(sqlite3_stmt* statement, int place, std::string_view text) {
  return sqlite3_bind_text64(statement, place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                             SQLITE_UTF8);
}
int BindParameter(sqlite3_stmt* statement, int place, ByteView bytes) {
  return sqlite3_bind_blob64(statement, place, bytes.empty() ? "" : AsText(bytes).data(), bytes.size(), SQLITE_STATIC);
}

}  // namespace

int64_t Database::Row::Number(int column) const { return sqlite3_column_int64(statement, column); }

ByteView Database::Row::Blob(int column) const {
  const auto* first = static_cast<const uint8_t*>(sqlite3_column_blob(statement, column));
  return {first, size_t(sqlite3_column_bytes(statement, column))};
}

// No write-ahead log: it would keep what was erased, and damage to it would drop answered changes unnoticed.
Database::Database(const std::string& path) : path(path) {
  Connect();
  Step("PRAGMA locking_mode = EXCLUSIVE");
  Step("BEGIN EXCLUSIVE");
  Step("COMMIT");
  Step("PRAGMA journal_mode = TRUNCATE");
  Step("PRAGMA synchronous = FULL");
}

Database::Database(ByteView image) {
  Connect();
  if (image.empty()) return;
  auto* copy = static_cast<uint8_t*>(sqlite3_malloc64(image.size()));
  if (!copy) throw std::bad_alloc();
  std::memcpy(copy, image.data(), image.size());
  Check(sqlite3_deserialize(connection.get(), "main", copy, image.size(), image.size(),
                            SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE));
}

Database::Database(const Database& busy) {
  Connect();
  const std::unique_ptr<sqlite3_backup, int (*)(sqlite3_backup*)> copying(
      sqlite3_backup_init(connection.get(), "main", busy.connection.get(), "main"), sqlite3_backup_finish);
  int code;
  while ((code = sqlite3_backup_step(copying.get(), PagesAtOnce)) != SQLITE_DONE) {
    if (code != SQLITE_OK && code != SQLITE_BUSY) throw DatabaseDamaged(sqlite3_errstr(code));
    std::this_thread::sleep_for(Pause);
  }
}

// One thread may copy what another is using.
void Database::Connect() {
  constexpr int Flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_FULLMUTEX;
  sqlite3* opened = nullptr;
  const int code = sqlite3_open_v2(path.empty() ? ":memory:" : path.c_str(), &opened, Flags, nullptr);
  connection = {opened, sqlite3_close_v2};
  Check(code);
}

void Database::Run(Sql sql, Parameters parameters, const std::function<void(Row)>& visit) {
  // After a full disk, say, SQLite rolls back by itself. What followed would count statement by statement.
  if (InTransaction() && sqlite3_get_autocommit(connection.get())) Fail("The transaction has already failed");
  Step(sql, parameters, visit);
  TellChanges();
}

std::optional<int64_t> Database::Number(Sql sql, Parameters parameters) {
  std::optional<int64_t> number;
  Run(sql, parameters, [&](Row row) { number = row.Number(0); });
  return number;
}

Bytes Database::Image() const {
  sqlite3_int64 size = 0;
  const std::unique_ptr<uint8_t, void (*)(void*)> image(sqlite3_serialize(connection.get(), "main", &size, 0),
                                                        sqlite3_free);
  if (!image) Fail("The database cannot be copied");
  return {image.get(), image.get() + size};
}

void Database::Begin() {
  Run("SAVEPOINT step");
  ++depth;
}

void Database::Commit() {
  Run("RELEASE step");
  --depth;
  TellChanges();
}

void Database::RollBack() {
  --depth;
  if (sqlite3_get_autocommit(connection.get())) return;
  if (!InTransaction()) return Step("ROLLBACK");
  Step("ROLLBACK TO step");
  Step("RELEASE step");
}

void Database::Step(Sql sql, Parameters parameters, const std::function<void(Row)>& visit) {
  std::shared_ptr<sqlite3_stmt>& kept = prepared[sql.text];
  if (!kept) {
    sqlite3_stmt* made = nullptr;
    Check(sqlite3_prepare_v2(connection.get(), sql.text, -1, &made, nullptr));
    kept = {made, sqlite3_finalize};
  }
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> running(kept.get(), sqlite3_reset);
  int place = 0;
  for (const auto& parameter : parameters) {
    Check(std::visit([&](auto value) { return BindParameter(running.get(), ++place, value); }, parameter));
  }
  int code;
  while ((code = sqlite3_step(running.get())) == SQLITE_ROW) {
    if (visit) visit({running.get()});
  }
  Check(code);
}

void Database::Check(int code) const {
  if (code == SQLITE_OK || code == SQLITE_DONE) return;
  const std::string why = sqlite3_errmsg(connection.get());
  if (code == SQLITE_BUSY) throw DatabaseInUse(why);
  // A plain error is a table or column that a statement does not find.
  if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR) throw DatabaseDamaged(why);
  if (code == SQLITE_FULL || code == SQLITE_IOERR || code == SQLITE_CANTOPEN) {
    throw DiskFailure("Cannot use " + path + ": " + why);
  }
  // One byte of the header can forbid writing to a file that the system allows it for.
  if (sqlite3_extended_errcode(connection.get()) == SQLITE_READONLY) {
    if (path.empty() || access(path.c_str(), W_OK) == 0) throw DatabaseDamaged(why);
    throw DiskFailure("Cannot write " + path + ": " + Files::Reason(errno, path));
  }
  Fail(why);
}

void Database::TellChanges() {
  if (InTransaction() || !changed) return;
  const int64_t changes = sqlite3_total_changes64(connection.get());
  if (changesTold != changes) {
    changesTold = changes;
    changed();
  }
}

}  // namespace LocalServer
