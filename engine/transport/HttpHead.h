// The lines in front of a body, as a server reads and writes them.
#pragma once

#include "engine/transport/Http.h"

struct HttpHead {
  static constexpr std::string_view End = "\r\n\r\n";
  static constexpr size_t Longest = 8 << 10;
  static constexpr size_t LongestBody = 512 << 10;

  // Only a GET or POST whose body comes as it is, with its length declared, is taken.
  static HttpHead Parse(std::string_view text);
  // Head and body. The connection closes after it.
  static std::string Write(const HttpResponse& response);

  int refusal = 0;  // The status that turns it away, if it is.
  HttpRequest request;
  size_t bodySize = 0;
};
