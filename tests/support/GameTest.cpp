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

// Days begin at midnight UTC, so that a test names one by its date.
GameTest::GameTest() {
  app.clock.localOffset = TimeSpan::FromHours(4);
  LoadShippedTables();
}

void GameTest::GivenTable(std::string_view name, std::string_view source) {
  Table& table = Tables().Named(name);
  Packer packer(Settings::Get("tableKey"));
  table.LoadFrom(packer.PackText(table, source));
  EXPECT_THAT(packer.refusals, testing::IsEmpty());
}
