/*
 * Turns the two accounts of a sign-in choice into MessagePack bytes and back. Both directions rely
 * on the FIELDS of AuthInfos.
 */
#include "protocol/records/Session.h"

#include "engine/base/MessagePack.h"

namespace Zez {

List<uint8_t> AuthInfos::GetBytes(Ref<AuthInfo> local, Ref<AuthInfo> remote) {
  return List<uint8_t>::From(MessagePack::Pack(AuthInfos{std::move(local), std::move(remote)}));
}

Ref<AuthInfos> AuthInfos::GetAuthInfos(const List<uint8_t>& bytes) {
  return MessagePack::Unpack<Ref<AuthInfos>>(ByteView(bytes.data(), bytes.size()));
}

}  // namespace Zez
