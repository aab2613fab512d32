#include "protocol/core/Protocol.h"

#include "engine/base/Type.h"

namespace Zez {

LONG_ENUM_NAMES(Result, "protocol/core/Result.inc");

}  // namespace Zez

namespace ZezGame {

LONG_ENUM_NAMES(ProtocolId, "protocol/core/ProtocolId.inc");

static const UnionCase<ProtocolRes, ErrorRes> ErrorCase(+ProtocolId::Error);

}  // namespace ZezGame
