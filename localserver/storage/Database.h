// One connection to SQLite. Everything throws when it fails.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <variant>

#include "engine/base/Bytes.h"
#include "engine/base/Failure.h"

struct sqlite3;
struct sqlite3_stmt;

namespace LocalServer {

// The bytes are not those that were written.
struct DatabaseDamaged : Failure {
  using Failure::Failure;
};
// Another connection has the file.
struct DatabaseInUse : Failure {
  using Failure::Failure;
};
// This version would cut off what a newer one has written.
struct DatabaseTooNew : Failure {
  using Failure::Failure;
};

class Database {
 public:
  // Only a literal will do, so a value can get into a statement in no other way than as a parameter.
  struct Sql {
    consteval Sql(const char* text) : text(text) {}
    const char* text;
  };
  using Parameters = std::initializer_list<std::variant<int64_t, std::string_view, ByteView>>;

  // Its views end with the visit.
  struct Row {
    int64_t Number(int column) const;
    ByteView Blob(int column) const;
    std::string_view String(int column) const { return AsText(Blob(column)); }

    sqlite3_stmt* statement;
  };

  // A file, made if it is missing, and this connection's alone until it closes or its process dies.
  explicit Database(const std::string& path);
  // In memory, beginning as an earlier Image(), or empty.
  explicit Database(ByteView image);
  // In memory, with all that another has by the end. On a thread of its own, it holds that one up for moments only.
  explicit Database(const Database& busy);

  void Run(Sql sql, Parameters parameters = {}, const std::function<void(Row)>& visit = {});
  // The first column of the only row; nothing without a row.
  std::optional<int64_t> Number(Sql sql, Parameters parameters = {});
  // What its file holds, or would.
  Bytes Image() const;

  // These nest. The outermost Commit returns when the disk has it all; one that fails must still be rolled back.
  void Begin();
  void Commit();
  void RollBack();
  bool InTransaction() const { return depth > 0; }

  std::function<void()> changed;  // After rows have changed for good.

 private:
  void Connect();
  void Step(Sql sql, Parameters parameters = {}, const std::function<void(Row)>& visit = {});
  void Check(int code) const;
  void TellChanges();

  const std::string path;  // Empty in memory.
  std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection{nullptr, nullptr};
  std::map<const char*, std::shared_ptr<sqlite3_stmt>> prepared;
  int depth = 0;
  int64_t changesTold = 0;
};

}  // namespace LocalServer
