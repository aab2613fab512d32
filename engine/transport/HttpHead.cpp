/*
 * Reads a request's head strictly and writes a whole answer as text. Parse gives either a refusal,
 * decided by the first fault it meets, or a request with the number of body bytes that have yet to
 * follow it.
 */
#include "engine/transport/HttpHead.h"

#include <charconv>

#include "engine/base/Strings.h"

namespace {

// The whole text must be digits: "12" gives 12, while "+12", "12x" and a number beyond 64 bits
// give nothing.
std::optional<uint64_t> DeclaredLength(std::string_view text) {
  uint64_t length = 0;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), length);
  return error == std::errc() && end == text.end() ? std::optional(length) : std::nullopt;
}

}  // namespace

HttpHead HttpHead::Parse(std::string_view text) {
  const std::vector<std::string> lines = Split(Replace(text, "\r\n", "\n"), '\n', EmptyPieces::Drop);
  const std::vector<std::string> words = Split(lines.empty() ? "" : lines[0], ' ');
  if (words.size() != 3 || !words[1].starts_with('/') || !words[2].starts_with("HTTP/1.")) return {400};
  if (words[0] != "GET" && words[0] != "POST") return {405};

  HttpHead head{.request = {.method = words[0], .url = words[1], .sizeLimit = SIZE_MAX}};
  std::optional<uint64_t> length;
  for (std::string_view line : std::span(lines).subspan(1)) {
    const size_t colon = line.find(':');
    // This also refuses a continued line, as that begins with a space or tab.
    if (colon == line.npos || line.find_first_of(" \t") < colon) return {400};
    const std::string name = ToLower(line.substr(0, colon)), value(Trim(line.substr(colon + 1)));
    if (name == "transfer-encoding") return {411};
    if (name == "content-encoding") return {415};
    // A second Content-Length is refused even if it repeats the first, so the body's end is never
    // in doubt.
    if (name == "content-length" && (length || !(length = DeclaredLength(value)))) return {400};
    head.request.headers.lines.emplace_back(line.substr(0, colon), value);
  }
  // With no length declared the comparison is false, and the request passes with a body of 0
  // bytes.
  if (length > LongestBody) return {413};
  head.bodySize = length.value_or(0);
  return head;
}

std::string HttpHead::Write(const HttpResponse& response) {
  std::string text = "HTTP/1.1 " + std::to_string(response.status) + " \r\nConnection: close\r\n";
  for (const auto& [name, value] : response.headers.lines) {
    // A line break inside a header would begin a line of its own, so such a header is left out.
    if ((name + value).find_first_of("\r\n") == std::string::npos) text += name + ": " + value + "\r\n";
  }
  if (response.headers.Get("Content-Type").empty()) text += "Content-Type: application/octet-stream\r\n";
  if (response.lengthDeclared) text += "Content-Length: " + std::to_string(response.body.size()) + "\r\n";
  return text.append("\r\n").append(AsText(response.body));
}
