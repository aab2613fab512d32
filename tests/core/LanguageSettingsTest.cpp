/*
 * Checks how the language is chosen, stored and matched with a font. Initialize takes a stored
 * number first and otherwise maps the phone's locale, while SetCurrent stores a change and
 * switches the default font. The last test ties the language to its message table and looks for
 * letters that the font cannot draw.
 */
#include <set>

#include "core/settings/FontFamily.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Unicode.h"
#include "engine/device/Locale.h"
#include "engine/device/Store.h"
#include "engine/paint/Font.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tests/support/GameTest.h"

using Zez::Language;

using LanguageSettingsTest = GameTest;

TEST_F(LanguageSettingsTest, TheFirstStartFollowsThePhone) {
  const std::pair<const char*, Language> cases[] = {
      {"ko_KR", Language::Korean},  {"zh_TW", Language::ChineseTraditional},
      {"es_MX", Language::Spanish}, {"ja_JP", Language::Japanese},
      {"zh_CN", Language::English}, {"fr_FR", Language::English}};
  for (auto [phone, language] : cases) {
    // Zero counts as nothing stored. Without this reset, the language saved by the previous case
    // would win over the locale.
    Store::Current().SetInt("Language", 0);
    Locale::Current().Set(phone);
    LanguageSettings::Initialize();
    EXPECT_EQ(LanguageSettings::Current(), language) << phone;
    EXPECT_EQ(Store::Current().GetInt("Language"), +language) << phone;
  }
}

TEST_F(LanguageSettingsTest, AStoredLanguageBeatsThePhoneEvenIfTheGameLacksIt) {
  Locale::Current().Set("ja_JP");
  Store::Current().SetInt("Language", +Language::German);
  LanguageSettings::Initialize();
  // The stored choice is kept as it is; only the short name falls back to English.
  EXPECT_EQ(LanguageSettings::Current(), Language::German);
  EXPECT_EQ(LanguageSettings::GetShortName(), "EN");
  EXPECT_FALSE(LanguageSettings::IsKmType());
}

TEST_F(LanguageSettingsTest, OnlyAChangeIsStored) {
  // English is already current, so nothing is written.
  LanguageSettings::SetCurrent(Language::English);
  EXPECT_FALSE(Store::Current().HasKey("Language"));
  LanguageSettings::SetCurrent(Language::Japanese);
  // The number is what lies in the store, so renumbering the enum would change the language of
  // existing players.
  EXPECT_EQ(Store::Current().GetInt("Language"), 22);
  EXPECT_EQ(FontFamily::LoadFonts(FontFamily::FontType::Sub).name, "JP");
  EXPECT_EQ(*Label::defaultFace, "JP");
  EXPECT_TRUE(LanguageSettings::IsKmType());
}

TEST_F(LanguageSettingsTest, EachLanguagesFontHasAllOfItsLetters) {
  for (Language language : LanguageSettings::LanguageList) {
    LanguageSettings::SetCurrent(language);
    // Messages belong to a language, so the table is loaded again after each switch.
    Tables().sysMessageTable.Load();
    std::set<char32_t> letters;
    for (const auto& row : Tables().sysMessageTable.All()) {
      // Next moves at past one whole code point, so the loop has no step of its own. Characters up
      // to '~' are left out of the check.
      for (size_t at = 0; at < row->Message.size();) {
        if (char32_t letter = Unicode::Next(row->Message, at); letter > '~') letters.insert(letter);
      }
    }
    const Font& font = FontFamily::LoadFonts(FontFamily::FontType::Main);
    // Gathers the missing letters, so that one failure names them all for that language.
    std::string missing;
    for (char32_t letter : letters) {
      if (!font.Has(letter)) Unicode::Append(missing, letter);
    }
    EXPECT_EQ(missing, "") << ToText(language);
  }
}
