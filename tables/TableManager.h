// Holds every table of Registry.inc. To read one, include its family's header too:
//
//   Tables().pitcherSignatureBallEffectTable.GetRateValue(rarity, level)
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/Singleton.h"
#include "tables/Table.h"

namespace QuintaroTable {
#define TABLE(Name, field)
#define PLAIN_LIST(Name, field) struct Name;
#define PLAIN_KEYED(Name, field, Key) struct Name;
#include "tables/Registry.inc"
}  // namespace QuintaroTable

#define TABLE(Name, field) class Name##Table;
#define PLAIN_LIST(Name, field) using Name##Table = ListDataBase<QuintaroTable::Name>;
#define PLAIN_KEYED(Name, field, Key) using Name##Table = DictionaryDataBase<QuintaroTable::Name, Key>;
#include "tables/Registry.inc"

class TableManager : public BaseSingleton<TableManager> {
 public:
  TableManager();

  // Reads all tables in order, the texts in the current language. It throws at the first that fails, and names it;
  // those before it are new then, the others as they were.
  void Load();

  // Throws for a name that no table has.
  Table& Named(std::string_view name) const;

  // In load order.
  std::vector<std::unique_ptr<Table>> all;

#define TABLE(Name, field) Name##Table& field;
#include "tables/Registry.inc"
};
extern template class BaseSingleton<TableManager>;

inline TableManager& Tables() { return *TableManager::Instance(); }
