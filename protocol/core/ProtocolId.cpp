/*
 * Gives ProtocolId its names from the list that defines its values.
 */
#include "protocol/core/ProtocolId.h"

namespace ZezGame {

LONG_ENUM_NAMES(ProtocolId, "protocol/core/ProtocolId.inc");

}  // namespace ZezGame
