#include "net/web/Body.h"

#include "engine/base/Format.h"
#include "engine/base/MessagePack.h"

namespace Vastel::Body {

using ZezGame::ProtocolId;

namespace {

constexpr size_t RequestHeadSize = 5;

const G::Util::XXTea& CipherOf(uint8_t level, const Keys& keys) {
  return level == HandshakeLevel ? keys.handshake : keys.session;
}

void AppendPayload(Bytes& body, uint8_t level, Bytes payload, const Keys& keys) {
  if (level != Plain) payload = CipherOf(level, keys).Encrypt(payload).value();
  body.insert(body.end(), payload.begin(), payload.end());
}

template <class T>
T ReadPayload(uint8_t level, ByteView payload, const Keys& keys) {
  if (level == Plain) return MessagePack::Unpack<T>(payload);
  std::optional<Bytes> plain = CipherOf(level, keys).Decrypt(payload);
  if (!plain) Fail(Format("The body was not made with the key of level {0}", level));
  return MessagePack::Unpack<T>(*plain);
}

}  // namespace

uint8_t LevelOf(ProtocolId kind) {
  switch (kind) {
    case ProtocolId::MaintenanceCheck:
    case ProtocolId::MaintenanceCheckV2:
    case ProtocolId::Error:
    case ProtocolId::Handshake2:
    case ProtocolId::Handshake:
    case ProtocolId::TermsListAll:
    case ProtocolId::KeyCount: return Plain;
    default: return kind >= ProtocolId::Auth && kind <= ProtocolId::AgeCheckComplete ? HandshakeLevel : SessionLevel;
  }
}

void Keys::OpenSession(uint32_t hash) {
  G::Util::XXTea::Words words = handshake.Key().value();
  for (uint32_t& word : words) word ^= hash;
  session.SetKey(words);
}

Bytes WriteRequest(Head head, const ZezGame::ProtocolReq& envelope, const Keys& keys) {
  Bytes body{head.level};
  for (int shift = 0; shift < 32; shift += 8) body.push_back(uint8_t(head.hash >> shift));
  AppendPayload(body, head.level, MessagePack::Pack(envelope), keys);
  return body;
}

Head ReadHead(ByteView request) {
  if (request.size() < RequestHeadSize) Fail("The request is shorter than its head");
  Head head{.level = request[0]};
  for (int i = 0; i < 4; ++i) head.hash |= uint32_t(request[1 + i]) << (8 * i);
  return head;
}

ZezGame::ProtocolReq ReadRequest(ByteView request, const Keys& keys) {
  uint8_t level = ReadHead(request).level;
  return ReadPayload<ZezGame::ProtocolReq>(level, request.subspan(RequestHeadSize), keys);
}

Bytes WriteAnswer(uint8_t level, const Ref<ZezGame::ProtocolRes>& answer, const Keys& keys) {
  Bytes body{level};
  AppendPayload(body, level, MessagePack::Pack(answer), keys);
  return body;
}

Ref<ZezGame::ProtocolRes> ReadAnswer(ByteView answer, const Keys& keys) {
  if (answer.empty()) Fail("The answer is empty");
  return ReadPayload<Ref<ZezGame::ProtocolRes>>(answer[0], answer.subspan(1), keys);
}

}  // namespace Vastel::Body
