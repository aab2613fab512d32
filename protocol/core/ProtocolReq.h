// The envelope around every request. A resend uses the same envelope, with Retry raised.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct ProtocolReq {
  ProtocolReq() = default;
  ProtocolReq(int64_t suid, Ref<ZezGame::Protocol> request);  // stamped, which needs a current App

  // A fresh stamp from the App's local time and its count of envelopes.
  void MakeUniqueTicks();
  // The low 55 bits of the time, above the count: never negative, and different within one tick.
  static constexpr int64_t Stamp(DateTime local, uint8_t sequence) {
    return (local.ticks & 0x007F'FFFF'FFFF'FFFF) << 8 | sequence;
  }

  int64_t Suid{};  // 0 before sign-in
  int64_t Ticks{};
  uint8_t Retry{};
  Ref<ZezGame::Protocol> Protocol;
  FIELDS(Suid, Ticks, Retry, Protocol)
};

}  // namespace ZezGame
