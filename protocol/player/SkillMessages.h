// A card's skill slots and its unique skill. The server chooses the skill that a slot receives.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct UniqueSkillLevelUpReq : Request<ProtocolId::UniqueSkillLevelUp, struct UniqueSkillLevelUpRes> {
  int32_t PlayerBasicId{};
  FIELDS_AFTER(Protocol, PlayerBasicId)
};

struct UniqueSkillLevelUpRes : Response<ProtocolId::UniqueSkillLevelUp> {
  bool Success{};
  Ref<Zez::Money> Money;  // paid even without success
  FIELDS_AFTER(ProtocolRes, Success, Money)
};

// Fills an empty slot.
struct PlayerSkillEquipReq : Request<ProtocolId::PlayerSkillEquip, struct PlayerSkillEquipRes> {
  int32_t PlayerBasicId{};
  int32_t SkillSlotIndex{};
  FIELDS_AFTER(Protocol, PlayerBasicId, SkillSlotIndex)
};

struct PlayerSkillEquipRes : Response<ProtocolId::PlayerSkillEquip> {
  Ref<Zez::Money> Money;
  int32_t SkillId{};
  FIELDS_AFTER(ProtocolRes, Money, SkillId)
};

struct PlayerSkillChangeReq : Request<ProtocolId::PlayerSkillChange, struct PlayerSkillChangeRes> {
  int32_t PlayerBasicId{};
  int32_t SkillSlotIndex{};
  bool UseTicket{};  // otherwise paid in currency
  FIELDS_AFTER(Protocol, PlayerBasicId, SkillSlotIndex, UseTicket)
};

struct PlayerSkillChangeRes : Response<ProtocolId::PlayerSkillChange> {
  Ref<Zez::Money> Money;
  int32_t SkillId{};
  int32_t TicketCount{};  // tickets left
  FIELDS_AFTER(ProtocolRes, Money, SkillId, TicketCount)
};

// Gives a slot back the skill that it held before the last change.
struct PlayerSkillRestoreReq : Request<ProtocolId::PlayerSkillRestore, struct PlayerSkillRestoreRes> {
  int32_t PlayerBasicId{};
  int32_t SkillSlotIndex{};
  FIELDS_AFTER(Protocol, PlayerBasicId, SkillSlotIndex)
};

struct PlayerSkillRestoreRes : Response<ProtocolId::PlayerSkillRestore> {
  Ref<Zez::Money> Money;
  int32_t SkillId{};
  FIELDS_AFTER(ProtocolRes, Money, SkillId)
};

struct UniqueSkillActiveReq : Request<ProtocolId::UniqueSkillActive, struct UniqueSkillActiveRes> {
  int32_t PlayerBasicId{};
  FIELDS_AFTER(Protocol, PlayerBasicId)
};

struct UniqueSkillActiveRes : Response<ProtocolId::UniqueSkillActive> {
  bool IsUniqueSkillActived{};
  FIELDS_AFTER(ProtocolRes, IsUniqueSkillActived)
};

// Buys a slot's next skill step before the card's upgrades reach it.
struct PlayerSkillImmediateOpenReq : Request<ProtocolId::PlayerSkillImmediateOpen, struct PlayerSkillImmediateOpenRes> {
  int32_t PlayerBasicId{};
  int32_t SkillSlotIndex{};
  int8_t SkillOpenCount{};  // the step
  FIELDS_AFTER(Protocol, PlayerBasicId, SkillSlotIndex, SkillOpenCount)
};

struct PlayerSkillImmediateOpenRes : Response<ProtocolId::PlayerSkillImmediateOpen> {
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Money)
};

}  // namespace ZezGame
