// Turns the sources in content/tables into the files that the client reads.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Bytes.h"
#include "tables/pack/Csv.h"

class Table;

struct PackedFile {
  std::string FileName() const { return path + ".bytes"; }

  std::string path;  // "Data/Table/Batter"
  Bytes contents;
};

// What it refuses is left out and noted, and the rest is packed, so that one run shows every mistake.
class Packer {
 public:
  explicit Packer(std::string key) : key(std::move(key)) {}

  // Every table of the current App's registry, from a folder like content/tables.
  std::vector<PackedFile> PackFolder(const std::string& folder);
  // One table from the text of one source, with the columns of its record.
  Bytes PackText(const Table& table, std::string_view text);

  // Each names its file, line and column.
  std::vector<std::string> refusals;

 private:
  std::vector<Csv> ReadSources(const std::string& folder, const std::string& tableName);
  void RefuseStrangers(const std::string& folder);
  Bytes PackTable(const Table& table, const std::vector<Csv>& sources);

  std::string key;
};
