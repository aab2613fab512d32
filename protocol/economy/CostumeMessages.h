// Costumes: outfits that are bought once and worn card by card.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/ShopRecords.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct EquipCostumeReq : Request<ProtocolId::EquipCostume, struct EquipCostumeRes> {
  Zez::PlayerType PlayerType{};
  int32_t PlayerBasicId{};
  int32_t CostumeId{};
  FIELDS_AFTER(Protocol, PlayerType, PlayerBasicId, CostumeId)
};

struct EquipCostumeRes : Response<ProtocolId::EquipCostume> {};

struct BuyCostumeReq : Request<ProtocolId::BuyCostume, struct BuyCostumeRes> {
  int32_t CostumeId{};
  FIELDS_AFTER(Protocol, CostumeId)
};

struct BuyCostumeRes : Response<ProtocolId::BuyCostume> {
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Money)
};

// The client gets this answer inside LobbyEnterRes and never asks for it.
struct CostumeGoodsListReq : Request<ProtocolId::CostumeGoodsList, struct CostumeGoodsListRes> {};

struct CostumeGoodsListRes : Response<ProtocolId::CostumeGoodsList> {
  List<Ref<Zez::CostumeGoodsData>> CostumeGoodsList;
  FIELDS_AFTER(ProtocolRes, CostumeGoodsList)
};

}  // namespace ZezGame
