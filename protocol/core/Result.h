// How a request went. The text for a failure is named "ErrorMessage_" + ToText(result), so spellings must stay.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

enum class Result : int32_t {
#include "protocol/core/Result.inc"
};
LONG_ENUM(Result);

}  // namespace Zez
