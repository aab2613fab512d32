// The language and region that the phone is set to. Its time zone is Clock::localOffset.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Format.h"
#include "engine/base/Time.h"

class Locale {
 public:
  static Locale& Current();

  // From a name such as "ko_KR.UTF-8" or "zh-TW". One that names no language ("C") is American English.
  void Set(std::string_view name);
  // For the real program: the machine's locale, and its time.
  void ReadFromMachine();
  // The machine's time and time zone, for the App's clock.
  static void ReadTime();

  // In English, as one word: "Korean", "ChineseTraditional"; "Unknown" for a rare one.
  std::string LanguageName() const;
  std::string ThreeLetterLanguage() const;  // ISO 639-2
  std::string ShortDate(DateTime time) const;
  std::string ShortTime(DateTime time) const;
  NumberStyle Numbers() const;

  std::string language = "en";  // ISO 639-1
  std::string region = "US";    // ISO 3166; may be empty.
};
