/*
 * Loads a table from the resource pack or from given bytes, and searches its rows without knowing
 * their C++ type. Both ways go through Replace, which swaps in what Decode has deciphered and read
 * by the record's type description. Describe must have run before a load, since it supplies the
 * name, that description and the maker of records.
 */
#include "tables/Table.h"

#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "engine/base/Format.h"
#include "tables/DataLoader.h"

namespace {

struct PackedTable {
  static constexpr AssetKind Kind = AssetKind::Data;
  static Ref<PackedTable> Load(const Asset& file) { return New<PackedTable>(PackedTable{file}); }

  Asset file;
};

}  // namespace

Table::Table(const Type* keyType) : keyType(keyType), contents(New<Contents>()) {}

std::string Table::Path() const { return "Data/Table/" + name; }

void Table::Load() {
  const Ref<PackedTable> packed = ResourceManager::LoadResource<PackedTable>(Path());
  if (!packed) Fail(Format("The table {0} cannot be loaded: the pack has no {1}", name, Path()));
  using Shared = Ref<const Contents>;
  // The decoded contents are cached with the asset, so a later load of the same file shares them.
  Replace([&] { return *packed->file.Cached<Shared>([&] { return Decode(packed->file.Read()); }); });
}

void Table::LoadFrom(ByteView file) {
  Replace([&] { return Decode(file); });
}

void Table::Replace(const std::function<Ref<const Contents>()>& read) {
  try {
    // Assigned only once reading has succeeded; a throw leaves the old contents in place and skips
    // OnReplaced.
    contents = read();
  } catch (const std::runtime_error& error) {
    Fail(Format("The table {0} cannot be loaded: {1}", name, error.what()));
  }
  OnReplaced();
}

Ref<const Table::Contents> Table::Decode(ByteView file) const {
  const Bytes payload = DataLoader::Decipher(file, Settings::Get("tableKey"));
  MessagePack::Reader reader(payload);
  const Ref<Contents> read = New<Contents>();
  // A nil file is an empty table. Otherwise a keyed table is read as a map, and a list as an
  // array.
  const size_t count = reader.TryNil() ? 0 : keyType ? reader.MapHeader() : reader.ArrayHeader();
  while (read->rows.size() < count) {
    int64_t key = 0;  // room for a key of any width
    if (keyType) MessagePack::Read(reader, *keyType, &key);
    // A nil record still takes a place, which keeps positions equal to those in the file and lets
    // the loop reach its count.
    const AnyRow row = reader.TryNil() ? AnyRow() : newRecord();
    if (row) MessagePack::Read(reader, *recordType, row.Get());
    if (keyType) read->byKey.Add(GetInteger(*keyType, &key), row);
    read->rows.Add(row);
  }
  return read;
}

Table::AnyRow Table::RowAt(int position) const {
  return position >= 0 && position < Count() ? contents->rows[position] : nullptr;
}

Table::AnyRow Table::RowWithKey(int64_t key) const { return contents->byKey.Find(key); }

Table::AnyRow Table::FirstRow(const RowTest& test) const {
  // Nil rows are skipped before the test, which needs a real record.
  return contents->rows.Find([&](const AnyRow& row) { return row && test(*row); });
}

std::vector<Table::AnyRow> Table::AllRows(const RowTest& test) const {
  return contents->rows.FindAll([&](const AnyRow& row) { return row && test(*row); }).ToVector();
}
