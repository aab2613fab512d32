// The bodies of an HTTP exchange with the gate or the game server, for both ends of it.
//
//   request:  level (1 byte), session hash (4 bytes, lowest first), envelope
//   answer:   level (1 byte), answer
//
// The level says which key enciphers what follows the head. An answer's level need not be its request's.
#pragma once

#include <cstdint>

#include "core/util/XXTea.h"
#include "engine/base/Bytes.h"
#include "protocol/core/ProtocolReq.h"

namespace Vastel::Body {

inline constexpr char ContentType[] = "application/octet-stream";

inline constexpr uint8_t Plain = 0;
inline constexpr uint8_t HandshakeLevel = 1;
inline constexpr uint8_t SessionLevel = 2;  // and every level above

// The level at which a request of that kind travels.
uint8_t LevelOf(ZezGame::ProtocolId kind);

// Both are unpredictable until they are set.
struct Keys {
  // The session key is the handshake key of this moment, each word XOR the hash. It never travels.
  void OpenSession(uint32_t hash);

  G::Util::XXTea handshake, session;
};

struct Head {
  uint8_t level = Plain;
  uint32_t hash = 0;
};

// Reading throws for a body that is too short, that the key did not make, or that holds no such record. A message of an
// unknown kind reads as absent.
Bytes WriteRequest(Head head, const ZezGame::ProtocolReq& envelope, const Keys& keys);
Head ReadHead(ByteView request);  // A server finds the session's keys by it.
ZezGame::ProtocolReq ReadRequest(ByteView request, const Keys& keys);

Bytes WriteAnswer(uint8_t level, const Ref<ZezGame::ProtocolRes>& answer, const Keys& keys);
Ref<ZezGame::ProtocolRes> ReadAnswer(ByteView answer, const Keys& keys);

}  // namespace Vastel::Body
