/*
 * Chooses one of a record's eight texts by language. Translations holds only references, so the
 * texts it was built from must live until the call returns.
 */
#include "protocol/economy/Translations.h"

namespace Zez {

Text PickTranslation(Language language, const Translations& texts) {
  switch (language) {
    case Language::Korean: return texts.kr;
    case Language::Japanese: return texts.jp;
    case Language::ChineseTraditional: return texts.tw;
    case Language::Spanish: return texts.es;
    case Language::ChineseSimplified: return texts.cn;
    case Language::German: return texts.de;
    case Language::French: return texts.fr;
    // Language::English has no case of its own and lands here too.
    default: return texts.en;
  }
}

}  // namespace Zez
