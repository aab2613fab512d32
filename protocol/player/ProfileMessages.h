// What others see of the user, and other users' profiles.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"
#include "protocol/records/User.h"

namespace ZezGame {

// Naming the response as a struct inside the base also declares it, which lets the request stand
// before its answer.
struct NicknameChangeReq : Request<ProtocolId::NicknameChange, struct NicknameChangeRes> {
  Text Nickname;
  FIELDS_AFTER(Protocol, Nickname)
};

// The new nickname is not sent back, so whoever handles the answer must still have the one from
// the request.
struct NicknameChangeRes : Response<ProtocolId::NicknameChange> {
  int32_t NicknameChangeCount{};
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, NicknameChangeCount, Money)
};

struct CountryChangeReq : Request<ProtocolId::CountryChange, struct CountryChangeRes> {
  Text CountryCode;  // two capital letters
  FIELDS_AFTER(Protocol, CountryCode)
};

// Like the nickname answer, this returns a count and money but not the new country code.
struct CountryChangeRes : Response<ProtocolId::CountryChange> {
  int32_t ChangeCount{};
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, ChangeCount, Money)
};

struct PhotoChangeReq : Request<ProtocolId::PhotoChange, struct PhotoChangeRes> {
  Text Photo;  // "PicId:" and a picture's id, or one of the account's photo addresses
  FIELDS_AFTER(Protocol, Photo)
};

// Unlike the nickname and country answers, this one carries the value itself.
struct PhotoChangeRes : Response<ProtocolId::PhotoChange> {
  Text Photo;
  FIELDS_AFTER(ProtocolRes, Photo)
};

struct HomeStadiumChangeReq : Request<ProtocolId::HomeStadiumChange, struct HomeStadiumChangeRes> {
  // Sixteen bits, as in TeamSettingReq, so an id above 32767 does not fit; uniform ids have 32.
  int16_t StadiumBasicId{};
  FIELDS_AFTER(Protocol, StadiumBasicId)
};

struct HomeStadiumChangeRes : Response<ProtocolId::HomeStadiumChange> {
  int16_t StadiumBasicId{};
  FIELDS_AFTER(ProtocolRes, StadiumBasicId)
};

struct UniformEquipReq : Request<ProtocolId::UniformEquip, struct UniformEquipRes> {
  int32_t UniformId{};
  FIELDS_AFTER(Protocol, UniformId)
};

struct UniformEquipRes : Response<ProtocolId::UniformEquip> {
  int32_t UniformId{};
  FIELDS_AFTER(ProtocolRes, UniformId)
};

// Separate from UniformEquipReq, so the logo can come from another uniform than the one worn.
struct UniformLogoChangeReq : Request<ProtocolId::UniformLogoChange, struct UniformLogoChangeRes> {
  int32_t UniformLogoId{};  // the uniform whose logo the team takes
  FIELDS_AFTER(Protocol, UniformLogoId)
};

struct UniformLogoChangeRes : Response<ProtocolId::UniformLogoChange> {
  int32_t UniformLogoId{};
  FIELDS_AFTER(ProtocolRes, UniformLogoId)
};

struct EmoticonIdsChangeReq : Request<ProtocolId::EmoticonIdsChange, struct EmoticonIdsChangeRes> {
  // Changing one slot means sending the whole list: to put 9 in the second slot of 4, 5, 6, send
  // 4, 9, 6.
  List<int32_t> EmoticonIds;  // all equipped ones, in slot order
  FIELDS_AFTER(Protocol, EmoticonIds)
};

// Adds no fields to its base, so the equipped list has to be kept from the request.
struct EmoticonIdsChangeRes : Response<ProtocolId::EmoticonIdsChange> {};

struct UserProfileInfoGetReq : Request<ProtocolId::UserProfileInfoGet, struct UserProfileInfoGetRes> {
  // The same 64-bit type as Suid in SuperSurvivalRankInfo, so an id from a ranking row fits
  // without narrowing.
  int64_t Suid{};
  FIELDS_AFTER(Protocol, Suid)
};

struct UserProfileInfoGetRes : Response<ProtocolId::UserProfileInfoGet> {
  Ref<Zez::UserSlimInfo> UserInfo;
  FIELDS_AFTER(ProtocolRes, UserInfo)
};

}  // namespace ZezGame
