#include "localserver/storage/Names.h"

namespace LocalServer {

// The index holds every column again, so SQLite's own check finds a bad byte in either.
void Names::MakeTable(Database& database) {
  database.Run(
      "CREATE TABLE IF NOT EXISTS names (kind TEXT, name TEXT, owner INTEGER, PRIMARY KEY (kind, name)) WITHOUT ROWID");
  database.Run("CREATE INDEX IF NOT EXISTS names_by_owner ON names (owner, kind, name)");
}

bool Names::Claim(std::string_view kind, std::string_view name, int64_t owner) {
  if (const int64_t present = Owner(kind, name)) return present == owner;
  Release(kind, owner);
  Add(kind, name, owner);
  return true;
}

void Names::Add(std::string_view kind, std::string_view name, int64_t owner) {
  database.Run("INSERT INTO names VALUES (?, ?, ?)", {kind, name, owner});
}

int64_t Names::Owner(std::string_view kind, std::string_view name) const {
  return database.Number("SELECT owner FROM names WHERE kind = ? AND name = ?", {kind, name}).value_or(0);
}

void Names::Release(std::string_view kind, int64_t owner) {
  database.Run("DELETE FROM names INDEXED BY names_by_owner WHERE owner = ? AND kind = ?", {owner, kind});
}

void Names::ReleaseAllBut(std::string_view kind, int64_t owner) {
  database.Run("DELETE FROM names WHERE owner = ? AND kind != ?", {owner, kind});
}

}  // namespace LocalServer
