#include "engine/device/Locale.h"

#include <chrono>
#include <cstdlib>
#include <ctime>

#include "engine/base/Strings.h"
#include "engine/scene/App.h"

namespace {

struct Culture {
  std::string_view language, threeLetters, name, date;
  std::string_view time = "HH:mm";
  std::string_view thousands = ",", point = ".";
};

constexpr Culture Cultures[] = {
    {"ar", "ara", "Arabic", "dd/MM/yyyy"},
    {"de", "deu", "German", "dd.MM.yyyy", "HH:mm", ".", ","},
    {"en", "eng", "English", "M/d/yyyy", "h:mm tt"},
    // As in Latin America.
    {"es", "spa", "Spanish", "dd/MM/yyyy"},
    {"fr", "fra", "French", "dd/MM/yyyy", "HH:mm", " ", ","},
    {"id", "ind", "Indonesian", "dd/MM/yyyy", "HH:mm", ".", ","},
    {"it", "ita", "Italian", "dd/MM/yyyy", "HH:mm", ".", ","},
    {"ja", "jpn", "Japanese", "yyyy/MM/dd"},
    {"ko", "kor", "Korean", "yyyy-MM-dd"},
    {"nl", "nld", "Dutch", "d-M-yyyy", "HH:mm", ".", ","},
    {"pt", "por", "Portuguese", "dd/MM/yyyy", "HH:mm", ".", ","},
    {"ru", "rus", "Russian", "dd.MM.yyyy", "HH:mm", " ", ","},
    {"th", "tha", "Thai", "d/M/yyyy"},
    {"tr", "tur", "Turkish", "d.MM.yyyy", "HH:mm", ".", ","},
    {"vi", "vie", "Vietnamese", "dd/MM/yyyy", "HH:mm", ".", ","},
    {"zh", "zho", "Chinese", "yyyy/M/d"},
};
constexpr Culture UnknownCulture = {"", "und", "Unknown", "yyyy-MM-dd"};

const Culture& CultureOf(std::string_view language) {
  auto found = std::ranges::find(Cultures, language, &Culture::language);
  return found == std::end(Cultures) ? UnknownCulture : *found;
}

std::string_view MachineLocale() {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (value && *value) return value;
  }
  return "C";
}

}  // namespace

Locale& Locale::Current() { return App::Current().Get<Locale>(); }

void Locale::Set(std::string_view name) {
  std::vector<std::string> parts = Split(Replace(name.substr(0, name.find_first_of(".@")), "-", "_"), '_');
  if (parts[0].size() != 2 && parts[0].size() != 3) parts = {"en", "US"};
  language = ToLower(parts[0]);
  region = parts.size() > 1 ? ToUpper(parts.back()) : "";
}

void Locale::ReadFromMachine() {
  Set(MachineLocale());
  ReadTime();
}

void Locale::ReadTime() {
  auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  Clock& clock = Clock::Current();
  clock.utc = DateTime::FromUnixMilliseconds(std::chrono::duration_cast<std::chrono::milliseconds>(sinceEpoch).count());
  std::time_t now = clock.utc.UnixSeconds();
  std::tm local{};
  tzset();
  if (localtime_r(&now, &local)) clock.localOffset = TimeSpan::FromSeconds(local.tm_gmtoff);
}

std::string Locale::LanguageName() const {
  if (language != "zh") return std::string(CultureOf(language).name);
  return region == "TW" || region == "HK" || region == "MO" ? "ChineseTraditional" : "ChineseSimplified";
}

std::string Locale::ThreeLetterLanguage() const { return std::string(CultureOf(language).threeLetters); }
std::string Locale::ShortDate(DateTime time) const { return ToText(time, CultureOf(language).date); }
std::string Locale::ShortTime(DateTime time) const { return ToText(time, CultureOf(language).time); }

NumberStyle Locale::Numbers() const {
  const Culture& culture = CultureOf(language);
  return {std::string(culture.thousands), std::string(culture.point)};
}
