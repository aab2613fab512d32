// How WebClient makes a request of its own. Only its source files include this.
#pragma once

#include "net/web/WebClient.h"

namespace Vastel {

// The handler takes the answer, and whether the server sent its general error in place of one. That is handed over as a
// blank answer with the error's result, which is never OK.
template <class Req, class Handler>
void WebClient::Ask(Ref<Req> request, Handler handler, Action<> unanswered) {
  using Res = typename Req::Answer;
  routes[Req::MessageKind] = [handler](const Ref<ZezGame::ProtocolRes>& received) {
    bool isError = received->ProtocolId == ZezGame::ProtocolId::Error;
    Ref<Res> answer = isError ? New<Res>() : received.As<Res>();
    if (!answer) return false;
    if (isError) answer->Result = received->Result == Zez::Result::OK ? Zez::Result::UnknownError : received->Result;
    handler(*answer, isError);
    return true;
  };
  client->Request(request, std::move(unanswered));
}

inline ErrorCode FailureOf(Zez::Result result) {
  return result == Zez::Result::AuthenticationExpired ? ErrorCode::OTHER_DEVICE_LOGIN_ERROR : ErrorCode::NETWORK_ERROR;
}

}  // namespace Vastel
