// A table of read-only game data: the bases of the wrappers that TableManager holds. See README.md.
#pragma once

#include <memory>
#include <string>
#include <type_traits>

#include "engine/base/Bytes.h"
#include "engine/base/Decimal.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct Type;

// One record of a table; absent when a look-up found none. It keeps its values when the table is loaded again.
template <class T>
using Row = Ref<const T>;

// What all tables have, whatever their records.
class Table {
 public:
  virtual ~Table() = default;

  virtual std::string Path() const;
  // With the rows that are nil in the file.
  virtual int Count() const = 0;

  // Each replaces all rows, or throws a failure that names the table and keeps the old ones.
  void Load();
  void LoadFrom(ByteView file);

  // Takes the rows of the same table of another App, which saves a test from reading the files again.
  virtual void ShareRowsOf(const Table& other) = 0;
  virtual std::shared_ptr<void> NewRecord() const = 0;

  // Set by the registry.
  std::string name;
  const Type* recordType = nullptr;
  const Type* fileType = nullptr;

 protected:
  virtual void Replace(ByteView file) = 0;
  virtual void OnReplaced() {}
  void Decode(ByteView file, void* contents) const;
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
    return rows.Find([&](const Row<T>& row) { return Passes(*row, conditions...); });
  }

  // A list of the caller's own. Without conditions, every row that is not nil.
  template <class... Conditions>
  List<Row<T>> All(const Conditions&... conditions) const {
    return rows.FindAll([&](const Row<T>& row) { return Passes(*row, conditions...); });
  }

  // The same, rising by a column; rows that are equal in it stay in file order.
  template <class Column, class... Conditions>
  List<Row<T>> SortedBy(Column T::*column, const Conditions&... conditions) const {
    List<Row<T>> found = All(conditions...);
    found.Sort([&](const Row<T>& a, const Row<T>& b) { return (*a).*column < (*b).*column; });
    return found;
  }

  std::shared_ptr<void> NewRecord() const override { return std::make_shared<T>(); }

 protected:
  void SetRows(const List<Row<T>>& rowsOrNil) {
    rows = rowsOrNil.FindAll([](const Row<T>& row) { return bool(row); });
    OnReplaced();
  }

 private:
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

  List<Row<T>> rows;
};

template <class T>
class ListDataBase : public TableOf<T> {
 public:
  using File = List<Ref<T>>;

  int Count() const override { return Container.Count(); }
  // Absent outside the list.
  Row<T> operator[](int position) const { return position >= 0 && position < Count() ? Container[position] : nullptr; }

  void ShareRowsOf(const Table& other) override { Keep(dynamic_cast<const ListDataBase&>(other).Container); }

  List<Row<T>> Container;

 private:
  void Replace(ByteView file) override {
    File read;
    this->Decode(file, &read);
    Keep(read);
  }

  void Keep(const auto& records) {
    Container = List<Row<T>>::From(records);
    this->SetRows(Container);
  }
};

template <class T, class K>
class DictionaryDataBase : public TableOf<T> {
 public:
  using File = Map<K, Ref<T>>;

  int Count() const override { return Container.Count(); }
  // Absent for a key that the table lacks.
  Row<T> operator[](K key) const { return Container.Find(key); }

  void ShareRowsOf(const Table& other) override { Keep(dynamic_cast<const DictionaryDataBase&>(other).Container); }

  Map<K, Row<T>> Container;

 private:
  void Replace(ByteView file) override {
    File read;
    this->Decode(file, &read);
    Keep(read);
  }

  void Keep(const auto& entries) {
    Container = Map<K, Row<T>>::FromEntries(List<std::pair<K, Row<T>>>::From(entries));
    this->SetRows(Container.Values());
  }
};
