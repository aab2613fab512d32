// Growing one card. An attempt that fails is no error: it comes back OK with Success false.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"

namespace ZezGame {

struct PlayerLevelUpReq : Request<ProtocolId::PlayerLevelUp, struct PlayerLevelUpRes> {
  Zez::PlayerType PlayerType{};
  int32_t PlayerBasicId{};
  FIELDS_AFTER(Protocol, PlayerType, PlayerBasicId)
};

struct PlayerLevelUpRes : Response<ProtocolId::PlayerLevelUp> {
  bool Success{};
  Ref<Zez::Money> Money;
  Zez::PlayerType PlayerType{};
  int32_t PlayerBasicId{};
  int32_t Count{};  // copies left
  Ref<Zez::PlayerStatus> Status;
  FIELDS_AFTER(ProtocolRes, Success, Money, PlayerType, PlayerBasicId, Count, Status)
};

struct PlayerUpgradeReq : Request<ProtocolId::PlayerUpgrade, struct PlayerUpgradeRes> {
  Zez::PlayerType PlayerType{};
  int32_t PlayerBasicId{};
  int32_t ProbabilityItemCount{};  // clovers spent to raise the chance
  bool Retry{};
  FIELDS_AFTER(Protocol, PlayerType, PlayerBasicId, ProbabilityItemCount, Retry)
};

struct PlayerUpgradeRes : Response<ProtocolId::PlayerUpgrade> {
  bool Success{};
  Ref<Zez::Money> Money;
  int32_t Upgrade{};
  Ref<Zez::PlayerStatus> Status;
  FIELDS_AFTER(ProtocolRes, Success, Money, Upgrade, Status)
};

struct StarPromoteReq : Request<ProtocolId::StarPromote, struct StarPromoteRes> {
  int32_t PlayerBasicId{};
  int32_t ProbabilityItemCount{};  // clovers spent to raise the chance
  FIELDS_AFTER(Protocol, PlayerBasicId, ProbabilityItemCount)
};

struct StarPromoteRes : Response<ProtocolId::StarPromote> {
  bool Success{};
  Ref<Zez::PitcherStatus> PitcherStatus;
  Ref<Zez::BatterStatus> BatterStatus;
  Ref<Zez::Money> Money;
  Ref<Zez::Item> StarPiece;  // the pieces left
  FIELDS_AFTER(ProtocolRes, Success, PitcherStatus, BatterStatus, Money, StarPiece)
};

struct StatResetReq : Request<ProtocolId::StatReset, struct StatResetRes> {
  int32_t PlayerBasicId{};
  bool UseTicket{};  // otherwise paid in currency
  FIELDS_AFTER(Protocol, PlayerBasicId, UseTicket)
};

struct StatResetRes : Response<ProtocolId::StatReset> {
  int32_t TicketCount{};  // tickets left
  Ref<Zez::BatterStatus> BatterStatus;
  Ref<Zez::PitcherStatus> PitcherStatus;
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, TicketCount, BatterStatus, PitcherStatus, Money)
};

// Turns copies of other cards into experience.
struct PlayerXpFillReq : Request<ProtocolId::PlayerXpFill, struct PlayerXpFillRes> {
  int32_t PlayerBasicId{};
  List<Ref<Zez::Item>> ChargePlayerList;  // the cards used up; empty, not absent, for none
  FIELDS_AFTER(Protocol, PlayerBasicId, ChargePlayerList)
};

struct PlayerXpFillRes : Response<ProtocolId::PlayerXpFill> {
  Ref<Zez::PlayerXp> PlayerXp;
  List<Ref<Zez::Item>> ChangedPlayerList;  // the cards used, with the copies left
  Zez::PlayerFillBonusType BonusType{};
  int32_t BonusXp{};
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, PlayerXp, ChangedPlayerList, BonusType, BonusXp, Money)
};

struct PlayerChoiceTicketUseReq : Request<ProtocolId::PlayerChoiceTicketUse, struct PlayerChoiceTicketUseRes> {
  int64_t Seq{};  // of the mail item that holds the ticket
  Zez::PlayerType PlayerType{};
  int32_t PlayerBasicId{};
  FIELDS_AFTER(Protocol, Seq, PlayerType, PlayerBasicId)
};

struct PlayerChoiceTicketUseRes : Response<ProtocolId::PlayerChoiceTicketUse> {
  Ref<Zez::Item> Item;
  FIELDS_AFTER(ProtocolRes, Item)
};

struct PitcherBallRecoverReq : Request<ProtocolId::PitcherBallRecover, struct PitcherBallRecoverRes> {
  int32_t PlayerBasicId{};
  FIELDS_AFTER(Protocol, PlayerBasicId)
};

struct PitcherBallRecoverRes : Response<ProtocolId::PitcherBallRecover> {
  Ref<Zez::Money> TotalMoney;
  FIELDS_AFTER(ProtocolRes, TotalMoney)
};

struct PlayerNickChangeReq : Request<ProtocolId::PlayerNickChange, struct PlayerNickChangeRes> {
  int32_t PlayerBasicId{};
  Text Nickname;  // empty gives the card its own name back
  FIELDS_AFTER(Protocol, PlayerBasicId, Nickname)
};

struct PlayerNickChangeRes : Response<ProtocolId::PlayerNickChange> {};

}  // namespace ZezGame
