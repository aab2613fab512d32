// What a signed-in client says in the background: keep-alive, usage counts, facts about the device.
#pragma once

#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

// The keep-alive. Its answer carries the notice banner.
struct AliveReq : Request<ProtocolId::Alive, struct AliveRes> {
  Text Language;  // a member name of Zez::Language
  FIELDS_AFTER(Protocol, Language)
};

struct AliveRes : Response<ProtocolId::Alive> {
  int32_t Seq{};  // of the current notice; 0 when there is none
  Zez::BannerType Type{};
  Text Title;
  Text Sub;
  Text Message;
  TimeSpan RemainedTime;  // how long the notice stays up
  FIELDS_AFTER(ProtocolRes, Seq, Type, Title, Sub, Message, RemainedTime)
};

struct UpdateAdidReq : Request<ProtocolId::UpdateAdid, struct UpdateAdidRes> {
  Text Adid;  // the advertising identifier
  FIELDS_AFTER(Protocol, Adid)
};

struct UpdateAdidRes : Response<ProtocolId::UpdateAdid> {};

struct ApnsRegisterReq : Request<ProtocolId::ApnsRegister, struct ApnsRegisterRes> {
  Text DeviceToken;
  Text Language;
  int8_t Publisher{};
  FIELDS_AFTER(Protocol, DeviceToken, Language, Publisher)
};

struct ApnsRegisterRes : Response<ProtocolId::ApnsRegister> {};

struct FcmRegisterReq : Request<ProtocolId::FcmRegister, struct FcmRegisterRes> {
  Text RegistrationId;  // the push service's token for this installation
  Text Language;
  int8_t Publisher{};
  FIELDS_AFTER(Protocol, RegistrationId, Language, Publisher)
};

struct FcmRegisterRes : Response<ProtocolId::FcmRegister> {};

struct FcmUnregisterReq : Request<ProtocolId::FcmUnregister, struct FcmUnregisterRes> {
  Text RegistrationId;
  FIELDS_AFTER(Protocol, RegistrationId)
};

struct FcmUnregisterRes : Response<ProtocolId::FcmUnregister> {};

// Counts one usage event.
struct KeyCountReq : Request<ProtocolId::KeyCount, struct KeyCountRes> {
  Text Key;
  FIELDS_AFTER(Protocol, Key)
};

struct KeyCountRes : Response<ProtocolId::KeyCount> {};

// The graphics level that the server recommends for a device.
struct GraphicsOptionGetReq : Request<ProtocolId::GraphicsOptionGet, struct GraphicsOptionGetRes> {
  Text DeviceModel;
  FIELDS_AFTER(Protocol, DeviceModel)
};

struct GraphicsOptionGetRes : Response<ProtocolId::GraphicsOptionGet> {
  Zez::GraphicsOption Level{};
  bool Is120hz{};
  FIELDS_AFTER(ProtocolRes, Level, Is120hz)
};

struct GraphicsOptionSetReq : Request<ProtocolId::GraphicsOptionSet, struct GraphicsOptionSetRes> {
  Text DeviceModel;
  int32_t Level{};
  FIELDS_AFTER(Protocol, DeviceModel, Level)
};

struct GraphicsOptionSetRes : Response<ProtocolId::GraphicsOptionSet> {};

}  // namespace ZezGame
