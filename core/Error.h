// Reports a failure of the start-up under a code.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"

ENUM(ErrorCode, int32_t, NoError, InstantiateFail, FileLoadFail, FileSaveFail, ComponentMissing, FontMissing,
     InitializeFail, DataTableError, NetworkProtocolError, ETC)

namespace Error {

// Without a message, the code's name is logged.
void Log(ErrorCode code, std::string_view message = {}, bool quit = false);

}  // namespace Error
