// A table of read-only game data: the bases of the wrappers that TableManager holds. See README.md.
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Decimal.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct Type;
template <class T>
const Type& TypeOf();

// One record of a table; absent when a look-up found none. It keeps its values when the table is loaded again.
template <class T>
using Row = Ref<const T>;

// What all tables have, whatever their records. It keeps the rows untyped, so that a table costs the build next to
// nothing.
class Table {
 public:
  using AnyRow = Ref<std::byte>;

  virtual ~Table() = default;

  // Says what the table holds. The registry's call.
  template <class Record>
  void Describe(std::string_view tableName) {
    name = tableName;
    recordType = &TypeOf<Record>();
    newRecord = [] {
      const Ref<Record> made = New<Record>();
      return AnyRow(reinterpret_cast<std::byte*>(made.Get()), made.GetLife());
    };
  }

  virtual std::string Path() const;
  // With the rows that are nil in the file.
  int Count() const { return contents->rows.Count(); }
  bool IsKeyed() const { return keyType; }

  // Each replaces all rows, or throws a failure that names the table and keeps the old ones. A shipped file is read
  // once for the process: rows never change, so all Apps share them.
  void Load();
  void LoadFrom(ByteView file);

  std::string name;
  const Type* recordType = nullptr;
  AnyRow (*newRecord)() = nullptr;

 protected:
  using RowTest = std::function<bool(const std::byte& record)>;

  // Without a key's type the file is a list.
  explicit Table(const Type* keyType);

  virtual void OnReplaced() {}

  AnyRow RowAt(int position) const;
  AnyRow RowWithKey(int64_t key) const;
  AnyRow FirstRow(const RowTest& test) const;
  std::vector<AnyRow> AllRows(const RowTest& test) const;

 private:
  struct Contents {
    List<AnyRow> rows;
    Map<int64_t, AnyRow> byKey;
  };

  void Replace(const std::function<Ref<const Contents>()>& read);
  Ref<const Contents> Decode(ByteView file) const;

  const Type* keyType;
  Ref<const Contents> contents;
};

// The searches. Each walks the rows in file order, and takes a test, or columns with the values that they must hold:
//
//   First(&Batter::BatterBasicId, id, &Batter::BatterLv, level)
//   All([&](const Batter& row) { return row.Power > least; })
//
// Integers and enumerations of any width compare by their numbers.
template <class T>
class TableOf : public Table {
 public:
  using Record = T;

  template <class... Conditions>
  Row<T> First(const Conditions&... conditions) const {
    return Typed(FirstRow(TestOf(conditions...)));
  }

  // A list of the caller's own. Without conditions, every row that is not nil.
  template <class... Conditions>
  List<Row<T>> All(const Conditions&... conditions) const {
    auto found = List<Row<T>>::Empty();
    for (const AnyRow& row : AllRows(TestOf(conditions...))) found.Add(Typed(row));
    return found;
  }

  // The same, rising by a column; rows that are equal in it stay in file order.
  template <class Column, class... Conditions>
  List<Row<T>> SortedBy(Column T::*column, const Conditions&... conditions) const {
    List<Row<T>> found = All(conditions...);
    found.Sort([&](const Row<T>& a, const Row<T>& b) { return (*a).*column < (*b).*column; });
    return found;
  }

 protected:
  using Table::Table;

  static Row<T> Typed(const AnyRow& row) { return Row<T>(reinterpret_cast<const T*>(row.Get()), row.GetLife()); }

 private:
  template <class... Conditions>
  static RowTest TestOf(const Conditions&... conditions) {
    return [&](const std::byte& record) { return Passes(reinterpret_cast<const T&>(record), conditions...); };
  }

  static bool Passes(const T&) { return true; }
  static bool Passes(const T& row, const std::predicate<const T&> auto& test) { return test(row); }

  template <class Column, class Value, class... Rest>
  static bool Passes(const T& row, Column T::*column, const Value& value, const Rest&... rest) {
    if constexpr (std::is_integral_v<Column> || std::is_enum_v<Column>) {
      return int64_t(row.*column) == int64_t(value) && Passes(row, rest...);
    } else {
      return row.*column == value && Passes(row, rest...);
    }
  }
};

template <class T>
class ListDataBase : public TableOf<T> {
 public:
  ListDataBase() : TableOf<T>(nullptr) {}

  // Absent outside the list.
  Row<T> operator[](int position) const { return this->Typed(this->RowAt(position)); }
};

template <class T, class K>
class DictionaryDataBase : public TableOf<T> {
 public:
  DictionaryDataBase() : TableOf<T>(&TypeOf<K>()) {}

  // Absent for a key that the table lacks.
  Row<T> operator[](K key) const { return this->Typed(this->RowWithKey(int64_t(key))); }
};
