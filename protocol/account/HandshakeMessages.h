// The two questions that open every start: does the service run, and may this version play. Both travel unenciphered.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Version.h"

namespace ZezGame {

ENUM(VersionCheck, int32_t, None, Ok, UpdateRecommended, UpdateRequired, End)

// Asked of the gate, which names the game server.
struct MaintenanceCheckReq : Request<ProtocolId::MaintenanceCheck, struct MaintenanceCheckRes> {
  Text ServerName;  // build type, platform and version: "Production.Android.1.4.2.0"
  Text Language;    // a member name of Zez::Language
  FIELDS_AFTER(Protocol, ServerName, Language)
};

struct MaintenanceCheckRes : Response<ProtocolId::MaintenanceCheck> {
  bool IsMaintenance{};
  DateTime StartTime;  // of the maintenance, in UTC
  DateTime EndTime;
  Text ServerUrl;
  Text PatchUrl;  // where content is downloaded
  Text Message;   // the notice that the player reads
  FIELDS_AFTER(ProtocolRes, IsMaintenance, StartTime, EndTime, ServerUrl, PatchUrl, Message)
};

// The gate's second form, which this client does not ask.
struct MaintenanceCheckV2Req : Request<ProtocolId::MaintenanceCheckV2, struct MaintenanceCheckV2Res> {
  Text ServerName;
  Text Language;
  FIELDS_AFTER(Protocol, ServerName, Language)
};

struct MaintenanceCheckV2Res : Response<ProtocolId::MaintenanceCheckV2> {
  bool IsMaintenance{};
  DateTime StartTime;
  DateTime EndTime;
  Text CommonUrl;
  Text GameUrl;
  Text PatchUrl;
  Text Message;
  FIELDS_AFTER(ProtocolRes, IsMaintenance, StartTime, EndTime, CommonUrl, GameUrl, PatchUrl, Message)
};

struct Handshake2Req : Request<ProtocolId::Handshake2, struct Handshake2Res> {
  List<uint16_t> ProtocolVersion = Zez::Version::Array();
  List<uint16_t> ClientVersion;  // four numbers
  Text Language;
  Zez::MarketType MarketType{};
  FIELDS_AFTER(Protocol, ProtocolVersion, ClientVersion, Language, MarketType)
};

struct Handshake2Res : Response<ProtocolId::Handshake2> {
  VersionCheck ProtocolVersionCheck{};  // the key words hold only when this is Ok
  List<uint16_t> ProtocolVersion;
  VersionCheck ClientVersionCheck{};
  List<uint16_t> ClientVersion;
  uint32_t Key1{};  // the four words of the key that enciphers the sign-in
  uint32_t Key2{};
  uint32_t Key3{};
  uint32_t Key4{};
  Text ContentsForUpdate;  // update notes, lines separated by "|"
  FIELDS_AFTER(ProtocolRes, ProtocolVersionCheck, ProtocolVersion, ClientVersionCheck, ClientVersion, Key1, Key2, Key3,
               Key4, ContentsForUpdate)
};

// The older handshake, with yes or no for verdicts. This client does not send it.
struct HandshakeReq : Request<ProtocolId::Handshake, struct HandshakeRes> {
  List<uint16_t> ProtocolVersion = Zez::Version::Array();
  List<uint16_t> ClientVersion;
  Text Language;
  Zez::MarketType MarketType{};
  FIELDS_AFTER(Protocol, ProtocolVersion, ClientVersion, Language, MarketType)
};

struct HandshakeRes : Response<ProtocolId::Handshake> {
  bool ProtocolVersionOK{};
  List<uint16_t> ProtocolVersion;
  bool ClientVersionOK{};
  List<uint16_t> ClientVersion;
  uint32_t Key1{};
  uint32_t Key2{};
  uint32_t Key3{};
  uint32_t Key4{};
  Text ContentsForUpdate;
  FIELDS_AFTER(ProtocolRes, ProtocolVersionOK, ProtocolVersion, ClientVersionOK, ClientVersion, Key1, Key2, Key3, Key4,
               ContentsForUpdate)
};

}  // namespace ZezGame
