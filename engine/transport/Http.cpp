/*
 * Looks up headers, builds requests and puts the outcome of an exchange into words for a log.
 */
#include "engine/transport/Http.h"

#include "engine/base/Strings.h"

std::string HttpHeaders::Get(std::string_view name) const {
  // The first line that matches wins, so the later values of a repeated header are not returned.
  for (const auto& [written, value] : lines) {
    if (EqualsIgnoringCase(written, name)) return value;
  }
  return {};
}

HttpRequest HttpRequest::Get(std::string url) { return {.url = std::move(url)}; }

HttpRequest HttpRequest::Post(std::string url, std::string contentType, Bytes body) {
  HttpRequest request = {.method = "POST", .url = std::move(url), .body = std::move(body)};
  request.headers.lines.emplace_back("Content-Type", std::move(contentType));
  return request;
}

std::string HttpResult::Error() const {
  if (Succeeded()) return {};
  // Status 404 gives "HTTP status 404"; the detail plays no part here.
  if (outcome == HttpOutcome::Answered) return "HTTP status " + std::to_string(response.status);
  return detail.empty() ? ToText(outcome) : ToText(outcome) + ": " + detail;
}
