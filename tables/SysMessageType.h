// The ids of all texts that the game shows. Numbers without a name are ids too: the rows of other tables hold them.
#pragma once

#include "engine/base/Enum.h"

enum class SysMessageType : int32_t {
#include "tables/SysMessageType.inc"
};
LONG_ENUM(SysMessageType);

constexpr SysMessageType operator+(SysMessageType id, int steps) { return SysMessageType(+id + steps); }
