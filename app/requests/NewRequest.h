// Makes a request, in the player's language if it has one.
#pragma once

#include "core/settings/LanguageSettings.h"
#include "engine/base/Enum.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

// The fields that Req has decide at compile time how the language is set; a request with none of
// them is left as made.
template <class Req>
Ref<Req> NewRequest() {
  const auto message = New<Req>();
  if constexpr (requires { message->Lang; }) {
    message->Lang = ToText(LanguageSettings::Current());
  } else if constexpr (requires { message->Language.IsAbsent(); }) {
    // Must be tested before the plain Language below, which this kind would match too.
    message->Language = ToText(LanguageSettings::Current());
  } else if constexpr (requires { message->Language; }) {
    message->Language = LanguageSettings::Current();
  }
  return message;
}
