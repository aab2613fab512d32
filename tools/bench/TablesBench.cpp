// The title's load pass: all tables and the texts of one language.
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "tables/DataLoader.h"
#include "tables/TableManager.h"
#include "tools/bench/Bench.h"

void Measure() {
  App app;
  App::Enter current(app);
  ResourceManager::Instance()->aabBundles.Set(ResourceManager::MainPack,
                                              New<AssetBundle>(AssetBundle{ResourceManager::MainPack}));
  Ref<TableManager> tables = TableManager::Instance();
  std::vector<Ref<TextAsset>> files;
  for (const auto& table : tables->all) files.push_back(ResourceManager::LoadResource<TextAsset>(table->Path()));
  // As the first App of a process reads them. Later ones share what it has read.
  auto readAll = [&] {
    for (size_t i = 0; i < files.size(); ++i) tables->all[i]->LoadFrom(files[i]->bytes);
  };
  PrintFigure("tables.load.ms", 1000 * SecondsPerCall(readAll));

  const std::string key = Settings::Get("tableKey");
  auto decipherAll = [&] {
    for (const Ref<TextAsset>& file : files) DataLoader::Decipher(file->bytes, key);
  };
  PrintFigure("tables.decipher.ms", 1000 * SecondsPerCall(decipherAll));
}
