// What the game tells its maker about how it is played. The stand-in sends nothing anywhere.
#pragma once

#include <utility>

#include "engine/device/phone/Service.h"

namespace Phone::Reports {

// Noted in their order, as "name=value" after the event's name.
using Parameters = std::vector<std::pair<std::string, std::string>>;

void StartAttribution(const std::string& key, const std::string& applicationId);
void Analytics(const std::string& event, const Parameters& parameters = {});
void Attribution(const std::string& event, const Parameters& parameters = {});
void SetUser(const std::string& userId);
void SetUninstallToken(const std::string& token);
// A line that would go with the next crash report.
void CrashLog(const std::string& line);

}  // namespace Phone::Reports
