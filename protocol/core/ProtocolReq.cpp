#include "protocol/core/ProtocolReq.h"

namespace ZezGame {

ProtocolReq::ProtocolReq(int64_t suid, Ref<ZezGame::Protocol> request, DateTime localNow, uint8_t& sequence)
    : Suid(suid), Protocol(std::move(request)) {
  MakeUniqueTicks(localNow, sequence);
}

// 55 bits of the time above the 8 of the sequence: never negative, and different even within one tick.
void ProtocolReq::MakeUniqueTicks(DateTime localNow, uint8_t& sequence) {
  Ticks = (localNow.ticks & 0x007F'FFFF'FFFF'FFFF) << 8 | sequence++;
}

}  // namespace ZezGame
