// What travels in an HTTP exchange, and how one ends.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"
#include "engine/base/Time.h"

struct HttpHeaders {
  // Empty when missing. Case does not count.
  std::string Get(std::string_view name) const;

  std::vector<std::pair<std::string, std::string>> lines;
};

struct HttpRequest {
  static HttpRequest Get(std::string url);
  static HttpRequest Post(std::string url, std::string contentType, Bytes body);

  std::string method = "GET";  // Or "POST".
  std::string url;             // A server sees only path and query: "/Gate?x=1".
  HttpHeaders headers;
  Bytes body;
  TimeSpan timeLimit = {30 * TimeSpan::TicksPerSecond};  // For the whole exchange, on the App's real-time clock.
  size_t sizeLimit = 16 << 20;                           // For the answer's body.
  std::string sender;  // For a server: the caller's address. In memory, whatever the caller says.
};

struct HttpResponse {
  int status = 200;
  Bytes body;
  HttpHeaders headers;
  bool lengthDeclared = true;  // If so, the body has that length.
};

ENUM(HttpOutcome, int8_t,
     Answered,   // With whatever status.
     Cancelled,  // By Abort.
     TimedOut, TooLarge,
     CutShort,   // The connection broke inside the answer.
     Untrusted,  // The server's certificate is expired, self-signed or another's.
     Failed)     // No such address, nobody there.

struct HttpResult {
  bool Succeeded() const { return outcome == HttpOutcome::Answered && response.status / 100 == 2; }
  // Why it did not succeed, for a log. It never holds the address's path or query.
  std::string Error() const;

  HttpOutcome outcome = HttpOutcome::Failed;
  HttpResponse response = {.status = 0};
  std::string detail;
};

struct HttpProgress {
  int64_t received = 0;
  int64_t expected = 0;  // 0 when the server has not said.

  bool operator==(const HttpProgress&) const = default;
};
