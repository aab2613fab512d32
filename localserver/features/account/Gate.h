// What the server itself needs of the gate and the handshake: which kinds are the gate's, and their bad days.
#pragma once

#include "protocol/account/HandshakeMessages.h"

namespace LocalServer {

bool IsForGate(ZezGame::ProtocolId kind);

// What a request is told while the service is closed.
Ref<ZezGame::ProtocolRes> UnderMaintenance(const Ref<ZezGame::Protocol>& request, DateTime now);

// Makes a handshake's answer say that there is a newer client.
Ref<ZezGame::ProtocolRes> WithUpdate(const Ref<ZezGame::Protocol>& request, Ref<ZezGame::ProtocolRes> answer,
                                     ZezGame::VersionCheck verdict);

}  // namespace LocalServer
