// Bytes as characters that are easy to tell apart, five bits each: the form in which players see user ids.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace G::Util::Coupon {

// Bits that do not fill a character are dropped. With a `dash` of 4, a "-" follows every fourth character.
std::string ToString(ByteView buffer, int dash = 0);
// Takes either case, and skips dashes and blanks. Throws for a character outside '2' to 'Z'.
Bytes FromString(std::string_view text);

}  // namespace G::Util::Coupon
