// Fills the records of one table from the lines of its sources.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "tables/pack/Csv.h"

class RowReader {
 public:
  // The key of a keyed table is its first column.
  RowReader(const Type& record, bool isKeyed, std::vector<std::string>& refusals)
      : record(record), isKeyed(isKeyed), refusals(refusals) {}

  // Each gives false when it has refused something. Read takes the lines of the source that was begun last.
  bool Begin(const Csv& source);
  bool Read(const Csv::Line& line, void* row);

  int64_t KeyOf(const void* row) const;

 private:
  struct Column {
    const Field* field = nullptr;  // null for remarks
    const EnumNames* vocabulary = nullptr;
  };

  Column ColumnFor(const std::string& heading) const;
  static void Fill(const Column& column, const std::string& cell, void* row);
  bool ClaimKey(const Csv::Line& line, const void* row);
  void Refuse(const Csv::Line& line, std::string_view column, std::string_view why);

  const Type& record;
  const bool isKeyed;
  std::vector<std::string>& refusals;

  const Csv* source = nullptr;
  std::vector<Column> columns;
  std::map<int64_t, std::string> placeOfKey;
};
