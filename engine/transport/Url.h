// Web addresses.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct Url {
  // Nothing unless it is a whole http or https address.
  static std::optional<Url> Parse(const std::string& text);
  // Percent-encodes all but letters, digits and "-._~".
  static std::string Escape(std::string_view text);

  // Where a link on this page leads; nothing if that is no web address.
  std::optional<Url> Resolve(const std::string& link) const;

  std::string text;
  bool secure = false;
  std::string host;
  int port = 0;
  std::string target;  // Path and query.
};

bool IsLoopback(std::string_view host);
