// Where to find a battle server: for a new league match, or to rejoin an unfinished one.
#pragma once

#include "engine/base/Text.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct BattleConnectReq : Request<ProtocolId::BattleConnect, struct BattleConnectRes> {};

struct BattleConnectRes : Response<ProtocolId::BattleConnect> {
  Text BattleHost;
  int32_t BattlePort{};
  Text BattleKey;  // the session's common cipher key, in Base62
  FIELDS_AFTER(ProtocolRes, BattleHost, BattlePort, BattleKey)
};

struct GameReconnectReq : Request<ProtocolId::GameReconnect, struct GameReconnectRes> {};

struct GameReconnectRes : Response<ProtocolId::GameReconnect> {
  bool IsReconnectable{};
  Text Host;
  int32_t Port{};
  Text Key;  // the session's common cipher key, in Base62
  Zez::BattleMode BattleMode{};
  FIELDS_AFTER(ProtocolRes, IsReconnectable, Host, Port, Key, BattleMode)
};

}  // namespace ZezGame
