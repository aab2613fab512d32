// A request in its envelope, and in time its answer.
#pragma once

#include "engine/base/Action.h"
#include "protocol/core/ProtocolReq.h"

class HttpExchange;

namespace Vastel {

struct ReqAndRes {
  ReqAndRes(int64_t suid, Ref<ZezGame::Protocol> message);

  ZezGame::ProtocolId Kind() const { return Req.Protocol->ProtocolId; }
  uint8_t IncreaseRetry() { return ++Req.Retry; }
  // No answer will be passed on. Runs `unanswered` on the next frame.
  void GiveUp();

  Ref<HttpExchange> WebRequest;  // Of the latest send.
  uint8_t Encrypted = 0;         // The level: see Body.h.
  ZezGame::ProtocolReq Req;
  Ref<ZezGame::ProtocolRes> Res;  // Absent until it has come, and when it could not be read.
  Pending<> unanswered;
};

}  // namespace Vastel
