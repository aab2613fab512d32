#include "tests/support/GameTest.h"

void RetrievePacks() {
  for (const char* name : {ResourceManager::MainPack, ResourceManager::ScenePack}) {
    ResourceManager::Instance()->aabBundles.Set(name, New<AssetBundle>(AssetBundle{name}));
  }
}

void LoadShippedTables() {
  RetrievePacks();
  TableManager::Instance()->Load();
  Common::Init();
}

GameTest::GameTest() { LoadShippedTables(); }

void GameTest::GivenTable(std::string_view name, std::string_view source) {
  Table& table = Tables().Named(name);
  Packer packer(Settings::Get("tableKey"));
  table.LoadFrom(packer.PackText(table, source));
  EXPECT_THAT(packer.refusals, testing::IsEmpty());
}
