// Bytes as letters and digits: the form in which keys are written.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace G::Util::Base62 {

std::string ToBase62(ByteView data);
// Throws when the last character does not complete a byte.
Bytes FromBase62(std::string_view text);

}  // namespace G::Util::Base62
