/*
 * Adds the general error answer to the answer union.
 */
#include "protocol/core/Protocol.h"

#include "engine/base/Type.h"

namespace ZezGame {

// MessageCases reaches an answer only through its request, so ErrorRes, which is tied to none,
// gets its case by hand.
static const UnionCase<ProtocolRes, ErrorRes> ErrorCase(+ProtocolId::Error);

}  // namespace ZezGame
