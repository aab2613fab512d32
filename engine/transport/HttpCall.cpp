#include "engine/transport/HttpCall.h"

#include "engine/base/Strings.h"
#include "engine/transport/Carrier.h"

HttpCall::HttpCall(std::shared_ptr<HttpDelivery> given) : request(given->request), delivery(std::move(given)) {
  // In memory the request still has the whole address that its sender wrote.
  std::optional<Url> url = request.url.starts_with('/') ? std::nullopt : Url::Parse(request.url);
  if (url) request.url = url->target;
  // A proxy in front of this server may speak https for it.
  const bool isSecure = EqualsIgnoringCase(request.headers.Get("X-Forwarded-Proto"), "https");
  const std::string scheme = isSecure ? "https://" : "http://";
  if (const std::string host = request.headers.Get("Host"); !url && !host.empty()) url = Url::Parse(scheme + host);
  if (url) origin = scheme + url->host + ":" + std::to_string(url->port);
}

void HttpCall::Answer(HttpResponse response) { delivery->Finish({HttpOutcome::Answered, std::move(response)}); }
void HttpCall::Cut() { delivery->Finish({HttpOutcome::CutShort}); }
