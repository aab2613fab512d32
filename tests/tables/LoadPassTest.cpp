/*
 * Runs whole load passes over enciphered table files, and saves and loads single files with
 * DataLoader. The fixture fetches the packs first, then holds the one TableManager and the key
 * from the settings. Packer or DataLoader::Encipher makes the contents, Assets::Temporary puts
 * them under the name of a table file, and tables->Load() reads them back.
 */
#include <list>

#include "core/settings/LanguageSettings.h"
#include "core/util/XXTea.h"
#include "tables/AllTables.h"
#include "tables/DataLoader.h"
#include "tests/support/GameTest.h"

using testing::ThrowsMessage;

class LoadPassTest : public AppTest {
 protected:
  LoadPassTest() { RetrievePacks(); }

  Ref<TableManager> tables = TableManager::Instance();
  const std::string key = Settings::Get("tableKey");
};

TEST_F(LoadPassTest, TheTextsComeFirstAndTheRestByName) {
  std::vector<std::string> names;
  for (const auto& table : tables->all) {
    names.push_back(table->name);
    EXPECT_EQ(table->Count(), 0);
  }
  EXPECT_EQ(names.size(), 156u);
  EXPECT_EQ(names[0], "SysMessage");
  EXPECT_TRUE(std::is_sorted(names.begin() + 1, names.end()));
  // Before the first load, texts and modifiers answer with nothing and 0 rather than failing.
  EXPECT_EQ(TextOf(SysMessageType::Common_Yes), "");
  EXPECT_EQ(GameModifierHelper::GetFloat(GMType::MatchPlayTime), 0);
}

TEST_F(LoadPassTest, ANewLanguageBringsNewTextsAndLeavesHeldRowsAlone) {
  Packer packer(key);
  // A list never moves the entries it already holds when it grows, and it keeps all of them until
  // the test ends.
  std::list<Assets::Temporary> pack;
  for (const PackedFile& file : packer.PackFolder(Assets::Folder() + "/tables")) {
    pack.emplace_back(file.FileName(), AsText(file.contents));
  }
  EXPECT_THAT(packer.refusals, testing::IsEmpty());

  tables->Load();
  EXPECT_EQ(TextOf(SysMessageType::Common_Yes), "Yes");
  // Taken before the language changes: this row has to outlive the refilling of its table and keep
  // its old text.
  const auto held = tables->sysMessageTable[SysMessageType::Common_Yes];

  LanguageSettings::SetCurrent(Zez::Language::Spanish);
  tables->Load();
  EXPECT_EQ(TextOf(SysMessageType::Common_Yes), "Sí");
  EXPECT_EQ(TextOf(SysMessageType::Common_KXTitle), "Pelandrix");
  EXPECT_EQ(held->Message, "Yes");

  LanguageSettings::SetCurrent(Zez::Language::German);
  tables->sysMessageTable.Load();
  EXPECT_EQ(TextOf(SysMessageType::Common_Yes), "Yes");
}

TEST_F(LoadPassTest, ABadFileStopsThePassAndIsNamed) {
  const Bytes sound = ResourceManager::LoadResource<TextAsset>("Constant")->bytes;
  // The plain contents let the cases below spoil what is inside the cipher too, not just the
  // cipher's own bytes.
  const Bytes payload = DataLoader::Decipher(sound, key);
  Bytes damaged = sound;
  damaged[damaged.size() / 2] ^= 1;
  const std::pair<const char*, Bytes> cases[] = {
      {"damaged", damaged},
      {"truncated", Bytes(sound.begin(), sound.end() - 8)},
      {"empty", {}},
      {"another key", *G::Util::XXTea(std::array{1u, 2u, 3u, 4u}).Encrypt(payload)},
      {"not enciphered", payload},
      {"cut short before enciphering", DataLoader::Encipher(Bytes(payload.begin(), payload.end() - 3), key)},
      {"a map for a list", DataLoader::Encipher({0x80}, key)},
  };
  for (const auto& [what, contents] : cases) {
    SCOPED_TRACE(what);
    Assets::Temporary file("Data/Table/Constant.bytes", AsText(contents));
    // The message has to name the table but must not give the key away.
    EXPECT_THAT([&] { tables->Load(); }, ThrowsMessage<Failure>(AllOf(HasSubstr("Constant"), Not(HasSubstr(key)))));
    EXPECT_GT(tables->sysMessageTable.Count(), 0);
    EXPECT_EQ(tables->constantTable.Count(), 0);
    // This table comes after Constant by name, so a pass that stopped there has not filled it. The
    // texts come before and are loaded.
    EXPECT_EQ(tables->pitcherSignatureBallEffectTable.Count(), 0);
  }
}

TEST_F(LoadPassTest, AMissingFileIsNamed) {
  // Without the main pack the very first file of the pass is already missing.
  ResourceManager::Instance()->aabBundles.Set(ResourceManager::MainPack, nullptr);
  EXPECT_THAT([&] { tables->Load(); }, ThrowsMessage<Failure>(HasSubstr("SysMessage_EN")));
}

TEST_F(LoadPassTest, AFileCanBeSavedWithOrWithoutAKey) {
  ScratchFolder folder;
  const std::string path = folder.path + "/new/Numbers.bytes";
  for (const std::string& used : {key, std::string()}) {
    DataLoader::Save(path, List<int32_t>{1, 2}, used);
    EXPECT_THAT(DataLoader::Load<List<int32_t>>(path, used).ToVector(), testing::ElementsAre(1, 2));
  }
  // The round without a key came last and left a plain file: 0x92 opens a list of two, and the
  // numbers follow.
  EXPECT_EQ(Files::Read(path), (Bytes{0x92, 1, 2}));
  EXPECT_THROW(DataLoader::Load<List<int32_t>>(path, "no key"), Failure);
}
