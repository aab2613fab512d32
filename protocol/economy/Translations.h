// Catalogue records carry a text once for each of eight languages.
#pragma once

#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"

namespace Zez {

// In the order in which the records list them.
struct Translations {
  const Text& kr;
  const Text& en;
  const Text& jp;
  const Text& tw;
  const Text& es;
  const Text& cn;
  const Text& de;
  const Text& fr;
};

// English for a language without a text of its own, Language::Chinese among them. A text that is absent stays absent.
Text PickTranslation(Language language, const Translations& texts);

}  // namespace Zez
