/*
 * Creates the tables listed in Registry.inc, loads them in that order and finds them by name. The
 * list of owners must be initialised before the reference fields, whose initialisers add to it.
 */
#include "tables/TableManager.h"

#include "engine/base/Format.h"
#include "engine/base/Type.h"
#include "tables/AllTables.h"

template class BaseSingleton<TableManager>;

namespace {

template <class Wrapper>
Wrapper& Add(std::vector<std::unique_ptr<Table>>& all, const char* name) {
  // The vector owns the table by pointer, so the returned reference stays valid when the vector
  // grows.
  Table& table = *all.emplace_back(new Wrapper);
  table.Describe<typename Wrapper::Record>(name);
  return static_cast<Wrapper&>(table);
}

}  // namespace

// clang-format off
TableManager::TableManager() : all()
#define TABLE(Name, field) , field(Add<Name##Table>(all, #Name))
#include "tables/Registry.inc"
{}
// clang-format on

void TableManager::Load() {
  for (const auto& table : all) table->Load();
}

Table& TableManager::Named(std::string_view name) const {
  for (const auto& table : all) {
    if (table->name == name) return *table;
  }
  Fail(Format("There is no table {0}", name));
}
