#include <filesystem>

#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Locale.h"
#include "engine/device/Store.h"
#include "tests/support/AppTest.h"

namespace {

// One phone, on which the game is started again and again: with a folder, or in memory.
class Installed : public testing::TestWithParam<bool> {
 protected:
  void Run(const std::function<void()>& play) {
    App app({.dataFolder = GetParam() ? folder.path + "/data" : ""});
    App::Enter in(app);
    LocalFiles::Current().memory = memory;
    play();
  }

  ScratchFolder folder;
  std::shared_ptr<LocalFiles::Memory> memory = std::make_shared<LocalFiles::Memory>();
};

INSTANTIATE_TEST_SUITE_P(OnDiskAndInMemory, Installed, testing::Bool());

TEST_P(Installed, SettingsOfAnyShapeOutlastQuitting) {
  const std::string odd("a\tb\n%0A\0\r é", 12);
  Run([&] {
    Store::Current().SetText("", "");
    Store::Current().SetText(odd, odd);
    Store::Current().SetInt("low", INT32_MIN);
    Store::Current().SetText("kind", "7");
    Store::Current().SetInt("gone", 1);
    Store::Current().Delete("gone");
  });
  Run([&] {
    Store& store = Store::Current();
    EXPECT_EQ(store.GetText("", "absent"), "");
    EXPECT_EQ(store.GetText(odd), odd);
    EXPECT_EQ(store.GetInt("low"), INT32_MIN);
    EXPECT_EQ(store.GetInt("kind", -1), -1);
    EXPECT_FALSE(store.HasKey("gone"));
  });
}

TEST_P(Installed, OnlySavingAndPausingGuardAgainstACrash) {
  auto saved = [&] {
    int level = 0;
    Run([&] { level = Store::Current().GetInt("level"); });
    return level;
  };
  Run([&] {
    Store::Current().SetInt("level", 1);
    EXPECT_EQ(saved(), 0);
    Store::Current().Save();
    EXPECT_EQ(saved(), 1);
    Store::Current().SetInt("level", 2);
    App::Current().SetPaused(true);
    EXPECT_EQ(saved(), 2);
  });
}

TEST_P(Installed, ClearingTheSettingsLeavesTheDeviceId) {
  std::string id;
  Run([&] {
    id = Device::Current().Id();
    Store::Current().SetInt("a", 1);
    Store::Current().Save();
    Store::Current().DeleteAll();
  });
  Run([&] {
    EXPECT_FALSE(Store::Current().HasKey("a"));
    EXPECT_EQ(Device::Current().Id(), id);
    LocalFiles::Current().Delete("device-id");
    EXPECT_NE(Device::Current().Id(), id);
  });
}

TEST_P(Installed, ADamagedLineCostsOnlyItsOwnKey) {
  Run([] {
    LocalFiles::Current().Write("settings.txt", AsBytes("int\ta\tx\nrubbish\nint\tb\t2\n"));
    EXPECT_FALSE(Store::Current().HasKey("a"));
    EXPECT_EQ(Store::Current().GetInt("b"), 2);
  });
}

TEST_P(Installed, TheCopyStandsInForDamagedSettingsOnce) {
  Run([] {
    Store::Current().SetInt("a", 1);
    Store::Current().SetInt("b", 22);
  });
  for (std::string_view left : {"", "int\ta\t1\n", "int\ta\t1\nint\tb\t2", "int\ta\t1\nint?b\t22\n"}) {
    Run([&] { LocalFiles::Current().Write("settings.txt", AsBytes(left)); });
    for (DataLoss told : {DataLoss::Recent, DataLoss::None}) {
      Run([&] {
        EXPECT_EQ(Store::Current().GetInt("b"), 22) << left;
        EXPECT_EQ(LocalFiles::Current().TakeLoss(), told) << left;
      });
    }
  }
}

TEST_P(Installed, LosingTheCopyTooIsTold) {
  for (const char* left : {"", "\xff\x07 rubbish"}) {
    Run([&] {
      for (const char* name : {"settings.txt", "settings.copy"}) LocalFiles::Current().Write(name, AsBytes(left));
    });
    Run([&] {
      EXPECT_FALSE(Store::Current().HasKey("a"));
      EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::All) << left;
      Store::Current().SetInt("a", 1);
      Store::Current().Save();
      Store::Current().DeleteAll();
    });
    Run([&] {
      EXPECT_FALSE(Store::Current().HasKey("a"));
      EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::None) << "cleared on purpose";
    });
  }
}

TEST_P(Installed, FilesStayInTheirFolder) {
  Run([] {
    LocalFiles& files = LocalFiles::Current();
    files.Write("packs/./a", AsBytes("abc"));
    EXPECT_EQ(files.Read("packs/a"), ToBytes("abc"));
    EXPECT_EQ(files.SizeOf("packs/a"), 3);
    EXPECT_FALSE(files.Exists("packs"));
    files.Delete("packs/a");
    files.Delete("never");
    EXPECT_FALSE(files.Read("packs/a"));
    for (const char* name : {"", "../a", "/outside", "packs/../../a"}) {
      EXPECT_THROW(files.Write(name, {}), Failure) << name;
      EXPECT_THROW(files.Read(name), Failure) << name;
      EXPECT_THROW(files.Delete(name), Failure) << name;
    }
  });
}

TEST(Store, AFailedSaveIsLoggedAndTriedAgain) {
  ScratchFolder folder;
  std::string data = folder.path + "/data";
  Files::Write(data, {});  // A file where the folder should be.
  App app({.dataFolder = data});
  App::Enter in(app);
  Store::Current().SetInt("a", 1);
  ExpectError("Cannot write");
  Store::Current().Save();
  std::filesystem::remove(data);
  Store::Current().Save();
  EXPECT_TRUE(LocalFiles::Current().Exists("settings.txt"));
}

// They are another user's, say, or on a disk that fails now and then.
TEST(Store, SettingsThatCannotBeReadAreNeverWrittenOver) {
  ScratchFolder folder;
  const std::string settings = folder.path + "/settings.txt", copy = folder.path + "/settings.copy";
  std::filesystem::create_symlink(settings, settings);
  App app({.dataFolder = folder.path});
  App::Enter in(app);
  EXPECT_THAT([] { Store::Current().SetInt("a", 2); }, testing::ThrowsMessage<Failure>(HasSubstr(settings)));
  EXPECT_TRUE(std::filesystem::is_symlink(settings));

  Files::Write(copy, AsBytes("int\ta\t1\n"));
  EXPECT_EQ(Store::Current().GetInt("a"), 1);
  Store::Current().Save();
  EXPECT_TRUE(std::filesystem::is_symlink(folder.path + "/settings.damaged"));
}

TEST(Locale, NamesTheLanguageOfAnySpelling) {
  const std::pair<const char*, const char*> cases[] = {
      {"ko_KR.UTF-8", "Korean"},      {"zh-Hant-TW", "ChineseTraditional"},
      {"zh_CN", "ChineseSimplified"}, {"es_ES@euro", "Spanish"},
      {"C.UTF-8", "English"},         {"", "English"},
      {"fi_FI", "Unknown"},
  };
  for (auto [name, language] : cases) {
    Locale locale;
    locale.Set(name);
    EXPECT_EQ(locale.LanguageName(), language) << name;
  }
}

}  // namespace
