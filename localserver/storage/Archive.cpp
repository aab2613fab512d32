/*
 * Keeps records as packed, checksummed rows in SQLite and hands out live objects for them.
 * `entries` holds the objects in memory; Fetch, FetchPart and Insert fill it, and WriteChanges
 * finds what changed by packing each entry and comparing it with `stored`, so nobody has to report
 * a change. Commit writes, commits the database and then lets unheld entries go. RollBack undoes
 * the database first and then makes the held objects match it. A Transaction wraps this pair, and
 * its destructor rolls back unless Commit succeeded.
 */
#include "localserver/storage/Archive.h"

#include <set>

#include "core/util/Crc.h"
#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace LocalServer {
namespace {

// Kept as a part like any other record, so an undone step takes back the ids it gave out.
struct LastIds {
  static constexpr char KeptAs[] = "LastIds";
  Map<Text, int64_t> ByKind;
  FIELDS(ByKind)
};

void MakeTables(Database& database) {
  database.Run("CREATE TABLE IF NOT EXISTS records (kind TEXT, id INTEGER, part TEXT, sum INTEGER, body BLOB)");
  database.Run("CREATE UNIQUE INDEX IF NOT EXISTS records_by_key ON records (kind, id, part)");
  Names::MakeTable(database);
  Boards::MakeTable(database);
}

// With those of the records inside it.
int64_t MembersOf(const Type& type, std::set<const Type*>& counted) {
  // A type already counted adds nothing, which also ends the recursion for types that contain
  // themselves.
  if (!counted.insert(&type).second) return 0;
  int64_t members = type.width;
  for (const Field& field : type.fields) members += MembersOf(field.type(), counted);
  for (int32_t tag : type.cases ? type.cases->Tags() : std::vector<int32_t>()) {
    members += MembersOf(type.cases->Find(tag)->record(), counted);
  }
  return type.element ? members + MembersOf(type.element(), counted) : members;
}

using Sizes = std::map<std::string, int64_t>;

// The members of each kept record, and the columns of each table.
Sizes SizesOf(const std::vector<std::pair<std::string, LazyType>>& kinds) {
  Sizes sizes;
  for (const auto& [name, type] : kinds) {
    std::set<const Type*> counted;
    // If a name is listed more than once, the largest size stands.
    sizes[name] = std::max(sizes[name], MembersOf(type(), counted));
  }
  // The same statements that make the real tables run on a blank database, so the column counts
  // cannot drift from them.
  Database blank{ByteView()};
  MakeTables(blank);
  blank.Run("SELECT found.name, count(*) FROM sqlite_schema AS found, pragma_table_info(found.name) GROUP BY 1", {},
            [&](Database::Row row) { sizes[std::string(row.String(0))] = row.Number(1); });
  return sizes;
}

// Sizes only grow, so a larger one is from a version that knows more, and this one would cut that off.
// The index holds every column again, so SQLite's own check finds a bad byte in either.
void CompareSizes(Database& database, const Sizes& known) {
  database.Run("CREATE TABLE IF NOT EXISTS sizes (name TEXT PRIMARY KEY, size INTEGER) WITHOUT ROWID");
  database.Run("CREATE INDEX IF NOT EXISTS sizes_again ON sizes (size, name)");
  for (const auto& [name, size] : known) {
    // A name not yet stored reads as 0 and is entered. If 12 is stored and 14 known, 14 replaces
    // it; a program that knows only 12 is turned away from then on.
    const int64_t stored = database.Number("SELECT size FROM sizes WHERE name = ?", {name}).value_or(0);
    if (stored > size) throw DatabaseTooNew("Its accounts are from a newer version of Pelandrix");
    if (stored < size) database.Run("REPLACE INTO sizes VALUES (?, ?)", {name, size});
  }
}

}  // namespace

void Archive::Inspect(Database& database) {
  // Worked out once, at the first call; by then Kinds must be complete, which its filling before
  // main ensures.
  static const Sizes sizes = SizesOf(Kinds());
  database.Begin();
  // Comes before MakeTables, so that a database with larger sizes is refused before its record
  // tables are touched.
  CompareSizes(database, sizes);
  MakeTables(database);
  database.Commit();

  // Reads every record through, so a damaged one shows here and not first when somebody asks for
  // it.
  database.Run("SELECT kind, id, part, sum, body FROM records", {}, [](Database::Row row) {
    const Key key{std::string(row.String(0)), row.Number(1), std::string(row.String(2))};
    if (SumOf(key, row.Blob(4)) != row.Number(3)) throw DatabaseDamaged("a record does not match its checksum");
  });
}

std::vector<std::pair<std::string, LazyType>>& Archive::Kinds() {
  // Local to the function, so that it exists whenever the first isListed is initialised, in
  // whatever order that happens.
  static std::vector<std::pair<std::string, LazyType>> kinds;
  return kinds;
}

int64_t Archive::SumOf(const Key& key, ByteView body) {
  G::Util::Crc crc;
  // The key is summed too, as "Club/7/" for a record without a part, so an intact body under the
  // wrong key also fails.
  crc.Add(AsBytes(key.kind + "/" + std::to_string(key.id) + "/" + key.part));
  crc.Add(body);
  return crc.GetCRC();
}

Archive::Entry* Archive::Fetch(const Key& key, Maker blank) {
  if (const auto found = entries.find(key); found != entries.end()) {
    // A deleted entry stays as a marker and answers as absent.
    return found->second->deleted ? nullptr : found->second.get();
  }
  std::optional<Bytes> body = Read(key);
  if (!body) return nullptr;
  std::unique_ptr<Entry> entry = blank(*this);
  // Unpacked before it enters the map: if this throws, no half-read entry is left behind.
  entry->Unpack(*body);
  entry->stored = std::move(*body);
  return (entries[key] = std::move(entry)).get();
}

// A part that was written in another shape must not shut its player out for good. Its bytes stay for a repair.
Archive::Entry* Archive::FetchPart(const Key& key, Maker blank) {
  try {
    if (Entry* entry = Fetch(key, blank)) return entry;
  } catch (const MessagePack::Error& error) {
    Log::Error(Format("The {0} of {1} {2} has another shape ({3}), and begins anew", key.part, key.kind, key.id,
                      error.what()));
    // Copied aside because the new part will overwrite the row under the old key. Only a wrong
    // shape is handled so; a failed checksum goes on to the caller.
    Write({key.kind, key.id, key.part + " unreadable"}, *Read(key));
  }
  // `stored` is still empty here, so the next WriteChanges writes the part even if nobody changes
  // it.
  return (entries[key] = blank(*this)).get();
}

Archive::Entry* Archive::Insert(const Key& key, Maker blank) {
  if (Read(key)) Fail(Format("There already is a {0} {1}", key.kind, key.id));
  std::unique_ptr<Entry> entry = blank(*this);
  entry->stored = entry->Pack();
  // Written at once, since IdsOf and the check above ask the database and not `entries`.
  Write(key, entry->stored);
  return (entries[key] = std::move(entry)).get();
}

// A record's own key is the first of its parts' keys, and every name of a part sorts after a blank.
void Archive::DeleteParts(std::string kind, int64_t id) { DeleteFrom({std::move(kind), id, " "}); }

// An empty part, as Delete passes it, takes the record with all its parts; the blank from
// DeleteParts spares the record itself.
void Archive::DeleteFrom(const Key& first) {
  database.Run("DELETE FROM records WHERE kind = ? AND id = ? AND part >= ?", {first.kind, first.id, first.part});
  for (auto& [key, entry] : entries) {
    // Only marked, so that WriteChanges skips it and ReadAgain can revive the same object if the
    // deletion is undone.
    if (key.kind == first.kind && key.id == first.id && key.part >= first.part) entry->deleted = true;
  }
}

std::vector<int64_t> Archive::IdsOf(std::string_view kind) {
  std::vector<int64_t> ids;
  database.Run("SELECT id FROM records WHERE kind = ? AND part = '' ORDER BY id", {kind},
               [&](Database::Row row) { ids.push_back(row.Number(0)); });
  return ids;
}

int64_t Archive::NextIdOf(const char* kind, int64_t first) {
  const auto last = Part<LastIds>("Archive", 0);
  // After 7 comes 8, or 100 if `first` is 100. Deleting a record does not free its id.
  const int64_t id = std::max(first, last->ByKind.Find(kind) + 1);
  last->ByKind.Set(kind, id);
  return id;
}

std::optional<Bytes> Archive::Read(const Key& key) {
  std::optional<Bytes> body;
  database.Run("SELECT sum, body FROM records WHERE kind = ? AND id = ? AND part = ?", {key.kind, key.id, key.part},
               [&](Database::Row row) {
                 const ByteView bytes = row.Blob(1);
                 if (SumOf(key, bytes) != row.Number(0)) throw DatabaseDamaged("A record does not match its checksum");
                 // Copied, as the row's bytes do not outlast the row.
                 body.emplace(bytes.begin(), bytes.end());
               });
  return body;
}

void Archive::Write(const Key& key, ByteView body) {
  database.Run(
      "INSERT INTO records VALUES (?1, ?2, ?3, ?4, ?5) ON CONFLICT (kind, id, part) DO UPDATE SET sum = ?4, body = ?5",
      {key.kind, key.id, key.part, SumOf(key, body), body});
}

void Archive::WriteChanges() {
  for (const auto& [key, entry] : entries) {
    if (entry->deleted) continue;
    Bytes body = entry->Pack();
    if (body == entry->stored) continue;
    Write(key, body);
    entry->stored = std::move(body);
    // Heard before the database commits, so this writing can still be undone.
    entry->OnWritten();
  }
}

// One that cannot be read again is cut off, so that its undone changes are never written.
void Archive::ReadAgain() {
  for (auto next = entries.begin(); next != entries.end();) {
    // The iterator moves on first, because erasing `place` would invalidate it.
    const auto place = next++;
    Entry& entry = *place->second;
    const bool isCurrent = Guard([&] {
      std::optional<Bytes> body = Read(place->first);
      // A record made in the undone step has no row any more and becomes deleted; one deleted in
      // that step has its row back and is revived.
      entry.deleted = !body;
      if (!body) return;
      // Unpacking replaces the members, so a record that already matches is left alone.
      if (entry.Pack() != *body) entry.Unpack(*body);
      entry.stored = std::move(*body);
    });
    if (!isCurrent) entries.erase(place);
  }
}

void Archive::Save() {
  // Inside a Transaction the changes are only written; committing them is left to that
  // Transaction.
  if (database.InTransaction()) return WriteChanges();
  database.Begin();
  try {
    Commit();
  } catch (...) {
    RollBack();
    throw;
  }
}

void Archive::Commit() {
  WriteChanges();
  database.Commit();
  LetGo();
}

void Archive::RollBack() noexcept {
  // Guarded, since this runs in a destructor and may not throw. Unheld entries go before
  // ReadAgain, which saves reading them.
  Guard([&] { database.RollBack(); });
  LetGo();
  ReadAgain();
}

void Archive::LetGo() {
  // After an inner step the outer one is still open, and all entries stay until it ends.
  if (database.InTransaction()) return;
  std::erase_if(entries, [](const auto& entry) { return !entry.second->IsHeld(); });
}

Transaction::Transaction(Archive& archive) : archive(archive) {
  archive.Save();  // Or undoing this step would undo what came before it.
  archive.database.Begin();
}

Transaction::~Transaction() {
  if (!committed) archive.RollBack();
}

void Transaction::Commit() {
  if (committed) Fail("A transaction is committed once");
  // If this throws, `committed` stays false and the destructor rolls back.
  archive.Commit();
  committed = true;
}

}  // namespace LocalServer
