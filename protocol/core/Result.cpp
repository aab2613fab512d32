/*
 * Gives Result its names from the list that defines its values.
 */
#include "protocol/core/Result.h"

namespace Zez {

LONG_ENUM_NAMES(Result, "protocol/core/Result.inc");

}  // namespace Zez
