// Records of signing in and of staying connected.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"

namespace Zez {

// A battle server's word on one player's connection.
struct AliveInfo {
  int64_t Suid{};
  bool IsAlive{};
  TimeSpan Duration;
  FIELDS(Suid, IsAlive, Duration)
};

// Enough of an account for a user to recognise it.
struct AuthInfo {
  Zez::AccountType AccountType{};
  Text Nickname;
  int64_t Gold{};
  int64_t Gem{};
  int64_t Trophy{};
  FIELDS(AccountType, Nickname, Gold, Gem, Trophy)
};

// The two accounts that a user must choose between. It travels encoded, in a sign-in answer's ExtraData.
struct AuthInfos {
  static List<uint8_t> GetBytes(Ref<AuthInfo> local, Ref<AuthInfo> remote);
  static Ref<AuthInfos> GetAuthInfos(
      const List<uint8_t>& bytes);  // absent for nil; throws MessagePack::Error for bad bytes

  Ref<AuthInfo> Local;   // the one on this device
  Ref<AuthInfo> Remote;  // the one tied to the provider
  FIELDS(Local, Remote)
};

struct GameCenterSignature {
  Text PublicKeyUrl;
  Text Signature;
  int64_t Timestamp{};
  Text Salt;
  FIELDS(PublicKeyUrl, Signature, Timestamp, Salt)
};

struct GameCenterPlayer {
  Text Id;
  Text Alias;
  Ref<GameCenterSignature> Signature;
  FIELDS(Id, Alias, Signature)
};

}  // namespace Zez
