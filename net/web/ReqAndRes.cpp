/*
 * Fills the envelope when a request is made, not when it is sent, and puts off the news of giving
 * up.
 */
#include "net/web/ReqAndRes.h"

#include "engine/scene/App.h"
#include "net/web/Body.h"

namespace Vastel {

static PerApp<uint8_t> envelopeSequence;

ReqAndRes::ReqAndRes(int64_t suid, Ref<ZezGame::Protocol> message)
    : Encrypted(Body::LevelOf(message->ProtocolId)), Req(suid, message, Clock::Current().Local(), *envelopeSequence) {}

void ReqAndRes::GiveUp() {
  // The exchange empties it, so a second GiveUp does nothing.
  if (unanswered) App::Current().After({}, {Nobody, std::exchange(unanswered, {})});
}

}  // namespace Vastel
