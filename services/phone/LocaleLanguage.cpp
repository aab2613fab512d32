/*
 * Gets the language code from the native module, cuts it to the wanted length, gives Chinese a
 * region and falls back to English.
 */
#include "services/phone/LocaleLanguage.h"

#include "engine/device/Locale.h"
#include "net/native/NativeModule.h"

namespace Vastel::LocaleLanguage {
namespace {

std::string AskModule(int chars) {
  // An exception here counts as no answer.
  try {
    return NativeModule::Call(NativeModule::NetworkInfo, "NativeGetISO639Code", {chars}).As<std::string>();
  } catch (const std::exception&) {
    return {};
  }
}

}  // namespace

std::string GetISO639Code(int chars) {
  std::string code = AskModule(chars);
  if (code.starts_with("zh")) {
    // Asked for three letters, "zho" becomes "zho-CN" or "zho-TW", but a plain "zh" keeps its two.
    std::string chinese = chars == 3 && code.starts_with("zho") ? "zho" : "zh";
    return chinese + (Locale::Current().LanguageName() == "ChineseSimplified" ? "-CN" : "-TW");
  }
  if (code.empty() || code.size() < static_cast<size_t>(chars)) return chars == 3 ? "eng" : "en";
  return code.substr(0, chars);
}

}  // namespace Vastel::LocaleLanguage
