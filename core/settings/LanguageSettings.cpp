/*
 * Holds the current language, chooses it at the start and answers questions about it. Each change
 * goes through Use, which also resets the font, while Save writes the choice to the store. The
 * name tables are read through GetIndex, so they must match LanguageList in order and length.
 */
#include "core/settings/LanguageSettings.h"

#include <algorithm>

#include "core/settings/FontFamily.h"
#include "engine/device/Locale.h"
#include "engine/device/Store.h"
#include "engine/scene/App.h"

using Zez::Language;

namespace LanguageSettings {
namespace {

constexpr char StoreKey[] = "Language";

// In the order of LanguageList.
constexpr std::string_view Names[] = {"Korean", "English", "Japanese", "Thiwan", "Spanish"};
constexpr std::string_view ShortNames[] = {"KR", "EN", "JP", "TW", "ES"};
constexpr const char* LocaleNames[] = {"ko", "en", "ja", "zh_TW", "es"};

PerApp<Language> current{Language::English};

Language SupportedOrEnglish(Language language) {
  return std::ranges::count(LanguageList, language) > 0 ? language : Language::English;
}

Language PhonesLanguage() {
  // Unknown is not in LanguageList, so SupportedOrEnglish turns it into English.
  Language language = Language::Unknown;
  FromText(Locale::Current().LanguageName(), language);
  return language;
}

void Use(Language language) {
  *current = language;
  // This reads the language through Current, so it must come after the assignment.
  FontFamily::ResetFont();
}

}  // namespace

void Initialize() {
  Use(SupportedOrEnglish(PhonesLanguage()));  // Stays if the settings cannot be read.
  const auto stored = Language(Store::Current().GetInt(StoreKey));
  // Nothing has been chosen yet, so the phone's language, already in use, becomes the stored one.
  if (stored == Language::Unknown) {
    Save();
  } else {
    Use(stored);
  }
}

Language Current() { return *current; }

void SetCurrent(Language language) {
  if (language == *current) return;
  Use(language);
  Save();
}

void Save() {
  // Initialize casts this number back to a Language, so the enum's values must keep their meaning
  // between versions.
  Store::Current().SetInt(StoreKey, +*current);
  Store::Current().Save();
}

int GetIndex(Language language) {
  // The search always finds something: Japanese gives 2, and an unlisted language becomes English
  // and gives 1.
  return int(std::ranges::find(LanguageList, SupportedOrEnglish(language)) - LanguageList.begin());
}

std::string GetName(Language language) { return std::string(Names[GetIndex(language)]); }
std::string GetShortName(Language language) { return std::string(ShortNames[GetIndex(language)]); }
bool IsShortName(std::string_view text) { return std::ranges::count(ShortNames, text) > 0; }

NumberStyle Numbers() {
  // A separate Locale is set here, not the one that Locale::Current gives.
  Locale locale;
  locale.Set(LocaleNames[GetIndex(*current)]);
  return locale.Numbers();
}

bool IsKmType() {
  return *current == Language::Japanese || *current == Language::Korean || *current == Language::ChineseTraditional;
}

}  // namespace LanguageSettings
