// Staying connected to a battle server, finding a match, joining it again, and leaving.
#pragma once

#include "engine/base/Text.h"
#include "protocol/battle/Protocol.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Result.h"

namespace Zez {
struct AliveInfo;
struct BattleStatusOption;
struct UserSlimInfo;
}  // namespace Zez

namespace ZezBattle {

struct AboutPlayer : Protocol {
  int64_t Suid{};
  FIELDS_AFTER(Protocol, Suid)
};

struct AliveQ : Message<ProtocolId::AliveQ> {};
struct AliveA : Message<ProtocolId::AliveA> {
  Ref<Zez::AliveInfo> AliveInfo;
  FIELDS_AFTER(Protocol, AliveInfo)
};

struct AuthQ : Message<ProtocolId::AuthQ> {
  Text AccountPass;
  int64_t Suid{};
  FIELDS_AFTER(Protocol, AccountPass, Suid)
};
struct AuthA : Message<ProtocolId::AuthA> {
  Text RemoteKey;
  Text BattleKey;  // only of a match that is joined again
  FIELDS_AFTER(Protocol, RemoteKey, BattleKey)
};

struct Error : Message<ProtocolId::Error> {
  Zez::Result Result{};
  FIELDS_AFTER(Protocol, Result)
};
struct Disconnected : Message<ProtocolId::Disconnected> {
  int64_t DisconnectedId{};
  int64_t WinnerId{};
  FIELDS_AFTER(Protocol, DisconnectedId, WinnerId)
};

// Before an opponent is found.
struct TryLeaveQ : Message<ProtocolId::TryLeaveQ> {};
struct TryLeaveA : Message<ProtocolId::TryLeaveA> {
  bool IsOk{};
  FIELDS_AFTER(Protocol, IsOk)
};

// A client is the home side if that has its Suid.
struct MatchTerms : Protocol {
  int32_t BattleId{};
  Text BattleKey;
  Ref<Zez::BattleStatusOption> BattleStatusOption;
  Ref<Zez::UserSlimInfo> HomeTeam, AwayTeam;
  bool IsAiMatch{};
  FIELDS_AFTER(Protocol, BattleId, BattleKey, BattleStatusOption, HomeTeam, AwayTeam, IsAiMatch)
};
struct BattleMatch : Message<ProtocolId::BattleMatch, MatchTerms> {
  Zez::BotDifficulty BotDifficulty{};
  FIELDS_AFTER(MatchTerms, BotDifficulty)
};
struct Reconnect : Message<ProtocolId::Reconnect, MatchTerms> {};

// Up to the first pitch.
struct LoadingEndQ : Message<ProtocolId::LoadingEndQ> {};
struct LoadingEndA : Message<ProtocolId::LoadingEndA, AboutPlayer> {};
struct LoadingEndAll : Message<ProtocolId::LoadingEndAll> {};
struct ReconnectLoadingEndQ : Message<ProtocolId::ReconnectLoadingEndQ> {};
struct ReconnectLoadingEndA : Message<ProtocolId::ReconnectLoadingEndA, AboutPlayer> {};
struct GameStartQ : Message<ProtocolId::GameStartQ> {};
struct GameStartA : Message<ProtocolId::GameStartA, AboutPlayer> {};
struct GameStartAll : Message<ProtocolId::GameStartAll> {};

// The client has gone to the background.
struct GamePause : Message<ProtocolId::GamePause> {};

// After the last.
struct RematchQ : Message<ProtocolId::RematchQ> {};
struct RematchA : Message<ProtocolId::RematchA, AboutPlayer> {};
struct RematchAll : Message<ProtocolId::RematchAll> {
  Ref<Zez::BattleStatusOption> BattleStatusOption;
  Ref<Zez::UserSlimInfo> HomeTeam, AwayTeam;
  FIELDS_AFTER(Protocol, BattleStatusOption, HomeTeam, AwayTeam)
};
struct GameOutQ : Message<ProtocolId::GameOutQ> {};
struct GameOutA : Message<ProtocolId::GameOutA, AboutPlayer> {};

}  // namespace ZezBattle
