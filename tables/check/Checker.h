// Holds the content to what the game relies on. Each family of tables has a file of checks here, and the build runs
// them all on the packed tables.
//
//   TABLE_CHECK(StadiumsHaveNames) {
//     check.Each(tables.stadiumBasicTable, [&](const QuintaroTable::StadiumBasic& row) {
//       REQUIRE(row.StadiumBasicId > 0);
//       check.HasText(row.StaduimNameId);
//     });
//   }
#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "tables/SysMessageType.h"
#include "tables/TableManager.h"

class Checker {
 public:
  using Check = void (*)(Checker& check, const TableManager& tables);

  struct Registration {
    Registration(std::string_view name, Check check);
  };

  // Runs every check on the current App's tables, and gives the first complaints of each, one a line.
  static std::vector<std::string> RunAll();

  // Each of these complains and goes on.
  void That(bool holds, std::string_view complaint);
  void InRange(std::string_view what, double value, double lowest, double highest);
  void HasText(int id);
  void HasText(SysMessageType id) { HasText(+id); }
  void HasAsset(AssetKind kind, std::string_view path);
  // A text with just the placeholders {0} to {count - 1}.
  void HasTextTaking(int id, int count);
  // A file or a recipe. `name` is what the row says, and a screen puts the other two around it.
  void HasPicture(std::string_view before, std::string_view name, std::string_view after = {});

  // Complaints made in `work` name that place. What it throws, by reading a row that is absent, is one more.
  void At(std::string place, const std::function<void()>& work);

  // The same for every row of a table.
  template <class T>
  void Each(const TableOf<T>& table, const std::function<void(const std::type_identity_t<T>&)>& work) {
    int number = 0;
    for (const Row<T>& row : table.All()) At(PlaceOf(table, ++number, &*row), [&] { work(*row); });
  }

  // No two rows agree in all of these columns.
  template <class T, class... Columns>
  void Unique(const TableOf<T>& table, Columns T::*... columns) {
    std::set<std::tuple<Columns...>> seen;
    Each(table, [&](const T& row) { That(seen.emplace(row.*columns...).second, "repeats an earlier row"); });
  }

  // The rows count 1, 2, 3... in this column, and there is at least one.
  template <class T, class Column>
  void Numbered(const TableOf<T>& table, Column T::*column) {
    That(table.Count() > 0, table.name + " has no rows");
    int64_t expected = 0;
    Each(table, [&](const T& row) { That(int64_t(row.*column) == ++expected, "is not numbered by its place"); });
  }

  // Each row is above the one before it in this column, and there is at least one.
  template <class T, class Column>
  void Rising(const TableOf<T>& table, Column T::*column, std::string_view what) {
    That(table.Count() > 0, table.name + " has no rows");
    const T* before = nullptr;
    Each(table, [&](const T& row) {
      That(!before || row.*column > before->*column, Format("{0} does not rise", what));
      before = &row;
    });
  }

 private:
  static std::string PlaceOf(const Table& table, int number, const void* row);

  std::vector<std::string> places;
  std::vector<std::string> complaints;
};

#define TABLE_CHECK(Name)                                                    \
  static void Check##Name(Checker& check, const TableManager& tables);       \
  static const Checker::Registration Name##Registration(#Name, Check##Name); \
  static void Check##Name(Checker& check, const TableManager& tables)

#define REQUIRE(...) check.That(bool(__VA_ARGS__), "this must hold: " #__VA_ARGS__)
