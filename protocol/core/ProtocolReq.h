// The envelope around every request. A resend uses the same envelope, with Retry raised.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct ProtocolReq {
  ProtocolReq() = default;
  // Stamped. The sender keeps one `sequence` for all the envelopes of its App, starting at 0.
  ProtocolReq(int64_t suid, Ref<ZezGame::Protocol> request, DateTime localNow, uint8_t& sequence);

  void MakeUniqueTicks(DateTime localNow, uint8_t& sequence);  // advances the sequence

  int64_t Suid{};   // 0 before sign-in
  int64_t Ticks{};  // lets the server tell a resend from a new request
  uint8_t Retry{};
  Ref<ZezGame::Protocol> Protocol;
  FIELDS(Suid, Ticks, Retry, Protocol)
};

}  // namespace ZezGame
