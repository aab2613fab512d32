/*
 * Reads the CSV sources of each registered table, fills typed records from them through RowReader,
 * writes these as MessagePack and enciphers the result. PackFolder first looks for sources that
 * fit no table, then takes the tables one by one; the message table goes through TextSources
 * instead and gives one file per language. Mistakes from all steps gather in refusals, so a
 * returned file may lack rows that are named there.
 */
#include "tables/pack/Packer.h"

#include <algorithm>
#include <filesystem>

#include "core/FilePathDefines.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "tables/DataLoader.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/pack/RowReader.h"
#include "tables/pack/TextSources.h"

namespace fs = std::filesystem;

namespace {

constexpr char SourceExtension[] = ".csv";

std::vector<fs::path> SortedEntries(const fs::path& folder) {
  // A folder that does not exist sets the error code instead of throwing, and leaves the list
  // empty. A directory is listed in no particular order, so sorting keeps the order of rows the
  // same on each run.
  std::error_code missing;
  std::vector<fs::path> entries(fs::directory_iterator(folder, missing), {});
  std::ranges::sort(entries);
  return entries;
}

}  // namespace

std::vector<PackedFile> Packer::PackFolder(const std::string& folder) {
  RefuseStrangers(folder);
  auto tables = TableManager::Instance();
  std::vector<PackedFile> files;
  for (const auto& table : tables->all) {
    const std::vector<Csv> sources = ReadSources(folder, table->name);
    if (table.get() != &tables->sysMessageTable) {
      files.push_back({table->Path(), PackTable(*table, sources)});
      continue;
    }
    const TextSources texts(sources, refusals);
    for (Zez::Language language : LanguageSettings::LanguageList) {
      const std::string path = FilePathDefines::TABLE_SYSMESSAGE + LanguageSettings::GetShortName(language);
      files.push_back({path, DataLoader::Encipher(texts.Pack(language), key)});
    }
  }
  return files;
}

Bytes Packer::PackText(const Table& table, std::string_view text) {
  return PackTable(table, {Csv::Parse(table.name + SourceExtension, text, refusals)});
}

std::vector<Csv> Packer::ReadSources(const std::string& folder, const std::string& tableName) {
  std::vector<fs::path> paths = SortedEntries(fs::path(folder) / tableName);
  // The main file goes first: if Batter.csv and a file in the folder Batter hold the same key, the
  // row from the folder is the one refused.
  paths.insert(paths.begin(), fs::path(folder) / (tableName + SourceExtension));

  std::vector<Csv> sources;
  for (const fs::path& path : paths) {
    if (path.extension() != SourceExtension) continue;
    std::optional<Bytes> text = Files::Read(path);
    if (text) sources.push_back(Csv::Parse(path.lexically_relative(folder), AsText(*text), refusals));
  }
  // Neither the file nor the folder is needed by itself, only one readable source from either.
  if (sources.empty()) refusals.push_back(Format("{0}{1}: the file is missing", tableName, SourceExtension));
  return sources;
}

// A source under a misspelt name would otherwise be edited without any effect.
void Packer::RefuseStrangers(const std::string& folder) {
  for (const fs::path& path : SortedEntries(folder)) {
    if (path.extension() != SourceExtension && !fs::is_directory(path)) continue;
    auto hasThatName = [&](const auto& table) { return table->name == path.stem(); };
    if (std::ranges::any_of(TableManager::Instance()->all, hasThatName)) continue;
    refusals.push_back(Format("{0}: there is no such table", path.filename().string()));
  }
}

Bytes Packer::PackTable(const Table& table, const std::vector<Csv>& sources) {
  const bool isKeyed = table.IsKeyed();
  // One reader serves all sources, so that a key taken in one is refused in the next.
  RowReader reader(*table.recordType, isKeyed, refusals);
  std::vector<Table::AnyRow> records;
  for (const Csv& source : sources) {
    if (!reader.Begin(source)) continue;
    for (const Csv::Line& line : source.rows) {
      const Table::AnyRow record = table.newRecord();
      if (reader.Read(line, record.Get())) records.push_back(record);
    }
  }

  MessagePack::Writer writer;
  if (isKeyed) {
    // The header states the number of records before the first is written, which is why they are
    // gathered above.
    writer.MapHeader(records.size());
  } else {
    writer.ArrayHeader(records.size());
  }
  for (const auto& record : records) {
    if (isKeyed) writer.Int(reader.KeyOf(record.Get()));
    MessagePack::Write(writer, *table.recordType, record.Get());
  }
  return DataLoader::Encipher(writer.Finish(), key);
}
