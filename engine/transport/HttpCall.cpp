#include "engine/transport/HttpCall.h"

#include "engine/transport/Carrier.h"

HttpCall::HttpCall(std::shared_ptr<HttpDelivery> given) : request(given->request), delivery(std::move(given)) {
  // In memory the request still has the whole address that its sender wrote.
  if (std::optional<Url> url = Url::Parse(request.url)) request.url = url->target;
}

void HttpCall::Answer(HttpResponse response) { delivery->Finish({HttpOutcome::Answered, std::move(response)}); }
void HttpCall::Cut() { delivery->Finish({HttpOutcome::CutShort}); }
