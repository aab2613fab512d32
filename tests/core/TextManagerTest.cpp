/*
 * Checks which language the text manager takes, how it reads its encrypted table and what remains
 * after a bad one, and then the packer that refuses faulty source tables. Tables made here are a
 * count followed by records, each a length and its text, with both numbers in two bytes, high byte
 * first. A tag is simply the position of its record.
 */
#include "core/settings/LanguageSettings.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "core/util/XXTea.h"
#include "engine/base/Files.h"
#include "engine/device/Locale.h"
#include "tables/pack/SdkTexts.h"
#include "tests/support/AppTest.h"

using namespace Vastel::TextManager;
using namespace std::string_literals;

namespace {

using TextManagerTest = AppTest;

// The table is encrypted with the key from the settings because Initialize decrypts what it is
// given. No language is named, so the current one stays.
void Load(const std::string& plain) {
  Initialize({}, New<TextAsset>(TextAsset{*G::Util::XXTea(Settings::Get(KeySetting)).Encrypt(AsBytes(plain))}));
}

// The language comes from the phone's locale before any table is there, while texts need a load.
TEST_F(TextManagerTest, BeforeTheFirstLoadItKnowsOnlyThePhonesLanguage) {
  Locale::Current().Set("ko_KR");
  EXPECT_EQ(GetLanguageSetting(), "Korean");
  EXPECT_EQ(GetString(StringTag::Okay), "Unknown Text");

  SetLanguageSetting("Korean");
  EXPECT_EQ(GetString(StringTag::Okay), "확인");
}

TEST_F(TextManagerTest, EveryLanguageOfTheGameHasItsOwnTable) {
  std::set<std::string> questions;
  for (Zez::Language language : LanguageSettings::LanguageList) {
    SetLanguageSetting(ToText(language));
    questions.insert(GetString(StringTag::QuitConfirm));
    EXPECT_THAT(GetString(StringTag::ParentalConsentVerifyDesc), HasSubstr("{0}"));
  }
  // A set drops equal texts, so two languages sharing one table would make it too small.
  EXPECT_EQ(questions.size(), LanguageSettings::LanguageList.size());
}

TEST_F(TextManagerTest, AnotherLanguageReadsEnglishAndKeepsItsName) {
  Initialize("German");
  EXPECT_EQ(GetString(StringTag::Cancel), "Cancel");
  EXPECT_EQ(GetLanguageSetting(), "German");
}

TEST_F(TextManagerTest, OnlyAnotherNameReloads) {
  Load("\0\1\0\4Mine"s);
  SetLanguageSetting("English");
  EXPECT_EQ(GetString(StringTag::Cancel), "Mine");
  // Names are compared with their case, so this counts as another language and replaces the loaded
  // table.
  SetLanguageSetting("english");
  EXPECT_EQ(GetString(StringTag::Cancel), "Cancel");
}

TEST_F(TextManagerTest, ReadsRecordsByPosition) {
  // The length bytes 1 and 2 mean 1 * 256 + 2 = 258. The byte FF is not valid UTF-8 and becomes
  // the replacement character. The fourth record lies beyond the count of 3 and is not read.
  Load("\0\3"s + "\0\0"s + "\1\2"s + std::string(258, 'x') + "\0\2y\xFF"s + "\0\5extra"s);
  EXPECT_EQ(GetString(StringTag(0)), "");
  EXPECT_EQ(GetString(StringTag(1)), std::string(258, 'x'));
  EXPECT_EQ(GetString(StringTag(2)), "y\uFFFD");
  EXPECT_EQ(GetString(StringTag(3)), "Unknown Text");
  EXPECT_EQ(GetString(StringTag(-1)), "Unknown Text");
}

TEST_F(TextManagerTest, ADamagedTableFailsAndLeavesWhatCanBeUsed) {
  // The second record claims 65535 bytes but only three follow. The first was complete and stays
  // usable.
  EXPECT_THROW(Load("\0\2\0\3one\xFF\xFFtwo"s), Failure);
  EXPECT_EQ(GetString(StringTag(0)), "one");
  EXPECT_EQ(GetString(StringTag(1)), "Unknown Text");

  // These bytes cannot be decrypted, and the failure leaves the earlier table in place.
  EXPECT_THROW(Initialize({}, New<TextAsset>(TextAsset{Bytes(16, 7)})), Failure);
  EXPECT_EQ(GetString(StringTag(0)), "one");
}

TEST_F(TextManagerTest, ThePackerNamesWhatIsMissingOrMisspelt) {
  ScratchFolder folder;
  Files::Write(folder.path + "/SdkTexts.csv",
               AsBytes("Id:StringTag,English,Korean\nOkey,OK,\nOverYearsOld,{0},?\nDataInUse,{0},{0:n0\n"));
  std::vector<std::string> refusals;
  PackSdkTexts(folder.path, refusals);
  for (const char* part : {"SdkTexts.csv:2", "Okay is missing", "SdkTexts.csv:3, Korean: its placeholders",
                           "SdkTexts.csv:4, Korean: its placeholders"}) {
    EXPECT_THAT(refusals, Contains(HasSubstr(part)));
  }
}

}  // namespace
