// What the SDK needs to know of this game, from the shipped settings.
#pragma once

#include <string>

#include "core/settings/Settings.h"

namespace Vastel::ProjectSettings {

// Stands for the account id on a phone that has none, and asks the server for a new account.
inline std::string accountIdToCreate() { return Settings::Get("accountIdToCreate"); }
inline std::string webClientOAuth2ClientId() { return Settings::Get("webClientOAuth2ClientId"); }
inline std::string urlScheme() { return Settings::Get("urlScheme"); }  // with its "://"
inline std::string ZendeskHelpAPPageID() { return Settings::Get("ZendeskHelpAPPageID"); }

}  // namespace Vastel::ProjectSettings
