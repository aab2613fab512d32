// Unlocking and opening reward boxes, and the league's star box. BonusGold and BonusCard are what an opening added on
// top of the box.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct RewardBoxesInfoGetReq : Request<ProtocolId::RewardBoxesInfoGet, struct RewardBoxesInfoGetRes> {};

struct RewardBoxesInfoGetRes : Response<ProtocolId::RewardBoxesInfoGet> {
  Ref<Zez::RewardBoxesInfo> RewardBoxesInfo;
  FIELDS_AFTER(ProtocolRes, RewardBoxesInfo)
};

// Starts the countdown of a locked box.
struct RewardBoxUnlockReq : Request<ProtocolId::RewardBoxUnlock, struct RewardBoxUnlockRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct RewardBoxUnlockRes : Response<ProtocolId::RewardBoxUnlock> {};

struct RewardBoxOpenReq : Request<ProtocolId::RewardBoxOpen, struct RewardBoxOpenRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct RewardBoxOpenRes : Response<ProtocolId::RewardBoxOpen> {
  Ref<Zez::RewardData> Reward;
  int32_t BonusGold{};
  int32_t BonusCard{};
  FIELDS_AFTER(ProtocolRes, Reward, BonusGold, BonusCard)
};

// Opens a box before its time, for gems.
struct RewardBoxImmediateOpenReq : Request<ProtocolId::RewardBoxImmediateOpen, struct RewardBoxImmediateOpenRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct RewardBoxImmediateOpenRes : Response<ProtocolId::RewardBoxImmediateOpen> {
  Ref<Zez::RewardData> Reward;
  int32_t BonusGold{};
  int32_t BonusCard{};
  FIELDS_AFTER(ProtocolRes, Reward, BonusGold, BonusCard)
};

// Opens a box before its time, for a quick-delivery ticket.
struct RewardBoxQuickImmediateOpenReq
    : Request<ProtocolId::RewardBoxQuickImmediateOpen, struct RewardBoxQuickImmediateOpenRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct RewardBoxQuickImmediateOpenRes : Response<ProtocolId::RewardBoxQuickImmediateOpen> {
  Ref<Zez::RewardData> RewardData;
  int32_t BonusGold{};
  int32_t BonusCard{};
  Ref<Zez::Item> QuickDeliveryTicket;  // the tickets left
  FIELDS_AFTER(ProtocolRes, RewardData, BonusGold, BonusCard, QuickDeliveryTicket)
};

struct RewardBoxAdCompleteReq : Request<ProtocolId::RewardBoxAdComplete, struct RewardBoxAdCompleteRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct RewardBoxAdCompleteRes : Response<ProtocolId::RewardBoxAdComplete> {
  TimeSpan RemainTime;  // of the unlock, after the advert
  FIELDS_AFTER(ProtocolRes, RemainTime)
};

// Buys the days that the attendance row still lacks.
struct AttendanceBoxesSlotOpenReq : Request<ProtocolId::AttendanceBoxesSlotOpen, struct AttendanceBoxesSlotOpenRes> {};

struct AttendanceBoxesSlotOpenRes : Response<ProtocolId::AttendanceBoxesSlotOpen> {
  Ref<Zez::Money> Money;
  int32_t CurrentAttendance{};
  FIELDS_AFTER(ProtocolRes, Money, CurrentAttendance)
};

struct CrestmarkRewardBoxInfoReq : Request<ProtocolId::CrestmarkRewardBoxInfo, struct CrestmarkRewardBoxInfoRes> {};

struct CrestmarkRewardBoxInfoRes : Response<ProtocolId::CrestmarkRewardBoxInfo> {
  int8_t StarCount{};  // gathered in this period; a box takes 20
  int8_t OpenedBox{};
  TimeSpan RemainTime;  // of this period
  FIELDS_AFTER(ProtocolRes, StarCount, OpenedBox, RemainTime)
};

struct CrestmarkRewardBoxOpenReq : Request<ProtocolId::CrestmarkRewardBoxOpen, struct CrestmarkRewardBoxOpenRes> {};

struct CrestmarkRewardBoxOpenRes : Response<ProtocolId::CrestmarkRewardBoxOpen> {
  Ref<Zez::RewardData> Reward;
  int8_t OpenedBox{};
  FIELDS_AFTER(ProtocolRes, Reward, OpenedBox)
};

// This client does not send it.
struct BoxOpenReq : Request<ProtocolId::BoxOpen, struct BoxOpenRes> {};

struct BoxOpenRes : Response<ProtocolId::BoxOpen> {
  List<Ref<Zez::Item>> Items;
  Ref<Zez::Money> TotalMoney;
  FIELDS_AFTER(ProtocolRes, Items, TotalMoney)
};

}  // namespace ZezGame
