// The mailbox and the storage, where grants wait until they are received or used.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"

namespace ZezGame {

struct MailBoxListGetReq : Request<ProtocolId::MailBoxListGet, struct MailBoxListGetRes> {};

struct MailBoxListGetRes : Response<ProtocolId::MailBoxListGet> {
  List<Ref<Zez::MailItem>> Mails;
  FIELDS_AFTER(ProtocolRes, Mails)
};

struct MailBoxReceiveReq : Request<ProtocolId::MailBoxReceive, struct MailBoxReceiveRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct MailBoxReceiveRes : Response<ProtocolId::MailBoxReceive> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct MailBoxReceiveAllReq : Request<ProtocolId::MailBoxReceiveAll, struct MailBoxReceiveAllRes> {};

struct MailBoxReceiveAllRes : Response<ProtocolId::MailBoxReceiveAll> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct StorageListGetReq : Request<ProtocolId::StorageListGet, struct StorageListGetRes> {};

struct StorageListGetRes : Response<ProtocolId::StorageListGet> {
  List<Ref<Zez::Item>> Items;          // things that stack, such as tickets
  List<Ref<Zez::MailItem>> MailItems;  // things that are opened, such as boxes
  FIELDS_AFTER(ProtocolRes, Items, MailItems)
};

struct StorageItemUseReq : Request<ProtocolId::StorageItemUse, struct StorageItemUseRes> {
  Ref<Zez::Item> Item;  // with a count of 1
  FIELDS_AFTER(Protocol, Item)
};

struct StorageItemUseRes : Response<ProtocolId::StorageItemUse> {
  Ref<Zez::Item> Item;  // the stack after the use
  FIELDS_AFTER(ProtocolRes, Item)
};

struct StorageUseMailItemReq : Request<ProtocolId::StorageUseMailItem, struct StorageUseMailItemRes> {
  int64_t Seq{};
  FIELDS_AFTER(Protocol, Seq)
};

struct StorageUseMailItemRes : Response<ProtocolId::StorageUseMailItem> {
  Ref<Zez::RewardData> Reward;
  int32_t BonusGold{};
  int32_t BonusCard{};
  FIELDS_AFTER(ProtocolRes, Reward, BonusGold, BonusCard)
};

}  // namespace ZezGame
