// What the league match just played has earned, and the advert that doubles it.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"

namespace ZezGame {

struct DoubleGoldCheckReq : Request<ProtocolId::DoubleGoldCheck, struct DoubleGoldCheckRes> {};

struct DoubleGoldCheckRes : Response<ProtocolId::DoubleGoldCheck> {
  bool NeedToPopUp{};  // an advert is offered that doubles WinGold
  int32_t WinGold{};
  int32_t DefeatGold{};
  int32_t HotTimeAddGold{};
  int32_t HotTimeAddGem{};
  Ref<Zez::Item> SuperPassItem;  // gold or gems; absent, or a count of 0, for none
  Ref<Zez::Item> QuickDeliveryItem;
  List<Ref<Zez::PlayerXp>> PlayerXps;
  FIELDS_AFTER(ProtocolRes, NeedToPopUp, WinGold, DefeatGold, HotTimeAddGold, HotTimeAddGem, SuperPassItem,
               QuickDeliveryItem, PlayerXps)
};

struct DoubleGoldGetReq : Request<ProtocolId::DoubleGoldGet, struct DoubleGoldGetRes> {};

struct DoubleGoldGetRes : Response<ProtocolId::DoubleGoldGet> {
  Ref<Zez::Money> Money;
  int32_t WinGold{};
  int32_t DefeatGold{};
  FIELDS_AFTER(ProtocolRes, Money, WinGold, DefeatGold)
};

}  // namespace ZezGame
