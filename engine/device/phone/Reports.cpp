/*
 * Turns each report into an entry of the shared record and does nothing else, so tests can read
 * back what was reported through Asked.
 */
#include "engine/device/phone/Reports.h"

namespace Phone::Reports {
namespace {

// The event "win" with level 3 becomes {"win", "level=3"}. Parameters keep their order, and
// repeated names are all kept.
Details Describe(const std::string& event, const Parameters& parameters) {
  Details details = {event};
  for (const auto& [name, value] : parameters) details.push_back(name + "=" + value);
  return details;
}

}  // namespace

void StartAttribution(const std::string& key, const std::string& applicationId) {
  // Leaves `key` out, since whatever is noted can be read back as plain text.
  Note("Reports.StartAttribution", {applicationId});
}

void Analytics(const std::string& event, const Parameters& parameters) {
  Note("Reports.Analytics", Describe(event, parameters));
}

void Attribution(const std::string& event, const Parameters& parameters) {
  Note("Reports.Attribution", Describe(event, parameters));
}

void SetUser(const std::string& userId) { Note("Reports.SetUser", {userId}); }
// Notes that a token was set, but not the token.
void SetUninstallToken(const std::string& token) { Note("Reports.SetUninstallToken"); }
void CrashLog(const std::string& line) { Note("Reports.CrashLog", {line}); }

}  // namespace Phone::Reports
