// The catalogue of the shop for honour points.
#pragma once

#include "core/RemainTime.h"
#include "protocol/economy/HonorShopMessages.h"

struct HonorGoodsData {
  bool IsSoldOut() const { return goods->BuyLimitCount > 0 && goods->BuyCount >= goods->BuyLimitCount; }

  Ref<Zez::HonorGoods> goods;
  Ref<Zez::HonorShopBasic> basic;
  Ref<Zez::HonorShopItem> item;
  Ref<RemainTime> remainTime;  // Absent for what is always on sale.
};

struct HonorShopData {
  // After ShopInfoData. An absent answer lists nothing.
  void SetShopListData(const Ref<ZezGame::HonorShopGoodsListRes>& answer);

  // For a time that has not run out.
  bool SellsUniform(int uniformBasicId) const;
  // What a purse of random gold can hold.
  int GetRandomGoldMin() const;
  int GetRandomGoldMax() const;

  Ref<ZezGame::HonorShopInfoGetRes> ShopInfoData;
  List<Ref<HonorGoodsData>> HonorGoodsList;  // In the order of display.
};
