// The kind of a message to or from the game server.
#pragma once

#include "engine/base/Enum.h"

namespace ZezGame {

enum class ProtocolId : int32_t {
#include "protocol/core/ProtocolId.inc"
};
LONG_ENUM(ProtocolId);

}  // namespace ZezGame
