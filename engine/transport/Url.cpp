/*
 * Parses, joins and escapes web addresses with libcurl. Parse and Resolve share Follow, which sets
 * one address after another on a single handle and then reads the parts of the result.
 */
#include "engine/transport/Url.h"

#include <curl/curl.h>

#include <memory>

namespace {

using Handle = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;

std::string Take(char* text) {
  // Takes over text that libcurl allocated; a part that is absent stays null and becomes an empty
  // string.
  std::string copy = text ? text : "";
  curl_free(text);
  return copy;
}

std::string PartOf(const Handle& handle, CURLUPart part, unsigned flags = 0) {
  char* text = nullptr;
  curl_url_get(handle.get(), part, &text, flags);
  return Take(text);
}

// Each address is read relative to the one before it.
std::optional<Url> Follow(std::initializer_list<std::string> addresses) {
  Handle handle(curl_url(), curl_url_cleanup);
  for (const std::string& address : addresses) {
    if (curl_url_set(handle.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return std::nullopt;
  }
  std::string scheme = PartOf(handle, CURLUPART_SCHEME);
  if (scheme != "http" && scheme != "https") return std::nullopt;
  std::string query = PartOf(handle, CURLUPART_QUERY);
  // CURLU_DEFAULT_PORT supplies 80 or 443 when the address names no port, so stoi has digits to
  // read.
  return Url{.text = PartOf(handle, CURLUPART_URL),
             .secure = scheme == "https",
             .host = PartOf(handle, CURLUPART_HOST),
             .port = std::stoi(PartOf(handle, CURLUPART_PORT, CURLU_DEFAULT_PORT)),
             .target = PartOf(handle, CURLUPART_PATH) + (query.empty() ? "" : "?" + query)};
}

}  // namespace

std::optional<Url> Url::Parse(const std::string& text) { return Follow({text}); }
std::optional<Url> Url::Resolve(const std::string& link) const { return Follow({text, link}); }

std::string Url::Escape(std::string_view text) {
  // curl_easy_escape takes length 0 as a request to call strlen, and a string_view need not be
  // terminated.
  return text.empty() ? "" : Take(curl_easy_escape(nullptr, text.data(), int(text.size())));
}

bool IsLoopback(std::string_view host) {
  return host == "localhost" || host == "127.0.0.1" || host == "::1" || host == "[::1]";
}
