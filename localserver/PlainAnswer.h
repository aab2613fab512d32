// The answer that a request gets when nobody has written a better one, and from which every handler starts.
#pragma once

#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"

namespace LocalServer {

// OK and zeros, with lists, maps and texts empty instead of nil. Records stay absent, since one that is there means
// something (a club, a reward).
Ref<ZezGame::ProtocolRes> PlainAnswer(ZezGame::ProtocolId kind);

// Gives the wallet to each Money member of the answer that is still absent. It is no copy, so it shows later changes
// too.
void ShowWallet(ZezGame::ProtocolRes& answer, const Ref<Zez::Money>& wallet);

}  // namespace LocalServer
